/*
 * Opens the peace process and holds helpers that the later steps share. The two contact decisions
 * answer whichever query flag is set, and both build their options in PresentContact. Talking
 * either starts the negotiations, which ends further contact and is a condition for PeaceDeal, or
 * is refused and sets contact_timer. Delaying and threatening also set that timer, and may cost
 * support among the population. The callbacks describe the option first and change the state when
 * outcome is true.
 */
namespace vantor.game;

// The peace process starts with a contact, continues with five issues, and ends with a deal to sign or reject. For
// co-op there is a second version of each step, which shares its effects with the other player.
public partial class GameDecisions
{
    /// <summary>
    /// EndPeaceTalks finds open decisions by the token "peace" and withdraws them, so a decision of
    /// the talks without it would stay open after the other player has made peace.
    /// </summary>
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 50, token: "peace")]
    bool? taliban_contact()
    {
        if (condition_global)
            return IsContactDue;
        // The timer is not looked at again here. An open question stays valid until talks have
        // started, be it through this version or the co-op one.
        if (valid_check)
            return !global.taliban_negotiation_started;
        if (present_decision)
            PresentContact(coop: false);
        return null;
    }

    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 50, token: "peace")]
    bool? taliban_contact_coop()
    {
        if (condition_enable)
            return IsCoopMatch;
        if (condition_global)
            return MayNegotiate(coop: true) && IsContactDue;
        if (valid_check)
            return !global.taliban_negotiation_started;
        if (present_decision)
            PresentContact(coop: true);
        return null;
    }

    /// <summary>
    /// A delay other than 0 holds contact back, unless the insurgents have already shown that they
    /// are open to peace.
    /// </summary>
    bool IsContactDue =>
        !global.disable_peace
        && !global.peace_complete
        && global.contact_timer <= 0
        && !global.taliban_negotiation_started
        && !global.unofficial_contact
        && (global.taliban_contact_delay == 0 || global.taliban_open_to_peace);

    /// <summary>
    /// At a negotiation speed of 0.4 this is 0.6, or 0.3 once the insurgents are open to peace.
    /// From a speed of 1 it is 0 or less, and TryToTalk then cannot be refused.
    /// </summary>
    float RefusalLevel => (1 - global.new_negotiation_speed) * (global.taliban_open_to_peace ? 0.5f : 1);

    /// <summary>
    /// Attempts to talk that were refused do not count, so they do not lengthen the waits in
    /// DelayTalks and Threaten.
    /// </summary>
    int Postponements => TimesChosen("do_nothing") + TimesChosen("threaten");

    void PresentContact(bool coop)
    {
        int threats = TimesChosen("threaten");
        bool isCampaign = world.launchdata.isCampaign;
        float support_fall_chance = 0f;
        // On the first contact the chance stays 0, so a first threat carries no risk to support.
        if (decision.decision.numchosen == 0)
        {
            Present(
                "Unofficial contact with Insurgent leaders",
                "You have an opportunity to establish contact with the Insurgent leadership in the region. What should {operation} do?",
                "rebelsymbol"
            );
        }
        else
        {
            // In co-op, the region with the lower government support sets the risk for both.
            float supporters = coop
                ? MathF.Min(global.gov_supporter_perc, OtherRegion.coop_opponent_gov_supporter_perc)
                : global.gov_supporter_perc;
            // Drawn here, once per presentation, so that the threat's callback works with the same
            // value each time it runs. Where threats are not counted, the random part alone
            // remains, and that is 0 from a supporter share of 0.25.
            support_fall_chance = DrawWarWeariness(
                supporters,
                TalksDifficulty(coop) == Difficulty.MegaBrutal || isCampaign ? threats : 0
            );
            Present(
                "Contact re-established with Insurgent leaders",
                "Our team have re-established communications with the Insurgent leadership in the region. What should {operation} do now?",
                "rebelsymbol"
            );
        }

        // In co-op and in the campaign, repeated threats impress less: 3 points up to two earlier
        // threats, 2 after three, and 1 from four on.
        int threaten_gain = coop || isCampaign ? Maths.Clamp(5 - threats, 1, 3) : 3;
        AddOption("explore_peace", outcome => TryToTalk(outcome, coop));
        AddOption("do_nothing", outcome => DelayTalks(outcome, coop));
        AddOption("threaten", outcome => Threaten(outcome, coop, threaten_gain, support_fall_chance));
    }

    void TryToTalk(bool outcome, bool coop)
    {
        Describe(
            "Try to talk",
            "Try to get the Insurgents to begin negotiations for a peace deal. The Insurgents will only negotiate if they think it is in their best interests."
        );
        float refusal = RefusalLevel;
        // The loss grows with the square of the refusal level and shrinks with repeated attempts.
        // At a level of 0.6 with one attempt counted, it is 3.6 - 2 = 1.6; it does not go below 1.
        float loss = Maths.Clamp(10 * refusal * refusal - 2 * TimesChosen("explore_peace"), 1, 15);
        WarnOfLoss(Maths.RoundToInt(loss), refusal);
        if (refusal > 0)
            ShowRisk(refusal, "{0} Insurgents refuses talks.");
        else
            Flavour("No chance of Insurgents refusing talks.");
        if (!outcome)
            return;

        // The first condition skips the draw, and the record of it, when a refusal is impossible.
        if (
            refusal > 0
            && RecordChance(Utils.Chance(TalksDifficulty(coop) == Difficulty.MegaBrutal ? refusal * refusal : refusal))
        )
        {
            BookReputation(coop, -loss);
            Bad(
                "Insurgents refuse peace talks",
                "This rejection has reduced your Reputation by {0:F0}. If the Insurgents believe they are winning the war they are less likely to engage in peace talks. Inflict military defeats and stabilise zones to bring them to the table.",
                loss
            );
            global.unofficial_contact = false;
            // IsContactDue needs both of these: no unofficial contact, and a timer that is down to
            // 0.
            global.contact_timer = 120;
            return;
        }

        Good(
            "Insurgents agree to start peace talks",
            "It will take the negotiators a long time to agree a peace deal. Negotiations will go quicker if the Insurgents feel threatened."
        );
        // Stays set after the talks begin. It halves RefusalLevel and overrides the contact delay.
        global.taliban_open_to_peace = true;
        global.taliban_negotiation_started = true;
        global.peace_talks_start_date = Turn;
        global.unofficial_contact = true;
        global.total_negotiation_points += 2;
    }

    void DelayTalks(bool outcome, bool coop)
    {
        Describe(
            "Delay",
            "Now is not the right time to talk to the Insurgents. Wait and consider holding talks in the future."
        );
        // The better the prospects, the more likely that delaying costs support. At a refusal
        // level of 0.3 the chance is 0.7, which also counts as promising, so the fall is larger
        // from Brutal upwards.
        float willingness = 1 - RefusalLevel;
        bool wasPromising = willingness > 0.5f;
        var fall = SupportFallByDifficulty(
            coop,
            "taliban_contact do_nothing",
            brutal: wasPromising ? support_fall_medium : support_fall_low,
            megaBrutal: wasPromising ? support_fall_vhigh : support_fall_medium
        );
        RiskSupportForPeace(outcome, coop, willingness, fall);
        if (!outcome)
            return;

        global.contact_timer = 130 + 10 * Postponements;
        Neutral(
            "Contact delayed",
            "{operation} refuses to negotiate, but says it will consider holding talks in the future."
        );
    }

    void Threaten(bool outcome, bool coop, int gain, float support_fall_chance)
    {
        Describe(
            "Threaten",
            "Use this opportunity to stand up to the Insurgents and impress the international community.\nGain {0} Reputation.\nInsurgents will be antagonised (Insurgent Capability slightly increased).",
            gain
        );
        if (outcome)
        {
            // Waits longer than after a delay: with two postponements counted, 300 instead of 150.
            global.contact_timer = 220 + 40 * Postponements;
            Neutral(
                "Threaten Military repercussions",
                "Used this opportunity to stand up to the Insurgents and impress the international community.\nGain {0} Reputation.\nAntagonise Insurgents.",
                gain
            );
            BookReputation(coop, gain);
            AntagoniseInsurgents(1, 0.3f);
            if (coop)
                SendToOtherPlayer(nameof(receive_taliban_contact_threaten), 1, 0.3f);
        }
        RiskWarWeariness(outcome, coop, support_fall_chance, "taliban_contact threaten");
    }

    /// <summary>
    /// Both values are added, so negative ones weaken the insurgents. The bases are a float, so
    /// steps such as 0.3 add up over several answers.
    /// </summary>
    void AntagoniseInsurgents(float capability, float bases)
    {
        global.rebel_max_strength_local += capability;
        global.max_num_rebel_base += bases;
    }

    /// <summary>
    /// Resentment of another refusal. <see cref="RiskWarWeariness"/> scales it to the chance that support falls.
    /// </summary>
    static float DrawWarWeariness(float supporterShare, int countedRefusals) =>
        MathF.Max(Rand.Float(0.05f, 0.25f) - supporterShare, 0) + 0.1f * MathF.Pow(countedRefusals, 1.5f);

    /// <summary>
    /// A weariness of 0.9 and a draw of 0.2 give 0.18, which is then multiplied by the number of
    /// the difficulty.
    /// </summary>
    void RiskWarWeariness(bool outcome, bool coop, float weariness, string where)
    {
        var fall = SupportFallByDifficulty(coop, where, brutal: support_fall_medium, megaBrutal: support_fall_mega);
        RiskSupportForPeace(outcome, coop, weariness * Rand.Float(0.15f, 0.25f) * TalksDifficulty(coop), fall);
    }

    void RiskSupportForPeace(bool outcome, bool coop, float chance, NamedFloat fall)
    {
        if (coop)
            multiplayer_generic_regional_support_level_fall(outcome, chance, fall);
        else
            generic_regional_support_level_fall(outcome, chance, fall);
    }

    /// <summary>
    /// On Casual and Normal the fall is low, whatever the caller passes. The text in where is used
    /// for the log alone.
    /// </summary>
    NamedFloat SupportFallByDifficulty(bool coop, string where, NamedFloat brutal, NamedFloat megaBrutal)
    {
        switch (TalksDifficulty(coop))
        {
            case Difficulty.Casual or Difficulty.Normal:
                return support_fall_low;
            case Difficulty.Brutal:
                return brutal;
            case Difficulty.MegaBrutal:
                return megaBrutal;
            default:
                Log.Error("Failed to select support_fall difficulty in {0}, defaulting to low", where);
                return support_fall_low;
        }
    }
}
