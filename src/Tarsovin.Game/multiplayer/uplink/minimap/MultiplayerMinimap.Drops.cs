/*
 * Handles abilities and cards from the start of a drag to its end, with zoneRaycaster.highlighted
 * as the target of the drop. An ability marks the zones when its drag starts; DropAbility then
 * plays it, passes a move to rebelMoveAbilityHelper, or stores it in refusedAbility for
 * ShowHighlight to explain. A card marks the zones through UpdateZonesForActiveDeployable, and a
 * valid drop raises onCardWasDropped. EachFrame calls UpdateAAButtonStates, so the buttons follow
 * the simulation.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.ui;

// Abilities and cards that are dragged onto the map.
public partial class MultiplayerMinimap
{
    public void UpdateAAButtonStates()
    {
        var global = world.simulation;
        foreach (var button in aaButtons)
        {
            button.place.Active = button.isForCoop == isCoop;
            // A button of the current mode whose ability is not offered keeps its place active,
            // while its own node is hidden and whyMissing is shown.
            button.Node.Active = button.place.Active && IsOffered(button.abilityType);
            button.whyMissing.Active = !button.Node.Active;
            button.UpdateCooldown(
                global.GetLowestMultiplayerCooldown(button.abilityType),
                global.GetCombinedChargeCount(button.abilityType)
            );
            button.ShowHasTarget(AllZones.Any(zone => zone.CanTake(button.abilityType)));
        }
    }

    /// <summary>Returns whether an ability was being dragged.</summary>
    public bool CancelAADeployments()
    {
        if (rebelMoveAbilityHelper.fromZone != null)
            rebelMoveAbilityHelper.Cancel();
        // Count visits every button, whereas Any would stop at the first cancelled one and leave
        // the rest untouched.
        return aaButtons.Count(button => button.CancelDeployment()) > 0;
    }

    public void OnMinimapAAButtonStarted(MinimapAAButton button)
    {
        // Removes the marks of a card first, since ShowHighlight puts a card's block before the
        // reason for an ability.
        OnMinimapCardEnd();
        refusedAbility = AbilityType.None;
        MarkZonesFor(button.abilityType);
    }

    // If the player has clicked another ability instead, that one is now in hand.
    public void OnMinimapAAButtonHidden(MinimapAAButton button) =>
        MarkZonesFor(Array.Find(aaButtons, other => other.dragToken.Node.Active)?.abilityType ?? AbilityType.None);

    /// <summary>
    /// A drop beside the zones is refused with a message. Any other drop without a highlighted zone
    /// ends silently.
    /// </summary>
    public void OnMinimapAAButtonDropped(MinimapAAButton button)
    {
        if (zoneRaycaster.highlighted is { } zone)
            DropAbility(button, zone);
        else if (zoneRaycaster.IsBesideZones)
            overviewWindow.deployment.Refuse("Invalid destination");
    }

    public void DropAbility(MinimapAAButton button, MultiplayerMinimapZone zone)
    {
        // A move skips the checks of charges and CanTake below, because the helper decides whether
        // the zone suits the current step.
        if (button.abilityType == AbilityType.RebelMove)
            DropMove(button, zone);
        else if (world.simulation.GetCombinedChargeCount(button.abilityType) > 0 && zone.CanTake(button.abilityType))
            Play(button, zone);
        else
        {
            // Keeps the reason visible after the drag has ended, when abilityBeingDeployed no
            // longer supplies it.
            refusedAbility = button.abilityType;
            PlayRefusal();
        }
    }

    public void UpdateZonesForActiveDeployable(GiftCard.Type cardType, GiftCard.Card card)
    {
        foreach (var zone in AllZones)
            zone.ToggleDeployingCard(card, cardBlock: !card.CanZoneSend(zone.metadata));
    }

    /// <summary>Returns false only if there is a zone under the pointer and the card cannot be played on it.</summary>
    public bool OnMinimapCardDropped(GiftCard.Type cardType, GiftCard.Card card, MinimapDeployment deployment)
    {
        if (zoneRaycaster.highlighted is not { } zone)
            return true;
        // Checked again at the drop, because MinimapUpdateZoneData may have replaced the metadata
        // since the zones were marked.
        if (!card.CanZoneSend(zone.metadata))
        {
            PlayRefusal();
            return false;
        }
        onCardWasDropped?.Invoke(cardType, zone.zoneIndex);
        return true;
    }

    public void OnMinimapCardEnd()
    {
        foreach (var zone in AllZones)
            zone.ToggleDeployingCard(null, cardBlock: false);
    }

    public static void PlayRefusal() => SoundController.Play("audio/Solder_cant_move-v2");

    bool IsOffered(AbilityType type)
    {
        var (global, other) = (world.simulation, overviewWindow.Match.opponentWorldInfo);
        // A move needs a base at any time so far, but a spawn needs one now. With
        // opponent_num_rebel_base_ever at 1 and opponent_num_rebel_base at 0, an unlocked move is
        // still offered and a spawn is not. Types without an arm are not offered.
        return type switch
        {
            AbilityType.Airstrike => global.coop_airstrike_commander,
            AbilityType.Fort => global.coop_fort_commander,
            AbilityType.Drone => global.coop_drone_commander,
            AbilityType.Ping or AbilityType.RebelCamp => true,
            AbilityType.RebelMove => other.opponent_num_rebel_base_ever > 0
                && world.abilities.IsUnlocked(type, SubAbilityType.active),
            AbilityType.RebelSpawn => other.opponent_num_rebel_base > 0,
            _ => false,
        };
    }

    void MarkZonesFor(AbilityType type)
    {
        foreach (var zone in AllZones)
            zone.ToggleDeployingAA(type);
    }

    // ProcessAbilityDrop checks isShowingAsUndeployable. The end of the drag has reset that, so set it again.
    void DropMove(MinimapAAButton button, MultiplayerMinimapZone zone)
    {
        zone.ToggleDeployingAA(AbilityType.RebelMove);
        bool canDropAgain = rebelMoveAbilityHelper.ProcessAbilityDrop(zone);
        zone.ToggleDeployingAA(AbilityType.None);
        // Starts the next drag from the same button, so that the player can go on with the move
        // without picking it up again.
        if (canDropAgain)
            button.BeginDeployment();
    }

    void Play(MinimapAAButton button, MultiplayerMinimapZone zone)
    {
        switch (button.abilityType)
        {
            // These three answer a request for support, so the zone's request mark is removed
            // before the ability is sent.
            case AbilityType.Airstrike or AbilityType.Fort or AbilityType.Drone:
                zone.ToggleRequest(button.abilityType, show: false);
                Analytics.Kibana("coop_aa", [button.abilityType.ToString()]);
                break;
            case AbilityType.RebelCamp:
                Analytics.Kibana("versus_aa", ["Insurgent Camp"]);
                break;
            case AbilityType.RebelSpawn:
                Analytics.Kibana("versus_aa", ["Insurgent Deploy"]);
                break;
        }
        overviewWindow.Match.interactor.SendActiveAbility(button.tokenType, zone);
        zone.Flash();
        // Shows the new cooldown and charges at once instead of in the next frame.
        UpdateAAButtonStates();
    }

    void ResetButtonAnimators() => Array.ForEach(aaButtons, button => button.ResetAnimator());
}
