namespace vantor.menu;

/// <summary>The developers' screen of a menu: a report on the program's state, and a way to start any save.</summary>
public abstract partial class MenuDebug(DoZOR doZOR) : MenuScreen(doZOR)
{
    public readonly Label data = Theme.Paragraph().FontSize(Theme.Small);
    public readonly ScrollView buttons = Theme.Scroll().Pad(0, 0, 24, 0).Grow();

    /// <summary>The home screen's way here. Control+F9 shows it, and hides it again.</summary>
    public static Widget HiddenEntry(Action onClick)
    {
        var entry = Theme.QuietButton("Debug", onClick, MaterialIconKind.Bug).Inactive();
        return Row(entry).With(new Revealer(entry));
    }

    /// <summary>A button that only developers see, so its title is not translated.</summary>
    public static Widget ActionRow(string title, Action action) =>
        Theme.ListRow(action, Theme.Paragraph().Set(label => label.Text = title)).AlignMiddle();

    /// <summary>Null, with an error in the log, if there is neither such a file nor such a resource.</summary>
    public static LoadContext? CreateLoadContextFromSave(string path)
    {
        var context = new LoadContext(path, fullpath: true);
        return File.Exists(path) || Resources.Bytes(path) != null ? context : null;
    }

    public abstract void TestOldSave(string path);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => RefreshData();

    public void AddButton(string title, Action action) => buttons.Add(ActionRow(title, action));

    /// <summary>What both flavours put on their page.</summary>
    protected Widget Content()
    {
        var path = Theme.Field("Path of a save").Grow();
        path.Text = Path.Combine(Constants.SaveLocation, Constants.QuickSaveFilename);
        return Row(
                Theme.Panel(Theme.Scroll(data).Grow()).Pad(24).Grow(),
                Theme
                    .Panel(
                        Row(path, Theme.QuietButton("Test old save", () => TestOldSave(path.Text))).Gap(8),
                        ActionRow("Trials", () => Scenes.Load(Trials.SceneName)),
                        buttons
                    )
                    .Grow()
            )
            .Gap(24)
            .Grow();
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
