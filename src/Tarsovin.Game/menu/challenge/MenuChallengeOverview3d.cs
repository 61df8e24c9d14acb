/*
 * Lays the overview out in three columns: the briefing, the map features, and the tactics of both
 * sides one above the other. Its perk panels carry titles and descriptions, so the details are on
 * the page itself. The base class fills the shared widgets, and OnWillBecomeVisible then adds the
 * map picture and the difficulty. The button calls StartGame, which goes on to the shared counting
 * and the preloader.
 */
namespace vantor.menu;

public class MenuChallengeOverview3d : MenuChallengeOverview
{
    public readonly DoZOR3d doZOR3d;
    public readonly Image difficultyIcon = ChallengeLook.Emblem().Size(64);

    readonly Label difficultyName = Theme.Subheading();

    public MenuChallengeOverview3d(DoZOR3d mainMenu)
        : base(mainMenu, () => new ChallengePerkIcon3D())
    {
        doZOR3d = mainMenu;
        // Briefing places this row between the governor and the zone control.
        var advisers = Row(Theme.Text("Advisors").Muted().Grow()).Containing(AdviserPlaces).Gap(4).AlignMiddle();
        Theme
            .Page(
                Row(operationNameText.Grow(), difficultyName, difficultyIcon).Gap(16).AlignMiddle(),
                GoBack,
                Row(
                        Briefing(advisers).Width(MenuLook.SideWidth),
                        Section("Map Features", Tone.Accent, mapFeatureInfoPanels).Width(0),
                        Column(
                                Section("Player Tactics", Tone.Good, playerPerkInfoPanels),
                                Section("Rebel Tactics", Tone.Bad, rebelPerkInfoPanels)
                            )
                            .Gap(24)
                            .Width(0)
                            .Grow()
                    )
                    .Gap(24)
                    .Grow(),
                Theme.Actions(MenuLook.NextButton(StartGame, "Start Game"))
            )
            .With(this);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        // The base call mirrors this image but gives it no picture. This layout uses
        // preview_image_computer, where the touch layout uses preview_image.
        levelPreview.Picture = Resources.Load<Picture>(Selected.meta.preview_image_computer);
        difficultyIcon.Picture = ChallengeLook.EmblemOf(Selected.difficulty);
        difficultyName.English = ChallengeLook.NameOf(Selected.difficulty);
    }

    public override void StartGame()
    {
        SoundController.Click();
        CountGameAndStart(doZOR3d.preloader);
    }

    /// <summary>
    /// Takes all of the group's nodes, including hidden ones, so that Configure can show them later
    /// without a new layout.
    /// </summary>
    static Box Section(string english, Tone tone, ChallengeModePerkPanelParent perks) =>
        Theme.Panel(Theme.Subheading(english).Color(tone)).Containing(perks.Nodes).Pad(24, 16).Grow();
}
