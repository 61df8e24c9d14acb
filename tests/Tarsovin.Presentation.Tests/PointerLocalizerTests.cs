namespace Tarsovin.Presentation.Tests;

public class PointerLocalizerTests : KitTest
{
    [Theory]
    [InlineData("en", "Tap to fund this Initiative.", "Click to fund this Initiative.")]
    [InlineData(
        "de",
        "Tippen Sie, um diese Initiative zu finanzieren.",
        "Klicken Sie, um diese Initiative zu finanzieren."
    )]
    public void A_lesson_speaks_of_the_finger_or_of_the_mouse(string ident, string byTouch, string onTheDesktop)
    {
        const string Key = "Tap to fund this Initiative.";
        Locale.SwitchLanguage(Locale.FindLanguageByIdent(ident)!);

        Interface.IsForFingers = true;
        string touch = Locale.Text(Key);
        Interface.IsForFingers = false;

        Assert.Equal((byTouch, onTheDesktop), (touch, Locale.Text(Key)));
    }
}
