/*
 * Boots the touch front end for its subclasses and puts process-wide state back afterwards. The
 * constructor replaces the network check and SetAddress sets environment variables; Dispose undoes
 * both before it disposes the game.
 */
namespace Tarsovin.Game.Tests;

/// <summary>
/// The touch front end with a new profile, for which the tutorial and signing in have already been offered.
/// </summary>
public abstract class TouchMenuTest : IDisposable
{
    protected readonly TestGame game = TestGame.Boot(touch: true);

    readonly Func<bool> hasNetwork = NativeTools.HasNetwork;
    readonly List<string> addresses = [];

    protected TouchMenuTest()
    {
        Settings.askedToPlayTutorial = Settings.requestedSocialPlatformLogin = true;
        NativeTools.HasNetwork = () => true;
    }

    protected static GameSettings Settings => App.sharedSettings;
    /// <summary>
    /// Makes a new player at each use, so a test cannot rely on state kept in the player object.
    /// </summary>
    protected MenuPlayer Player => new(game.Host, byFinger: true);
    protected DoZOR2d Menu => Player.TouchMenu;

    public void Dispose()
    {
        NativeTools.HasNetwork = hasNetwork;
        addresses.ForEach(name => Environment.SetEnvironmentVariable(name, null));
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void UnlockEverything() =>
        Array.ForEach(Enum.GetValues<Unlockable>(), unlock => UnlockManager.MakeAvailable(unlock));

    protected void SetAddress(string name, string value)
    {
        // The name is recorded first, which lets Dispose clear the variable and makes
        // addresses[^1] the one set below.
        addresses.Add("TARSOVIN_" + name);
        Environment.SetEnvironmentVariable(addresses[^1], value);
    }
}
