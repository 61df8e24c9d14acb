/*
 * Turns a count into a label and a fade, and a click into a soldier token.
 */
namespace vantor.ui;

/// <summary>Shows how many soldiers can be deployed. A click places one in the headquarters' zone.</summary>
public class DeployButton : Component
{
    public required Label label;
    public Fader? fader;
    public required Widget group;
    public required GameView gameView;

    public void SetCount(int count)
    {
        label.Text = count.ToString(System.Globalization.CultureInfo.InvariantCulture);
        // Until WhenCreated has made the fader, only the text changes; a count of 0 or less then
        // fades the group out.
        if (count < 1)
            fader?.FadeOut();
        else
            fader?.FadeIn();
    }

    public void OnClick()
    {
        var tokens = gameView.world.tokens;
        // Without a headquarters there is no zone to place the soldier in, so the click only logs
        // an error.
        if (tokens.GetToken<Headquarter>() is { } headquarters)
            tokens.SpawnToken<Soldier>(headquarters.boundZone, IntSoldier.Template);
        else
            Log.Error("Could not deploy soldier. There's not HQ in the game.");
    }

    protected override void WhenCreated() => fader = new Fader(group, 0);
}
