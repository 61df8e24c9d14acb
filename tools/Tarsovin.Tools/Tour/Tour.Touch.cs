namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>The chapters of the touch front end, which are played by finger.</summary>
    public static readonly OrderedDictionary<string, Action<Tour>> TouchChapters = new()
    {
        ["menus"] = tour => tour.TouchMenus(),
        ["wizard"] = tour => tour.TouchWizard(),
    };

    DoZOR2d TouchMenu => player.TouchMenu;
}
