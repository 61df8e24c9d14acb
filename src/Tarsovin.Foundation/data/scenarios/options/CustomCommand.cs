/*
 * Fills a dropdown with command types from TechVariables. The constructor does all the work,
 * registering each value with a label to be localised and an icon, so a new command needs both an
 * enum value and a call here.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace com.vantorstudios.foundation;

/// <summary>The commands that a scenario's initiative can run.</summary>
public class CustomCommand : DropdownDataSource<CustomCommandType>
{
    public CustomCommand()
    {
        // Lets an initiative have no command at all.
        AddLocalised(CustomCommandType.None, "None", "categoryicons/none");
        AddLocalised(CustomCommandType.spawn_expert, "Spawn Expert", "icons/expert");
        // The first of three related commands whose labels differ only in their number: 1 is the
        // plain value, 2 the one ending in _upgrade and 3 the one ending in _upgrade_plus. Keep
        // labels and values paired in that order.
        AddLocalised(CustomCommandType.neighbourhood_development, "Neighbourhood Development 1", "icons/expert");
        AddLocalised(
            CustomCommandType.neighbourhood_development_upgrade,
            "Neighbourhood Development 2",
            "icons/expert"
        );
        AddLocalised(
            CustomCommandType.neighbourhood_development_upgrade_plus,
            "Neighbourhood Development 3",
            "icons/expert"
        );
        AddLocalised(CustomCommandType.expert_hot_wheels, "Hot Wheels", "icons/expert");
        AddLocalised(CustomCommandType.expert_cutpay, "Expert Paycut", "icons/expert");
        AddLocalised(CustomCommandType.opium_reduce_size, "Opium Crackdown", "icons/opium");
        AddLocalised(CustomCommandType.opium_enable_super_drones, "Enhanced Surveillance", "icons/drone");
        AddLocalised(CustomCommandType.int_to_nat_support_boost, "Advisory Role", "icons/bullet");
        AddLocalised(CustomCommandType.funding_reshuffle, "Funding Shift", "icons/bullet");
        AddLocalised(CustomCommandType.coalition_surge, "Coalition Surge", "icons/bullet");
        AddLocalised(CustomCommandType.coalition_pmc, "Private Military Contractors", "icons/bullet");
        AddLocalised(CustomCommandType.annual_budget_corp, "Annual Budget Increase", "icons/bullet");
    }
}
