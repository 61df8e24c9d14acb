/*
 * These events follow the peace process through flags in global: the insurgents become open to
 * talks, the talks start, they may drag, and a deal completes. The first event sets
 * taliban_open_to_peace itself, while the later ones wait for flags such as
 * taliban_negotiation_started and peace_complete. When disable_peace is set, the opening event is
 * blocked and a separate one explains why there will be no peace.
 */
namespace vantor.game;

// Events about the peace process. The talks themselves are decisions.
public partial class GameEvents
{
    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? taliban_open_for_peace()
    {
        // There are two ways in: fast negotiation speed, or a spent insurgency. The limit of 50
        // turns only matters for the first, since IsInsurgencySpent already asks for more than
        // 120. At turn 80, for example, a region without rebels or bases still needs a
        // new_negotiation_speed of at least 1.
        if (condition_global)
            return !global.disable_peace
                && (global.new_negotiation_speed >= 1 || IsInsurgencySpent)
                && global.temp_negotiation_mod >= 1
                && global.turns_since_insurgency_started > 50
                && global.insurgency_started
                && !global.taliban_negotiation_started;
        if (outcome)
        {
            global.taliban_open_to_peace = true;
            Tell(
                "Insurgents open to peace talks",
                "Recent defeats have damaged the Insurgents' morale and their belief that they can win. Intel suggests that their leaders would be open to peace talks.",
                "rebelsymbol"
            );
        }
        return null;
    }

    /// <summary>
    /// Both counts must be below one, so a single remaining base keeps this false even when there
    /// are no rebels left.
    /// </summary>
    bool IsInsurgencySpent =>
        global.total_rebels < 1 && global.num_rebel_base < 1 && global.turns_since_insurgency_started > 120;

    [DovrexEvent(recent_event_and_dec_counter: 5, reset_event_counter: false, tag: Tag.BasicTip)]
    bool? E_peace_bar_appeared()
    {
        if (condition_global)
            return global.taliban_negotiation_started;
        if (!outcome)
            return null;

        // Refresh the peace button first. Talks may have started since its last update, and this tip points at it.
        world.gameView.peaceButton.SimulateQ0(global, world);
        Tell(
            "Tip: See Peace progress on right hand side",
            "The Peace Negotiation Bar on the right shows how negotiations are progressing. Keep military pressure on the Insurgents to speed them up.",
            "peace"
        );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? E_taliban_slow_negotiations()
    {
        // The message talks about progress, so it waits until the tip that introduces the peace
        // bar has fired. It also keeps quiet during a round or a walkout, and from 0.25 upwards
        // progress no longer counts as slow.
        if (condition_global)
            return !IsWarOver
                && global.taliban_negotiation_started
                && !global.taliban_walk_out
                && global.peace_deal_succeed_perc < 0.25f
                && !global.peace_round_underway
                && EventFired(nameof(E_peace_bar_appeared));
        if (outcome)
            Tell(
                "Slow progress with peace negotiations",
                "Very little progress is being made. The Insurgents may be slowing negotiations deliberately to keep their military advantage. Military defeats will make them keener to negotiate.",
                "peace"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 2)]
    bool? peace_done()
    {
        if (condition_global)
            return global.peace_complete;
        if (outcome)
            Tell(
                "Peace deal completed",
                "People across the region are celebrating the peace deal, which seems likely to hold despite the hardliners. Zones are now significantly easier to stabilise.",
                "peace"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? no_peace_narrative_explain()
    {
        // The explanation waits until peace would have become a topic, which is when the contact
        // delay has reached exactly 0 or the insurgents are open to talks. The two scenarios named
        // here never show it.
        if (condition_global)
            return global.disable_peace
                && !global.IsScenario(MetaVariables.OfficialScenario.DaduduzodAzuv)
                && !global.IsScenario(MetaVariables.OfficialScenario.ZadurerOdorudezor)
                && (global.taliban_contact_delay == 0 || global.taliban_open_to_peace);
        if (outcome)
            Tell(
                "Peace not possible",
                "Pockets of independent insurgent groups make contact with insurgency leaders impossible. Peace is not an option.",
                "rebelsymbol"
            );
        return null;
    }
}
