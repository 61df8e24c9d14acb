/*
 * Gives a generic building its glyph, tooltip and model once its kind is passed to Show, and keeps
 * its fill and side colour up to date afterwards. SiteTemplates creates the building without a
 * model, so the model comes from here. LateFrame does not depend on Show: it copies the building's
 * state to the view in either case.
 */
using Kind = vantor.game.GenericBuildingToken.Type;

namespace vantor.game;

/// <summary>Shows a generic building's kind by its glyph and model, and its side by its colour.</summary>
sealed class BuildingLook(GenericBuildingToken building, TokenView view) : Component
{
    static readonly Dictionary<Kind, (MaterialIconKind glyph, string model)> Looks = new()
    {
        [Kind.MineField] = (MaterialIconKind.Mine, "minefield"),
        [Kind.Stronghold] = (MaterialIconKind.Castle, "stronghold"),
        [Kind.OpiumFarm] = (MaterialIconKind.Flask, "workshop"),
        [Kind.Tunnel] = (MaterialIconKind.Tunnel, "tunnel"),
        [Kind.Ambush] = (MaterialIconKind.TargetAccount, "outpost"),
        [Kind.LargeAmbush] = (MaterialIconKind.AlertOctagram, "outpost"),
        [Kind.ArmsFactory] = (MaterialIconKind.Ammunition, "workshop"),
        [Kind.TrainingComplex] = (MaterialIconKind.Bullseye, "insurgent_camp"),
        [Kind.FanaticalOutpost] = (MaterialIconKind.Bullhorn, "outpost"),
        [Kind.OilDerrick] = (MaterialIconKind.Barrel, "oil_derrick"),
        [Kind.RogueOutpost] = (MaterialIconKind.FlagRemove, "outpost"),
        [Kind.SmugglingPost] = (MaterialIconKind.Sack, "workshop"),
        [Kind.Blockade] = (MaterialIconKind.BoomGate, "blockade"),
        [Kind.ControlPoint] = (MaterialIconKind.FlagCheckered, "control_point"),
        [Kind.SentryTurret] = (MaterialIconKind.Cctv, "sentry_turret"),
        [Kind.Hazard] = (MaterialIconKind.Volcano, "hazard"),
    };

    public void Show(Kind kind)
    {
        // A kind without an entry in Looks leaves the glyph, the tooltip and the model as they
        // were.
        if (!Looks.TryGetValue(kind, out var look))
            return;
        building.sprite.Picture = Theme.Glyph(look.glyph);
        building.handle?.tooltip.SetText(Locale.Text(GenericBuildingToken.tooltipDictionary[kind]));
        // A view that has a model keeps it, so a later call with another kind changes only the
        // glyph and the tooltip. If the resource is missing, the building goes on without a model.
        if (view.Model != null || Resources.Load<Model>($"models/tokens/{look.model}") is not { } model)
            return;
        view.SetModel(model.Build());
        // A token hides its model when it is created, but this one had none yet.
        building.meshToken3d?.HideMeshes();
    }

    protected override void LateFrame()
    {
        view.Fill.fill = building.fill.fill;
        // The order of the cases matters: a captured oil derrick is insurgent even when its fill
        // is 1, because that case comes first. An uncaptured one of neither side turns national
        // only at 1, not at 0.99.
        view.SideColor = building.info.faction switch
        {
            GenericBuildingToken.Faction.Rebel => Theme.Insurgent,
            GenericBuildingToken.Faction.Soldier => Theme.National,
            _ when building.IsCaptured => Theme.Insurgent,
            _ when building.info.buildingType == Kind.OilDerrick && building.fill.fill >= 1 => Theme.National,
            _ => view.Style.SideColor,
        };
    }
}
