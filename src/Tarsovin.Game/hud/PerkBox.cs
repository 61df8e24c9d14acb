/*
 * Fills a HUD box with one icon for each perk that the launch data and the simulation list. Setup
 * waits for the SpawningSecondary phase and then hides the box or shows it, depending on the kind
 * of game. Showing it also rebuilds the icons through ReloadPerks, so a perk gained later needs
 * another call to appear.
 */
namespace vantor.ui;

/// <summary>The icons of the active perks. Only some kinds of game have perks.</summary>
public class PerkBox : HudPart, ISimulationSetup
{
    public static float IconSize => Theme.DesktopOrTouch(36, 56);

    public Func<PerkIcon> template = () =>
        new PerkIcon(IconSize, hasTooltip: !FrontEnd.IsTouch) { tooltipPerkDescription = true };
    public List<PerkIcon> activePerkIcons = [];

    /// <summary>
    /// Attaches this component to its widget, which the other constructor then finds through Need.
    /// </summary>
    public PerkBox() => Flow().Gap(Theme.DesktopOrTouch(4, 8)).MaxWidth(560).Named("PerkBox").With(this);

    /// <summary>Touch screens have no tooltips, so a tap on the icons opens the page that explains them.</summary>
    public PerkBox(Action onTap)
        : this() => Need<Widget>().Pad(0, (Theme.MinControlSize - IconSize) / 2).OnClick(onTap);

    public PerkIconProcessor iconProcessor => field ??= new();

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningSecondary)
            ShowIfUsed();
    }

    /// <summary>Shows the icons in those kinds of game that have perks, and hides them in the others.</summary>
    public void ShowIfUsed()
    {
        if (world.launchdata is { isChallengeCampaign: true } or { isMultiplayer: true } or { isScenario: true })
        {
            Show();
            Log.Info("Showing challenge/campaign perk box");
        }
        else
        {
            Hide();
            Log.Info("Hiding challenge/campaign perk box");
        }
    }

    public void Show()
    {
        Node.Active = true;
        ReloadPerks();
    }

    public void Hide() => Node.Active = false;

    public void ReloadPerks()
    {
        // Called as a static method because List's own Reverse would reorder the list in place and
        // return nothing.
        foreach (var icon in Enumerable.Reverse(activePerkIcons))
            icon.Node.Destroy();
        activePerkIcons = [.. PerksInForce().Select(AddIcon)];
    }

    /// <summary>
    /// Lists the player's perks before the rebels', with the gauntlet's between them. Duplicates
    /// stay, so a perk from two sources gets two icons.
    /// </summary>
    List<Perk> PerksInForce()
    {
        var (launch, perks) = (world.launchdata, new List<Perk>());
        if (launch.campaign is { } campaign)
            perks.AddRange([
                .. campaign.playerUnlockedPerks,
                .. launch.gauntlet?.perks ?? [],
                .. campaign.rebelUnlockedPerks,
            ]);
        if (launch.isScenario || launch.isChallenge || launch.isMultiplayer)
            perks.AddRange(launch.perks);
        if (world.simulation.IsScenario(MetaVariables.OfficialScenario.ZivAveDaRez))
            perks.AddRange(world.EvolvedTactics());
        return perks;
    }

    PerkIcon AddIcon(Perk perk)
    {
        // The size is set again here, so icons from a replaced template also get IconSize.
        var icon = template();
        (icon.Node as Widget)?.Size(IconSize);
        Node.Add(icon).Init(perk, iconProcessor, PerkIconProcessor.IconScale.Medium);
        return icon;
    }
}
