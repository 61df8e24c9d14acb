namespace vantor.ui;

/// <summary>
/// The cards beside the uplink map. Each stands for something that the player can use on the other region.
/// </summary>
public partial class MinimapDeployment : Component
{
    public readonly MultiplayerOverviewWindow overviewWindow;
    public readonly MultiplayerMinimap minimap;
    public readonly Dictionary<GiftCard.Type, List<MinimapDeployable>> deployables = [];

    /// <summary>The card that is being dragged.</summary>
    public MinimapDeployable? activeDeployable;

    /// <summary>The card under the pointer, which is being described.</summary>
    public MinimapDeployable? descriptionDeployable;
    public int lastDeployableZoneUpdateTime = -1;

    MinimapAAButton? describedAbility;
    bool isRefusalShown;

    public WorldController world => overviewWindow.world;

    /// <summary>Returns null if this kind of match does not have the card.</summary>
    public GiftCard.Card? CardOf(GiftCard.Type type) =>
        GiftCard.GetCardsForCurrentGameMode(world).GetValueOrDefault(type);

    public void Refresh()
    {
        foreach (var type in GiftCard.GetCardsForCurrentGameMode(world).Keys)
            RefreshCards(type);
        deployableZone.Columns = world.simulation.IsVersus ? 2 : 1;
        // The sabotage of a versus match needs longer descriptions than the gifts of a co-op match.
        explanation.Height = world.simulation.IsVersus ? 164 : 108;
        emptyNote.Active = deployables.Values.All(cards => cards.Count == 0);
        emptyNote.English = world.simulation.IsVersus
            ? Locale.T("What you fund on the Operation window's Multiplayer tab waits here.")
            : Locale.T("Soldiers and money that you can spare appear here.");
    }

    public int HowManyAvailable(GiftCard.Type type) =>
        CardOf(type) is { } card && card.Unlocked() ? card.HowManyAvailable() : 0;

    public void RefreshCards(GiftCard.Type type)
    {
        int wanted = HowManyAvailable(type);
        var shown = Shown(type);
        if (wanted < 0)
        {
            Log.Error("Desired count of {0} was returned for card of type {1}", wanted, type);
            return;
        }

        while (shown.Count > wanted)
        {
            var last = shown[^1];
            if (last == activeDeployable)
                CancelDeployments();
            last.Node.Inactive().Destroy();
            shown.Remove(last);
        }
        while (shown.Count < wanted)
            CreateDeployable(type);
        for (int i = 0; i < wanted; i++)
            shown[i].Describe(i);
    }

    public void CreateDeployable(GiftCard.Type type)
    {
        var deployable = Templates.Require<MinimapDeployable>(MinimapDeployable.Template, deployableZone);
        deployable.Init(type, this);
        // Keep the order of the card types, so that a returned card does not move the others.
        var types = GiftCard.GetCardsForCurrentGameMode(world).Keys;
        var before = types.TakeWhile(earlier => earlier != type).Append(type).SelectMany(Shown).LastOrDefault();
        deployable.Node.SiblingIndex = before == null ? 0 : before.Node.SiblingIndex + 1;
        Shown(type).Add(deployable);
    }

    /// <summary>Starts dragging a card. Returns false if another one is already being dragged.</summary>
    public bool ClaimActive(MinimapDeployable deployable)
    {
        if (CardOf(deployable.type) is not { } card || (activeDeployable != null && activeDeployable != deployable))
            return false;

        activeDeployable = deployable;
        BlockZoneCasts(!card.targetZone);
        if (card.targetZone)
            minimap.UpdateZonesForActiveDeployable(deployable.type, card);
        else
            receiver.Show(deployable.type);
        RefreshDescription();
        return true;
    }

    /// <summary>
    /// Returns false if the card cannot be played on the zone under the pointer. The card is then still being dragged.
    /// </summary>
    public bool Drop()
    {
        if (activeDeployable is not { } dragged || CardOf(dragged.type) is not { } card)
            return true;

        if (!card.targetZone)
            receiver.WasDropped();
        else if (minimap.OnMinimapCardDropped(dragged.type, card, this))
            minimap.OnMinimapCardEnd();
        else
            return false;

        EndDrag(dragged);
        if (card.targetZone && minimap.zoneRaycaster.IsBesideZones)
            Refuse("Invalid destination");
        return true;
    }

    /// <summary>Returns whether a card was being dragged.</summary>
    public bool CancelDeployments()
    {
        if (activeDeployable is not { } dragged)
            return false;
        EndDrag(dragged);
        minimap.OnMinimapCardEnd();
        return true;
    }

    /// <summary>
    /// Shows the description of a card when the pointer enters it, and hides it when the pointer leaves.
    /// </summary>
    public bool ClaimDescription(MinimapDeployable deployable)
    {
        if (CardOf(deployable.type) == null)
            return false;
        if (deployable.isHover)
            descriptionDeployable = deployable;
        else if (descriptionDeployable == deployable)
            descriptionDeployable = null;
        RefreshDescription();
        return true;
    }

    public void RefreshDescription()
    {
        if ((activeDeployable ?? descriptionDeployable) is { } subject)
        {
            if (CardOf(subject.type) is { } card)
                Explain(card.name, card.description);
        }
        else if (describedAbility is { } ability)
            Explain(MinimapAAButton.tooltipTitles[ability.abilityType], MinimapAAButton.HowToUse(ability.abilityType));
        else if (world.simulation.IsVersus)
            Explain("Insurgent Reserve", "Click and drag items onto the Region Map to use them.");
        else
            Explain(
                "Operational Transfer",
                "Click and drag items onto the Region Map to transfer them to the other player."
            );
    }

    /// <summary>
    /// Shows why a click or a drop had no effect. This replaces the description until the pointer is on another item.
    /// </summary>
    public void Refuse(string reason)
    {
        MultiplayerMinimap.PlayRefusal();
        description.English = reason;
        isRefusalShown = true;
    }

    /// <summary>
    /// While a card for the whole region is being dragged, zones must ignore the pointer, so that the panel over the
    /// map receives it.
    /// </summary>
    public void BlockZoneCasts(bool block)
    {
        foreach (var zone in minimap.minimapZonesByZoneIndex.Values)
            zone.polygonCollider.Enabled = !block;
        minimap.zoneRaycaster.allowZoneRaycasts = !block;
    }

    /// <summary>
    /// Updates the highlighted zones for the dragged card once a turn, because the other region changes.
    /// </summary>
    public void UpdateTargettedDeployableZones()
    {
        if (activeDeployable == null || lastDeployableZoneUpdateTime == world.simulation.gameturn)
            return;
        lastDeployableZoneUpdateTime = world.simulation.gameturn;
        if (CardOf(activeDeployable.type) is { targetZone: true } card)
            minimap.UpdateZonesForActiveDeployable(activeDeployable.type, card);
    }

    public void SendResource(GiftCard.Type type)
    {
        CardOf(type)?.Send();
        Refresh();
    }

    public void SendResource(GiftCard.Type type, int zoneIndex)
    {
        CardOf(type)?.Send(zoneIndex);
        Refresh();
    }

    /// <summary>
    /// Gives the card and its price back to the player, if a building could not be placed in the other region.
    /// </summary>
    public void ReturnBuilding(GenericBuildingToken.Type building)
    {
        if (building == GenericBuildingToken.Type.MineField)
        {
            world.simulation.versus_mine_card_max++;
            Refund(GiftCard.Type.Minefield);
        }
        else if (building == GenericBuildingToken.Type.Tunnel)
        {
            world.simulation.versus_tunnel_card_max++;
            Refund(GiftCard.Type.Tunnel);
        }
    }

    public void ReturnCave()
    {
        Refund(GiftCard.Type.BuildCave);
        world.simulation.versus_cave_card_max++;
    }

    protected override void WhenCreated()
    {
        receiver.onWasDropped += SendResource;
        minimap.onCardWasDropped += SendResource;
    }

    protected override void WhenStarted()
    {
        Refresh();
        RefreshDescription();
    }

    protected override void EachFrame()
    {
        var subject =
            Array.Find(minimap.aaButtons, button => button.isDeploying)
            ?? Array.Find(minimap.aaButtons, button => button.isOverButton);
        if (subject == describedAbility)
            return;
        describedAbility = subject;
        if (subject != null || !isRefusalShown)
            RefreshDescription();
    }

    protected override void WhenDestroyed()
    {
        receiver.onWasDropped -= SendResource;
        minimap.onCardWasDropped -= SendResource;
    }

    List<MinimapDeployable> Shown(GiftCard.Type type) =>
        deployables.TryGetValue(type, out var shown) ? shown : deployables[type] = [];

    void EndDrag(MinimapDeployable dragged)
    {
        dragged.Cancel();
        activeDeployable = null;
        receiver.Hide();
        BlockZoneCasts(false);
        RefreshDescription();
    }

    // Hides the title if the window already shows the same one above the cards.
    void Explain(string name, string about)
    {
        (title.English, description.English) = (name, about);
        isRefusalShown = false;
        title.Active = name != overviewWindow.transferHeader.English;
    }

    void Refund(GiftCard.Type type)
    {
        int price = CardOf(type)?.dollarCost ?? 0;
        world.simulation.dollar_currency += price;
        world.simulation.ledger.Record(Locale.T("Uplink"), price);
    }
}
