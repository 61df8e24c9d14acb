/*
 * Extends the shared window for touch: each reload writes the money as a plain number and passes
 * the map's description to the headquarters.
 */
namespace vantor.ui;

/// <summary>The touch front end's operation window.</summary>
public partial class CommandWindow2d : CommandWindow
{
    public override void ReloadGui()
    {
        base.ReloadGui();
        teamCapacity.Text = Locale.Number((int)world.simulation.dollar_currency);
        if (commandWorld is CommandWorld2d headquarters && world.meta is WorldMeta2d meta)
            headquarters.Configure(meta);
    }

    public override void OnWillShow(Fader fader)
    {
        // Must come first, because the base method already reloads the window's contents.
        overview.RecalculateOilZones();
        base.OnWillShow(fader);
    }

    public override void OnWillHide(Fader fader)
    {
        base.OnWillHide(fader);
        (overview as CommandOverview2d)?.miniview.OnHide();
    }
}
