namespace vantor.ui;

/// <summary>A slider that knows the labels of its name and its value, for a settings panel to fill.</summary>
public class VantorSlider : Slider
{
    public Label? valuePreview;
    public Label? ident;
}
