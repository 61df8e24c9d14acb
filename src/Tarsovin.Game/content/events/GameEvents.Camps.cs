/*
 * Informs the player about insurgent camps, from the first surprise attack to the discovery and
 * destruction of a camp. Three of the events are started by named triggers and speak about the
 * zone they occur in. The last one has no trigger and watches the region's totals instead. They
 * only show messages and leave the state of the game alone.
 */
namespace vantor.game;

// Events about insurgent camps and the attacks that start there.
public partial class GameEvents
{
    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "uprising_successful")]
    bool? taliban_recruitment_spotted()
    {
        if (condition_enable)
            return !world.tutorial.isEnabled;
        if (outcome)
            TellHere(
                "Surprise Attack in {zone}",
                "A new group of Insurgents has been detected. They came from an Insurgent base somewhere nearby - use drones and troops to find it.",
                "rebelcamp"
            );
        return null;
    }

    [DovrexEvent(trigger: "training_camp_spotted")]
    bool? training_camp_spotted()
    {
        // Airstrikes are suggested only if the insurgency has started and the initiative exists
        // and is unlocked. The pattern also fails on null, so an initiative that isn't found leads
        // to the advice to use soldiers.
        if (outcome)
            TellHere(
                "Insurgent Camp discovered",
                global.insurgency_started && techs.Find("airstrikes") is { padlock: false }
                    ? "We have the coordinates of an Insurgent Camp in {zone} that has been launching attacks on the surrounding zones. Use soldiers or airstrikes to destroy it at once."
                    : "We have the coordinates of an Insurgent Camp in {zone}. Use soldiers to destroy it at once.",
                "rebelcamp"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "training_camp_destroyed")]
    bool? training_camp_destroyed()
    {
        if (outcome)
            TellHere(
                "Insurgent Camp destroyed",
                "The camp in {zone} has been destroyed, setting the insurgency back. Stay alert: the Insurgents will set up a new base.",
                "explosion"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, tag: Tag.BasicTip)]
    bool? try_to_prevent_recruitment()
    {
        // The tip needs six successful trainings and a base count that hasn't dropped below
        // num_rebel_base_ever. With 2 of 2 bases it can appear; with 1 of 2 the player has
        // evidently dealt with a camp and needs no tip.
        if (condition_global)
            return global.training_succeed_count >= 6 && global.num_rebel_base >= global.num_rebel_base_ever;
        if (outcome)
            Tell(
                "Tip: Find and destroy Insurgent Camps",
                "Left alone, they will keep training Insurgents. Use Soldiers or Drones to locate them. Concentrate on zones near where Insurgents have launched surprise attacks.",
                "rebelcamp"
            );
        return null;
    }
}
