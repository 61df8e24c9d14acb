/*
 * Wraps the shared debug content in a desktop page, and starts an old save by giving its context
 * to the launcher and going to the preloader.
 */
namespace vantor.menu;

/// <summary>The desktop's debug screen, with only what both front ends share.</summary>
public class MenuDebug3d : MenuDebug
{
    public readonly DoZOR3d mainMenu;

    public MenuDebug3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        this.mainMenu = mainMenu;
        Theme.Page("Debug", mainMenu.GoBackwardWithSound, Content()).With(this);
    }

    public override void TestOldSave(string path)
    {
        if (CreateLoadContextFromSave(path) is not { } context)
            return;
        // Skips without a condition, whereas MenuDebug2d does so only if the context has a
        // summary.
        SaveMeta.Skip(context);
        mainMenu.launcher = new LaunchData(context);
        mainMenu.GoForwardImmediate(mainMenu.preloader);
    }
}
