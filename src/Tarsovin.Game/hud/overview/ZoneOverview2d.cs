/*
 * Adds to the zone window the card about the local concern and the text for an empty project list.
 */
namespace vantor.ui;

/// <summary>The touch front end's zone window.</summary>
public partial class ZoneOverview2d : ZoneOverview
{
    public required Node nothingToShowText;
    public required Label priorityTitle;
    public required Label priorityText;

    public override void ReloadYesIntel(ZoneController zone)
    {
        base.ReloadYesIntel(zone);
        // The base call above has just rebuilt the bundles, so the count is that of this zone.
        nothingToShowText.Active = bundles.Count == 0;

        float weight = zone.simulation.priority_modifer;
        bool reducesSupport = HasConcern(zone) && weight > 0;
        priorityText.Text = reducesSupport
            ? WithComingHelp(zone, Locale.Text("Lack of {0}", Locale.Text(zone.actions.active_priority.name)))
            : Locale.Text("None Currently");
        priorityStateSprite.SwitchState(reducesSupport ? ConcernState(zone) : "none");
        // The first match counts: exactly 0 is only reported, 0.1 is minor, 0.15 and 0.3 are a
        // plain concern, and 0.5 or more is major.
        priorityTitle.Text = weight switch
        {
            0 => Locale.Text("Reported Concerns"),
            < 0.15f => Locale.Text("Minor Concern"),
            < 0.5f => Locale.Text("Concern"),
            _ => Locale.Text("Major Concern"),
        };
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        scroller.Active = true;
    }
}
