namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>The chapters of the touch front end, which are played by finger.</summary>
    public static readonly OrderedDictionary<string, Action<Tour>> TouchChapters = new()
    {
        ["menus"] = tour => tour.TouchMenus(),
        ["wizard"] = tour => tour.TouchWizard(),
        ["tutorials"] = tour => tour.TouchTutorials(),
        ["opening"] = tour => tour.TouchOpening(),
        ["soldiers"] = tour => tour.Soldiers(),
        ["front"] = tour => tour.Front(),
        ["land"] = tour => tour.Land(),
        ["war"] = tour => tour.TouchWar(),
        ["defeat"] = tour => tour.Defeat(),
        ["levels"] = tour => tour.TouchLevels(),
    };

    DoZOR2d TouchMenu => player.TouchMenu;
}
