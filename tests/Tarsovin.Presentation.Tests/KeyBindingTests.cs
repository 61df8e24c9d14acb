/*
 * Tests how key presses reach registered listeners and how shortcuts are assigned, stored and
 * looked up. Listeners report to Hear, which records a name in heard and returns whether the key
 * counts as handled; the tests then compare that list. Bindings are shared static state, which
 * KitTest resets after each test.
 */
namespace Tarsovin.Presentation.Tests;

public class KeyBindingTests : KitTest
{
    readonly ButtonEvents keys = new();
    readonly List<string> heard = [];

    /// <summary>
    /// Field initialisers of this class run before those of KitTest, so the scene is touched only
    /// here, after the base constructor has finished.
    /// </summary>
    public KeyBindingTests() => Scenes.Add(keys);

    [Fact]
    public void The_newest_key_listener_is_called_first_and_can_handle_the_key_or_remove_itself()
    {
        // Each listener removes itself while it is being called and passes the result on as its
        // answer. Dialog, registered last, handles the first tap alone, Window gets the second,
        // and the third finds nobody.
        bool Window(ButtonEvents.Key key) => Hear("window", keys.Remove(Window));
        bool Dialog(ButtonEvents.Key key) => Hear("dialog", keys.Remove(Dialog));
        keys.RegisterKeyDown(ButtonEvent.back_button, Window);
        keys.RegisterKeyDown(ButtonEvent.back_button, Dialog);

        host.Tap(Key.Escape);
        Assert.Equal(["dialog"], heard);
        host.Tap(Key.Escape);
        host.Tap(Key.Escape);
        Assert.Equal(["dialog", "window"], heard);
    }

    [Fact]
    public void A_key_has_no_effect_as_a_shortcut_while_it_is_being_assigned_or_typed()
    {
        keys.RegisterKeyUp(ButtonEvent.pause_time, _ => Hear("pause", true));
        // The flag swallows the first tap and the focused field takes the second. Only the third,
        // after Blur, reaches the listener.
        ButtonEvents.ignoreNextPress = true;
        host.Tap(Key.Space);
        var field = canvas.Add(Theme.Field());
        field.Focus();
        host.Tap(Key.Space);
        Assert.Empty(heard);

        field.Blur();
        host.Tap(Key.Space);
        Assert.Equal(["pause"], heard);
    }

    [Fact]
    public void A_reassigned_key_works_immediately_and_also_after_a_restart()
    {
        keys.RegisterKeyDown(ButtonEvent.camera_left, key => Hear(key.ToString(), true));
        // The new key replaces A, while the second key, LeftArrow, keeps working.
        ButtonEvent.camera_left.AssignKey(Key.K);
        host.Tap(Key.A);
        host.Tap(Key.K);
        host.Tap(Key.LeftArrow);
        Assert.Equal(["K", "LeftArrow"], heard);

        // The bindings are serialised while K is assigned. Then the live state is reset and
        // refilled from the text, so K can only come from the stored data. The invalid key -5 has
        // to be replaced by Q.
        string file = Json.ToJson(new ButtonEventCollection { keys = ButtonEvent.GetAll() });
        string damaged = file.Replace($"\"key\":{(int)Key.Q}", "\"key\":-5");
        ButtonEvent.camera_left.key = ButtonEvent.camera_left.defaultKey;
        ButtonEvent.GetAll().Clear();
        ButtonEvent.GetAll().AddRange(Json.FromJson<ButtonEventCollection>(damaged).keys);
        Scenes.Add(new ButtonEvents());

        Assert.Equal(
            (Key.K, Key.A, Key.Q),
            (ButtonEvent.camera_left.key, ButtonEvent.camera_left.defaultKey, ButtonEvent.command_window.key)
        );
    }

    [Fact]
    public void The_duration_of_a_key_press_is_measured_only_if_the_key_has_a_listener()
    {
        keys.RegisterKeyDown(ButtonEvent.camera_left, key => key == Key.A);
        host.Send(new InputEvent.KeyChanged(Key.A, true), new InputEvent.KeyChanged(Key.W, true));
        // Sixty steps are one second. W is held just as long but has no listener, so its duration
        // is -1.
        host.Step(60);

        Assert.Equal(1, keys.Duration(Key.A), 0.05f);
        Assert.Equal(-1, keys.Duration(Key.W));
    }

    [Fact]
    public void A_key_is_free_unless_a_shortcut_has_it_in_either_place()
    {
        var asking = ButtonEvent.pause_time;
        Assert.Equal((true, false, null), ButtonEvent.CanUse(asking, Key.K));
        // A shortcut's own key is reported as taken too, with the shortcut itself as its holder.
        Assert.Equal((false, false, asking), ButtonEvent.CanUse(asking, Key.Space));
        Assert.Equal((false, true, ButtonEvent.camera_forward), ButtonEvent.CanUse(asking, Key.UpArrow));
    }

    bool Hear(string what, bool answer)
    {
        heard.Add(what);
        return answer;
    }
}
