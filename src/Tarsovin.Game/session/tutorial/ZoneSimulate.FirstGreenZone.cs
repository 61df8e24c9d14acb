/*
 * Shows the popup of the first stable zone, placed so that it does not cover that zone, selects
 * the zone when the popup appears and ends the tutorial module after it.
 */
namespace vantor.game;

public partial class ZoneSimulate
{
    public void TutorialFirstGreenZone()
    {
        string message =
            "This zone now has enough {emph}Supporters{/emph} to become {emph}Stable{/emph} (this has been sped up in the tutorial). Remember, you win the game when you reach {emph}100% Stability{/emph}.";
        var popup = world
            .tutorial.Say(new(message) { cloakTarget = zone })
            .Then(() => world.tutorial.EndModule(Tutorial.Module.FIRST_GREEN_ZONE));
        popup.SetPositionToAvoidRect(zone.position);
        popup.OnPopupShow += () => world.SetZoneSelected(zone, ignoreDeselect: true);
    }
}
