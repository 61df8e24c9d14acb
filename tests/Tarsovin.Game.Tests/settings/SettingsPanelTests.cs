/*
 * Operates the settings window as a player would, through clicks on labels and key presses, and
 * checks both the stored settings and the live display. The constructor opens the menu and the
 * settings page, so each test starts there. Changes to the video page show at once but are kept
 * only after Apply, which is why tests compare Display as well as the Video settings.
 */
namespace Tarsovin.Game.Tests;

public sealed class SettingsPanelTests : IDisposable
{
    readonly TestGame game = TestGame.Boot();
    readonly MenuPlayer player;

    public SettingsPanelTests() => player = new MenuPlayer(game.Host).OpenMenu().Click("Settings");

    /// <summary>
    /// Read anew on each use, so that a check sees the settings object in force after Apply.
    /// </summary>
    static GameSettings.Video Video => App.sharedSettings.video;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_click_cancels_waiting_for_a_new_key()
    {
        player.Click("Keys", "Q");
        Assert.True(MenuPlayer.Sees("Press a key"));

        // The click ends the wait for a key, so the G that follows is not assigned and Q remains
        // after Apply.
        game.Host.Click(new Vector2(4));
        player.Press(Key.G).Click("Apply");
        Assert.Equal(Key.Q, ButtonEvent.command_window.key);
    }

    /// <summary>
    /// The last two values are the keys expected for the command window and the region window. OK
    /// moves the key and leaves the region window with none; Cancel keeps Q and leaves the key with
    /// the region window.
    /// </summary>
    [Theory]
    [InlineData("OK", Key.E, Key.E, Key.None)]
    [InlineData("Cancel", Key.E, Key.Q, Key.E)]
    [InlineData("Cancel", Key.Return, Key.Q, Key.Return)]
    public void A_key_that_is_in_use_is_reassigned_only_after_a_question(
        string answer,
        Key used,
        Key operation,
        Key region
    )
    {
        Locale.SwitchLanguage(Locale.DE);
        // Buttons are found by their present key: E is the region window and Q the command window.
        // The region window gets the key first, so giving it to the command window causes the
        // conflict.
        player.Click("Keys", "E").Press(used).Click("Q").Press(used);
        // The question must name the present owner of the key in the chosen language, hence the
        // lookup through Locale.
        Assert.Contains(Locale.Text("Region Screen"), Scenes.Find<MenuPopup>()?.description.Text);

        player.Click(answer, "Apply");
        Assert.Equal((operation, region), (ButtonEvent.command_window.key, ButtonEvent.region_window.key));
    }

    [Fact]
    public void A_preset_changes_the_detailed_settings_and_changing_one_of_these_selects_Custom()
    {
        player.Click("Video").Click(MenuPlayer.ControlOf<Dropdown>("quality_presets")).Click("Low", "Apply");
        Assert.Equal((0, 0, 0, false), (Video.qualitylevel, Video.shadows, Display.AntiAliasing, Video.cloudsEnabled));

        player.Click(MenuPlayer.ControlOf<Dropdown>("anti_aliasing")).Click("4x", "Apply");
        Assert.Equal((QualityLevels.Custom, 4), (Video.qualitylevel, Display.AntiAliasing));

        // Defaults need a second confirmation, Keep Changes, after they have been applied.
        player.Click("Defaults", "Apply Changes", "Keep Changes");
        Assert.Equal((2, 2, 2, true), (Video.qualitylevel, Video.shadows, Display.AntiAliasing, Video.cloudsEnabled));
    }

    [Fact]
    public void A_preset_that_was_not_applied_is_discarded()
    {
        var before = (Display.AntiAliasing, Display.ShadowQuality, QualityLevels.Current);
        player.Click("Video").Click(MenuPlayer.ControlOf<Dropdown>("quality_presets")).Click("Low");
        // The preset already shows on the display before Apply, so discarding has to undo live
        // changes and not merely forget a choice.
        Assert.Equal((0, 0, 0), (Display.AntiAliasing, Display.ShadowQuality, QualityLevels.Current));

        player.Press(Key.Escape).Click("Discard Changes");

        Assert.Equal(before, (Display.AntiAliasing, Display.ShadowQuality, QualityLevels.Current));
    }

    [Fact]
    public void Applying_another_change_leaves_the_window_at_the_size_that_the_player_gave_it()
    {
        Display.SetMode(1500, 870, fullScreen: false);
        // Only the clouds are changed, so applying must not set the window back to a listed
        // resolution.
        player.Settle().Click("Video").Click(MenuPlayer.ControlOf<Toggle>("enable_clouds")).Click("Apply");

        Assert.False(App.sharedSettings.video.cloudsEnabled);
        Assert.Equal((new Vector2(1500, 870), ""), (Display.Size, App.sharedSettings.video.resolution));
    }

    [Fact]
    public void A_settings_card_can_contain_a_heading_and_a_button_and_hides_a_list_without_options()
    {
        int presses = 0;
        FieldBundle[] rows =
        [
            new SubheaderBundle("Extras", "extras", ""),
            new DropDownBundle<string>("Nothing", "nothing", "", [], () => 0, _ => { }, () => 0),
            new ButtonBundle("Ring", "ring", "", () => presses++),
        ];
        var card = new SettingsCard("More", rows);
        // GetAll returns the list that the settings window itself uses. The card must be in it
        // before the menu opens, and the finally block takes it out so that later tests do not see
        // it.
        SettingsCard.GetAll().Add(card);
        try
        {
            player.OpenMenu().Click("Settings", "More", "Ring");
            Assert.Equal((1, true, false), (presses, MenuPlayer.Sees("Extras"), MenuPlayer.Sees("Nothing")));
        }
        finally
        {
            SettingsCard.GetAll().Remove(card);
        }
    }

    [Fact]
    public void The_seed_field_for_developers_is_hidden_by_default_and_accepts_any_text()
    {
        var field = Theme.Field();
        player.Menu.Node.Add(field.With(new ChallengeSeedOverrideInput { doZor = player.Menu, inputField = field }));
        // This number is beyond the range of a 32-bit integer, and entering it must not throw.
        field.Text = "99999999999";
        field.Text = "12";
        Assert.False(field.Active);
    }
}
