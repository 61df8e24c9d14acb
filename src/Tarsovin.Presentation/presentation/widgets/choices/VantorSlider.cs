namespace vantor.ui;

/// <summary>A slider with references to the labels for its name and its value, which a settings panel fills.</summary>
public class VantorSlider : Slider
{
    public Label? valuePreview;
    public Label? ident;
}
