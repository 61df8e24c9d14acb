namespace vantor.menu;

/// <summary>A screen with a manual, whose text is read from the assets.</summary>
public class MenuManual3d : MenuScreen3d
{
    public readonly ManualPanel3d panel;

    public MenuManual3d(DoZOR3d mainMenu, string title, string textPath)
        : base(mainMenu) => MenuLook.Sheet(title, OnBack, 1520, panel = new(textPath)).With(this);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => panel.OnWillBecomeVisible();
}
