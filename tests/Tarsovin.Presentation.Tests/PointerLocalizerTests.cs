/*
 * Looks up one key twice in German, with the front end switched in between, to show that the
 * wording is chosen at each lookup and not when the language is loaded.
 */
namespace Tarsovin.Presentation.Tests;

public class PointerLocalizerTests : KitTest
{
    [Fact]
    public void A_translated_tutorial_mentions_the_finger_or_the_mouse_depending_on_the_front_end()
    {
        const string Key = "Tap to fund this Initiative.";
        Locale.SwitchLanguage(Locale.DE);

        Interface.IsForFingers = true;
        string touch = Locale.Text(Key);
        Interface.IsForFingers = false;

        Assert.Equal("Tippen Sie, um diese Initiative zu finanzieren.", touch);
        Assert.Equal("Klicken Sie, um diese Initiative zu finanzieren.", Locale.Text(Key));
    }
}
