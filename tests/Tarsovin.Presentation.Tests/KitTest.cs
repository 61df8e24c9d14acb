/*
 * Gives each test its own host and canvas, and puts shared static state back afterwards. The
 * constructor boots the services, selects English and starts collecting logged errors in errors;
 * Dispose undoes this and then checks the list. A test that provokes an error on purpose must
 * remove it from errors itself.
 */
namespace Tarsovin.Presentation.Tests;

/// <summary>An empty scene with a canvas and default settings. A test fails if an unexpected error is logged.</summary>
public abstract class KitTest : IDisposable
{
    protected readonly HeadlessHost host = new();
    protected readonly List<string> errors = [];
    protected readonly Canvas canvas = Scenes.Add(new Canvas { Tag = "master canvas" });

    protected KitTest(Action? boot = null)
    {
        (boot ?? ScreenServices.Boot)();
        Locale.SwitchLanguage(Locale.EN);
        EngineLog.Written += Hear;
    }

    public void Dispose()
    {
        EngineLog.Written -= Hear;
        ResetKeys();
        Locale.SwitchLanguage(Locale.EN);
        host.Dispose();
        // Checked last, so a failure here can't prevent the cleanup above.
        Assert.Empty(errors);
    }

    static void ResetKeys()
    {
        ButtonEvent.GetAll().Clear();
        ButtonEvent.ApplyStoredBindings();
    }

    void Hear(Severity severity, string line)
    {
        if (severity == Severity.Error)
            errors.Add(line);
    }
}
