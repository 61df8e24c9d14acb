namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>The chapters of the touch front end, which are played by finger.</summary>
    public static readonly OrderedDictionary<string, Action<Tour>> TouchChapters = new()
    {
        ["menus"] = tour => tour.TouchMenus(),
        ["online"] = tour => tour.TouchOnline(),
        ["wizard"] = tour => tour.TouchWizard(),
        ["tutorials"] = tour => tour.TouchTutorials(),
        ["opening"] = tour => tour.TouchOpening(),
        ["soldiers"] = tour => tour.Soldiers(),
        ["front"] = tour => tour.Front(),
        ["land"] = tour => tour.Land(),
        ["war"] = tour => tour.TouchWar(),
        ["campaign"] = tour => tour.WholeCampaign(),
        ["challenge"] = tour => tour.WeeklyChallenges(),
        ["defeat"] = tour => tour.Defeat(),
        ["modes"] = tour => tour.TouchModes(),
        ["scenarios"] = tour => tour.Scenarios(),
        ["store"] = tour => tour.SharedScenarios(),
        ["levels"] = tour => tour.TouchLevels(),
    };

    DoZOR2d TouchMenu => player.TouchMenu;

    static void WarnOfSmallThings(string file)
    {
        foreach (var control in Scenes.FindAll<Control>())
            if (MathF.Min(control.Size.X, control.Size.Y) < Theme.Fingertip - 1)
                EngineLog.Warning($"In {file}, {control.Path} is too small for a finger: {control.Size}.");
        foreach (var label in Scenes.FindAll<Label>().Where(label => label.Text != "" && label.FontSize < Theme.Small))
            EngineLog.Warning($"In {file}, '{label.Text}' is too small to read: {label.FontSize}.");
    }
}
