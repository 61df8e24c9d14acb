namespace vantor.menu;

/// <summary>The menu's debug screen: a report on the program's state, and a way to start any saved game.</summary>
public abstract partial class MenuDebug(DoZOR doZOR) : MenuScreen(doZOR)
{
    public readonly Label data = Theme.Paragraph().FontSize(Theme.Small);
    public readonly ScrollView buttons = Theme.Scroll().Pad(0, 0, 24, 0).Grow();

    /// <summary>The button on the home screen that leads here. Control+F9 shows and hides it.</summary>
    public static Widget HiddenEntry(Action onClick)
    {
        var entry = Theme.QuietButton("Debug", onClick, MaterialIconKind.Bug).Inactive();
        return Row(entry).With(new Revealer(entry));
    }

    /// <summary>A button for developers. Its title is not translated.</summary>
    public static Widget ActionRow(string title, Action action) =>
        Theme.ListRow(action, Theme.Paragraph().Set(label => label.Text = title)).AlignMiddle();

    /// <summary>Returns null, and logs an error, if there is neither a file nor a resource with this path.</summary>
    public static LoadContext? CreateLoadContextFromSave(string path)
    {
        var context = new LoadContext(path, fullpath: true);
        return File.Exists(path) || Resources.Bytes(path) != null ? context : null;
    }

    public abstract void TestOldSave(string path);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => RefreshData();

    public void AddButton(string title, Action action) => buttons.Add(ActionRow(title, action));

    /// <summary>The part of the page that both front ends share.</summary>
    protected Widget Content()
    {
        var path = Theme.Field("Path of a save");
        path.Text = Path.Combine(Constants.SaveLocation, Constants.QuickSaveFilename);
        buttons.Add(path);
        AddButton("Test old save", () => TestOldSave(path.Text));
        AddButton("Trials", () => Scenes.Load(Trials.SceneName));
        return Row(Theme.Panel(Theme.Scroll(data).Grow()).Pad(24).Grow(), Theme.Panel(buttons).Grow()).Gap(24).Grow();
    }

    sealed class Revealer(Widget entry) : Component
    {
        protected override void EachFrame()
        {
            if (Input.Control && Input.WasPressed(Key.F9))
                entry.Active = !entry.Active;
        }
    }
}
