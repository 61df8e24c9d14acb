using static com.vantorstudios.foundation.TechVariables;
using static vantor.ui.MinimapToken;

namespace vantor.ui;

/// <summary>
/// One zone of the other player's region. It knows who controls it, which tokens are in it, and what can be used there.
/// </summary>
public partial class MultiplayerMinimapZone : Component
{
    const float RequestKeptSeconds = 30;

    public readonly MultiplayerMinimap minimap;
    public readonly Set<int> neighbourZoneIndexes = new();
    public int zoneIndex;
    public string displayName = "";

    // In the units of the other region's map
    public Vector2 rawPosition;
    public Vector2[] rawZoneOutline = [];

    public AbilityType abilityBeingDeployed = AbilityType.None;
    public GiftCard.Card? cardBeingDeployed;

    /// <summary>Whether <see cref="cardBeingDeployed"/> cannot be played on this zone.</summary>
    public bool cardBlock;

    /// <summary>False while insurgents are moving from this zone to another.</summary>
    public bool allowRebelMove = true;

    /// <summary>When each of the other player's current requests arrived, in real time.</summary>
    readonly Dictionary<TokenType, float> requests = [];
    readonly HashSet<MultiplayerMinimapZone> moveTargets = [];

    public MultiplayerZoneMetadata metadata
    {
        get;
        set
        {
            field = value;
            UpdateControl();
            UpdateSelectedState();
        }
    } = new();

    public bool hasSoldier => metadata.total_soldier_strength > 0;

    public bool hasPendingRequest => requests.Values.Any(since => Time.Real - since <= RequestKeptSeconds);

    public bool isShowingAsUndeployable => zoneFill == cannotDeployAAMaterial;

    public bool isShowingRebelMoveToken => tokenCluster.aaToken.type is TokenType.Move1 or TokenType.Move2;

    public bool canSpawnRebels =>
        metadata is { hasFort: false, hasHQ: false }
        && (IsByCamp || (metadata.range_spawn && Neighbours.Any(neighbour => neighbour.IsByCamp)));

    IEnumerable<MultiplayerMinimapZone> Neighbours =>
        neighbourZoneIndexes.Select(minimap.FindZone).OfType<MultiplayerMinimapZone>();

    bool IsByCamp => metadata.hasCamp || Neighbours.Any(neighbour => neighbour.metadata.hasCamp);

    bool HoldsInsurgents => metadata is { zone_rebel_control: true, rebel_rebel: not 0 };

    /// <summary>Whether the insurgents are losing a fight so clearly that they cannot leave it.</summary>
    public static bool PinsInsurgents(MultiplayerZoneMetadata zone) =>
        zone is { fight_active: true, fight_progress: > 0.2f };

    public void Init(Vector2 zonePos, Vector2[] rawPositions, int zoneIndex, string displayName)
    {
        UpdateControl();
        (rawPosition, rawZoneOutline, this.zoneIndex, this.displayName) = (
            zonePos,
            rawPositions,
            zoneIndex,
            displayName
        );
        minimap.tokensParent.Add(tokensRoot);
        tokenCluster.Init();
    }

    public void AddNeighbours(IEnumerable<int> neighbourIndices)
    {
        foreach (int index in neighbourIndices)
            neighbourZoneIndexes.TryAdd(index);
    }

    public bool ContainsNeighbour(MultiplayerMinimapZone fromZone) => neighbourZoneIndexes.Contains(fromZone.zoneIndex);

    public void ToggleDeployingAA(AbilityType abilityBeingDeployed)
    {
        this.abilityBeingDeployed = abilityBeingDeployed;
        UpdateControl();
    }

    public void ToggleDeployingCard(GiftCard.Card? cardBeingDeployed, bool cardBlock)
    {
        (this.cardBeingDeployed, this.cardBlock) = (cardBeingDeployed, cardBlock);
        UpdateControl();
    }

    public bool ShouldShowHoverOutline() =>
        cardBeingDeployed != null ? !cardBlock : abilityBeingDeployed == AbilityType.None || CanDeployCurrentAbility();

    public bool CanDeployCurrentAbility() => CanTake(abilityBeingDeployed);

    public bool CanTake(AbilityType ability)
    {
        bool? canTake = ability switch
        {
            AbilityType.Airstrike => metadata.canAirstrike,
            AbilityType.Fort => metadata.canFort,
            AbilityType.Drone => metadata.canDrone,
            AbilityType.Ping => true,
            AbilityType.RebelCamp => metadata.canRebelBase,
            AbilityType.RebelAttackMission => metadata.rebel_rebel > 0,
            AbilityType.RebelMove => CanPerformForRebelMove(),
            AbilityType.RebelSpawn => canSpawnRebels,
            _ => null,
        };
        if (canTake == null)
            Log.Warning("Currently deployed ability not processed by CanDeployCurrentAbility, returning false");
        return canTake == true;
    }

    /// <summary>
    /// Whether insurgents can be moved from this zone or, if the player has already chosen an origin, to it.
    /// </summary>
    public bool CanPerformForRebelMove()
    {
        if (minimap.rebelMoveAbilityHelper.fromZone is not { } origin)
            return allowRebelMove && HoldsInsurgents && !PinsInsurgents(metadata);
        if (origin.metadata.hasTunnel && metadata.hasTunnel)
            return true;
        // Once the origin is chosen, a fight that turns against the insurgents there only prevents the move if none are
        // left, or if they have lost the zone.
        if (origin.ContainsNeighbour(this))
            return !PinsInsurgents(origin.metadata) || origin.HoldsInsurgents;
        // The player can drop the ability on the origin again, to stop choosing targets.
        return origin == this;
    }

    /// <summary>Explains why <see cref="CanPerformForRebelMove"/> is false.</summary>
    public string WhyNoRebelMove()
    {
        var origin = minimap.rebelMoveAbilityHelper.fromZone;
        if (origin != null && !origin.ContainsNeighbour(this))
            return Locale.T("They can only go to a neighbouring zone, or from Tunnel to Tunnel.");
        var from = (origin ?? this).metadata;
        return PinsInsurgents(from) ? Locale.T("These Insurgents are losing a fight, and cannot leave.")
            : !allowRebelMove ? Locale.T("Insurgents have already been sent from here.")
            : from.zone_rebel_control ? Locale.T("No Insurgents are here now.")
            : MinimapAAButton.HowToUse(AbilityType.RebelMove);
    }

    /// <summary>
    /// Shows or hides the other player's request. Requesting the same again extends it, and adds no second marker.
    /// </summary>
    public void ToggleRequest(AbilityType abilityType, bool show)
    {
        var marker = abilityType switch
        {
            AbilityType.Drone => TokenType.Drone,
            AbilityType.Fort => TokenType.Garrison,
            AbilityType.Airstrike => TokenType.Airstrike,
            _ => TokenType.None,
        };
        if (marker == TokenType.None)
        {
            Log.Error("Received unsupported request type {0}", abilityType);
            return;
        }

        Withdraw(marker);
        if (!show)
            return;
        requests[marker] = Time.Real;
        Mark(marker, isShown: true);
        Flash();
    }

    public void ToggleRebelFocus(bool hasFocus) => rebelFocus.Node.Active = hasFocus;

    /// <summary>
    /// Adds at most one marker of each kind, because <see cref="RemoveRebelMoveTokens"/> removes only one.
    /// </summary>
    public void AddRebelMoveToken(bool isFrom)
    {
        var marker = isFrom ? TokenType.Move1 : TokenType.Move2;
        Mark(marker, isShown: false);
        Mark(marker, isShown: true);
        if (!isFrom)
            minimap.rebelMoveAbilityHelper.fromZone?.moveTargets.Add(this);
    }

    /// <summary>
    /// Called when the insurgents who were sent last from this zone have arrived, or if they could not leave.
    /// </summary>
    public void EndRebelMoves()
    {
        RemoveRebelMoveTokens();
        foreach (var target in moveTargets)
            target.Mark(TokenType.Move2, isShown: false);
        moveTargets.Clear();
        allowRebelMove = true;
    }

    public void RemoveRebelMoveTokens()
    {
        Mark(TokenType.Move2, isShown: false);
        Mark(TokenType.Move1, isShown: false);
    }

    public void DrawCombatSupportArrows(MultiplayerMinimapZone otherZone)
    {
        var supported = otherZone.tokenCluster;
        if (!supported.IsShowingIntSoldier() && !supported.IsShowingNatSoldier())
            return;
        if (metadata.hasFort)
            tokenCluster.fortSupportArrow.DrawSupportArrowTo(
                supported.supportArrow,
                CustomColors.NatSoldierSupportArrow
            );
        if (hasSoldier)
            tokenCluster.supportArrow.DrawSupportArrowTo(
                supported.supportArrow,
                tokenCluster.IsShowingIntSoldier()
                    ? CustomColors.IntSoldierSupportArrow
                    : CustomColors.NatSoldierSupportArrow
            );
    }

    /// <summary>Removes the arrows that have not been updated since the last call.</summary>
    public void ClearStaleSupportArrows()
    {
        tokenCluster.supportArrow.HideStaleArrows();
        tokenCluster.fortSupportArrow.HideStaleArrows();
    }

    protected override void LateFrame()
    {
        foreach (var (marker, since) in requests)
            if (Time.Real - since >= RequestKeptSeconds)
                Withdraw(marker);
    }

    void Withdraw(TokenType request)
    {
        if (requests.Remove(request))
            Mark(request, isShown: false);
    }

    // Does not call UpdateToken, which would show a requested garrison as an existing one.
    void Mark(TokenType marker, bool isShown) =>
        tokenCluster.UpdateAAToken(new MultiplayerTokenMetadata { type = marker, health = isShown ? 1 : 0 }, marker);
}
