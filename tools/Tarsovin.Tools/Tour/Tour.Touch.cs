/*
 * Names the chapters of the touch tour and logs what is awkward for a finger. Chapters such as
 * "soldiers" and "reasons" run methods that ask FrontEnd.IsTouch themselves, while others have a
 * touch method of their own.
 */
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
        ["reasons"] = tour => tour.Reasons(),
        ["campaign"] = tour => tour.WholeCampaign(),
        ["challenge"] = tour => tour.WeeklyChallenges(),
        ["defeat"] = tour => tour.Defeat(),
        ["modes"] = tour => tour.TouchModes(),
        ["scenarios"] = tour => tour.Scenarios(),
        ["store"] = tour => tour.SharedScenarios(),
        ["levels"] = tour => tour.TouchLevels(),
    };

    DoZOR2d TouchMenu => player.TouchMenu;

    /// <summary>Each control and text is reported once, however many pictures show it.</summary>
    void ReportFingerFaults(string file)
    {
        // The thing alone is the key, so a second fault of a control already reported is not
        // logged. The file named is the picture in which it was first noticed.
        foreach (var (thing, fault) in FingerCheck.Faults())
            if (reported.Add(thing))
                EngineLog.Error($"In {file}, {thing} {fault}.");
    }
}
