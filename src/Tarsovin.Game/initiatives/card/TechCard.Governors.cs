/*
 * Changes the initiatives on the card to suit the chosen governor: their prices, texts,
 * requirements and attachments. ApplyGovernorRules picks one governor's rules, while
 * ApplyOmnigovernorRules combines several sets, so the effects that both need are in shared
 * methods such as FavourSmuggling and FavourMilitias. Initiatives are addressed by ident and
 * changed in place. Price additions stack, but a set price or a new text replaces what was there,
 * so the order of the calls matters.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class TechCard
{
    /// <summary>
    /// A final price for SetPrice, not a surcharge.
    /// </summary>
    const float TankLogisticsPrice = 6;

    static readonly string[] roads =
    [
        "dirt_roads_1",
        "dirt_roads_2",
        "main_roads_1",
        "main_roads_2",
        "highways_1",
        "highways_2",
    ];
    static readonly string[] utilities = ["telecoms_1", "telecoms_2", "electricity_1", "electricity_2"];
    static readonly string[] nationalUnits =
    [
        "deploy_national_soldiers_1",
        "deploy_national_soldiers_2",
        "deploy_national_soldiers_3",
        "deploy_national_soldiers_4",
    ];
    static readonly string[] nationalReplacements =
    [
        "national_replacement_1",
        "national_replacement_2",
        "national_replacement_3",
        "national_replacement_4",
        "national_replacement_5",
    ];
    /// <summary>
    /// The first entry must stay first, because the Omnigovernor rules skip it by position to keep
    /// that unit from becoming a tank.
    /// </summary>
    static readonly string[] tankUnits =
    [
        "deploy_national_soldiers_1",
        "deploy_national_soldiers_2",
        "deploy_us_soldiers_1",
        "coalition_replacement_1",
        "coalition_replacement_2",
        "national_replacement_1",
    ];

    /// <summary>
    /// A governor who is not listed here leaves the card as it is.
    /// </summary>
    void ApplyGovernorRules(Partner governor)
    {
        if (governor == Partner.General)
            ApplyGeneralRules();
        else if (governor == Partner.Smuggler)
        {
            // The surcharge below stays out of the shared method, because the Omnigovernor rules
            // also apply the General's 4 to procurement_team. Moved inside, it would make 7 there.
            FavourSmuggling();
            AddToPrice(3, "procurement_team");
        }
        else if (governor == Partner.Warlord)
            ApplyWarlordRules();
        else if (governor == Partner.TankCommander)
            ApplyTankCommanderRules();
        else if (governor == Partner.DevelopmentDirector)
            ApplyDevelopmentDirectorRules();
    }

    void ApplyGeneralRules()
    {
        gameView.AddNews(new NewsEntry(Locale.Text("Military Initiatives unlocked"), NewsEntry.Priority.High));
        UnlockMillitaryTechs();
        AddToPrice(4, "procurement_team");
        AddToPrice(2, "district_representatives", "outreach_office");
        AddToPrice(4, "pr_and_media_team", "strategic_communications");
        AddToPrice(3, "civil_support", "civil_integration", "civil_assistance", "human_terrain_system");
    }

    void FavourSmuggling()
    {
        AddToPrice(3, [.. antiCorruptionTeams, "corruption_purge_1", "corruption_purge_2"]);
        // The Instructor lets national soldiers come first, so this initiative must not require coalition soldiers.
        if (global.HasHired(Staff.Instructor))
            Find("cut_corners", tech => tech.RemoveDependency(Find("deploy_us_soldiers_1")));
    }

    /// <summary>
    /// Goes further than the shared militia rules: replacements are recruited from the militia too,
    /// and later Coalition units and replacements cost more. The Omnigovernor rules leave these
    /// extras out.
    /// </summary>
    void ApplyWarlordRules()
    {
        FavourMilitias();
        RecruitFromMilitia(nationalReplacements);
        AddToPrice(5, "deploy_coalition_soldiers_5");
        AddToPrice(3, "coalition_replacement_2");
        AddToPrice(4, "coalition_replacement_3");
        AddToPrice(5, "coalition_replacement_4");
    }

    void FavourMilitias()
    {
        Find("local_militia", tech => tech.preevolve = true);
        AddToPrice(5, "local_police_recruitment");
        RecruitFromMilitia(nationalUnits);
        AddToPrice(2, "deploy_coalition_soldiers_2");
        AddToPrice(3, "deploy_coalition_soldiers_3");
        AddToPrice(4, "deploy_coalition_soldiers_4");
    }

    // These units are free, but have a tour of duty, as the Coalition's have.
    void RecruitFromMilitia(string[] idents)
    {
        // Replaces the price, so a surcharge made earlier on these units is lost, and one made
        // later counts from 0.
        SetPrice(0, idents);
        Change(
            tech =>
                tech.flavour = Locale.T(
                    "Train a National Soldier unit from your old militia. It costs next to nothing, but it will grow restless, and want a bonus to stay."
                ),
            idents
        );
    }

    void ApplyTankCommanderRules()
    {
        SetPrice(TankLogisticsPrice, "national_travel_logistics");
        // The surcharge is 0 below Casual, 1 on Casual, 4 on Normal and 5 above. The same units
        // become tanks below, so on Normal each tank unit costs 4 more.
        AddToPrice(Surcharge(onNormal: 4), [.. tankUnits, "airstrikes", "surveillance_drones", "garrisons"]);
        AddToPrice(-2, roads);
        ConvertToTanks(tankUnits);
    }

    void ApplyDevelopmentDirectorRules()
    {
        Change(MarkAsGift, ["infrastructure_discussions", "services_discussions", "development_discussions"]);
        AddToPrice(-1, [.. roads, .. utilities]);
        // Only the value for Normal differs from the Tank Commander's: 3 instead of 4.
        float surcharge = Surcharge(onNormal: 3);
        AddToPrice(
            surcharge,
            "deploy_us_soldiers_1",
            "deploy_coalition_soldiers_2",
            "national_replacement_1",
            "national_replacement_2"
        );
        // The third units pay 3 on top of the surcharge, so they cost more at every difficulty: 3
        // more below Casual, 6 on Normal and 8 above it.
        AddToPrice(surcharge + 3, "deploy_coalition_soldiers_3", "national_replacement_3");
    }

    // For the scenario Omnigovernor, in addition to the governor's own rules.
    void ApplyOmnigovernorRules()
    {
        ShowPayday();
        RefreshIfOpen();
        ApplyGeneralRules();
        FavourSmuggling();
        // Must run before the conversion to tanks. It gives deploy_national_soldiers_2 the militia
        // text, which the tank text then has to replace, while the price of 0 stays.
        FavourMilitias();
        AddToPrice(-3, roads);
        AddToPrice(-1, utilities);
        SetPrice(TankLogisticsPrice, "national_travel_logistics");
        // Leaves out deploy_national_soldiers_1, which stays a militia unit. The text set below
        // has to come after this call, which would otherwise overwrite it with the one for a
        // permanent unit.
        ConvertToTanks(tankUnits[1..]);
        // National Soldiers grow restless here, so this unit is not permanent either.
        Find(
            "deploy_national_soldiers_2",
            tech =>
                tech.flavour = Locale.T(
                    "Slowly train a National Soldier Tank unit.\n\nTanks are powerful in combat but can't enter difficult terrain, support other soldiers or gather intel. They cause significant disruption to civilian life."
                )
        );
    }

    // Uses the difficulty of the launch data, because a loaded game does not know its own yet.
    float Surcharge(float onNormal) =>
        world.launchdata.difficulty switch
        {
            < Difficulty.Casual => 0,
            Difficulty.Casual => 1,
            Difficulty.Normal => onNormal,
            _ => 5,
        };

    /// <summary>
    /// Initiatives that are not found are logged and skipped. The logged index counts from the
    /// start of the array passed in, so for the Omnigovernor 0 means deploy_national_soldiers_2.
    /// </summary>
    void ConvertToTanks(string[] idents)
    {
        for (int i = 0; i < idents.Length; i++)
        {
            if (Find(idents[i]) is { } tech)
                ConvertToTank(tech);
            else
                Log.Info(
                    "A tech at index '{0}' could not be given military attachment upgrade for tank commander. May have been disabled",
                    i
                );
        }
    }

    static void ConvertToTank(Tech tech)
    {
        // Only a warning, since the attachment is replaced in any case. It also appears if the
        // initiative already gives a tank, as when two sets of rules convert it.
        if (tech.give_attachments != AttachmentType.None)
            Log.Warning(
                "Tech '{0}' already has an attachment '{1}'. Overriding it now with '{2}'",
                tech.ident,
                tech.give_attachments,
                AttachmentType.Tank
            );
        tech.give_attachments = AttachmentType.Tank;

        // An int_manpower_change of 1 or more marks a Coalition unit, which gets the blue style
        // and the text for a temporary deployment. Below 1, the unit counts as a National one.
        if (tech.int_manpower_change < 1)
        {
            tech.hex_style = HexBackground.Type.governor_hex;
            tech.tech_icon = "techicons/military_tank";
            tech.flavour = Locale.T(
                "Slowly train a permanent National Soldier Tank unit.\n\nTanks are powerful in combat but can't enter difficult terrain, support other soldiers or gather intel. They cause significant disruption to civilian life."
            );
        }
        else
        {
            tech.hex_style = HexBackground.Type.governor_hex_blue;
            tech.tech_icon = "techicons/military_tankInt";
            tech.flavour = Locale.T(
                "Request temporary deployment of an international Coalition Soldier Tank unit.\n\nTanks are powerful in combat but can't enter difficult terrain, support other soldiers or gather intel. They cause significant disruption to civilian life."
            );
        }
    }

    /// <summary>
    /// Works on the current price, so calls for the same initiative add up, and a negative amount
    /// is a discount. Call it after SetPrice if both touch an initiative, or the addition is lost.
    /// </summary>
    void AddToPrice(float amount, params string[] idents) => Change(tech => tech.dollar_cost_to_do += amount, idents);

    void SetPrice(float price, params string[] idents) => Change(tech => tech.dollar_cost_to_do = price, idents);
}
