using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class Ability
{
    /// <summary>
    /// The active or the passive part of an ability: when and where it can be used, and its effect there.
    /// </summary>
    public partial class SubAbility(Ability parent, SubAbilityType type) : Serializable
    {
        public const int NoSlot = -1;

        public float authority_cost;
        public string button_state = "airstrike";
        public string token_image = "aa_uitoken_airstrike";

        /// <summary>The index of its button in the HUD. A part with a button is never used automatically.</summary>
        public int slot_index = NoSlot;
        public bool needs_intel;
        public bool allow_rebel_controlled = true;
        public readonly Ability parent = parent;
        public AbilityButton? button;
        public readonly SubAbilityType type = type;
        public int last_use = NeverUsed;
        public int last_charge_time = NeverUsed;
        public int turns_left_multiplayer;

        public Func<WorldSimulation, WorldController, bool>? global_condition;

        /// <summary>
        /// The score of a zone. The passive part is used automatically in the zone with the highest score, if that is
        /// above 0. In a match, the other player can use the active part only in zones with a score above 0.
        /// </summary>
        public Func<WorldSimulation, WorldController, ZoneController, float>? local_condition;

        /// <summary>If null, the usual action for the ability's type runs.</summary>
        public Action<WorldSimulation, WorldController, ZoneController, Vector2>? apply;

        /// <summary>Has no effect.</summary>
        public Func<WorldController, int>? recalculate_extra_delay_on_charge;

        int TurnsLeft => parent.GetTurnsLeft(type);
        bool CanDeployItself => slot_index == NoSlot && !parent.IsHelicopter && !parent.IsSentry;

        /// <summary>Whether the part is charged and can be paid for.</summary>
        public bool default_global_condition(WorldSimulation global, WorldController world) =>
            global.dollar_currency >= parent.dollar_cost
            && (authority_cost == 0 || global.authority >= authority_cost)
            && TurnsLeft < 1;

        /// <summary>Returns 1 if the part may be dropped on the zone, otherwise 0.</summary>
        public float default_local_condition(WorldSimulation global, WorldController world, ZoneController zone)
        {
            var local = zone.local;
            if ((needs_intel && !local.full_intel) || (local.zone_rebel_control && !allow_rebel_controlled))
                return 0;

            bool isRefused = parent.type switch
            {
                AbilityType.Fort => HasNoRoomForGarrison(global, zone)
                    || (parent.IsSentry && local.scenario_defense_has_sentry),
                AbilityType.RequestFort => HasNoRoomForGarrison(global, zone),
                AbilityType.DevAidBuilder => LacksFunds(global) || zone.tokens.HasToken<DevAidBuilder>(),
                _ => false,
            };
            return isRefused ? 0 : 1;
        }

        /// <summary>Tells the player why the part may not be dropped on the zone.</summary>
        public string DescribeRefusal(ZoneController zone) =>
            Locale.Text(
                LacksFunds(zone.world.simulation) ? "Insufficient Funds"
                : needs_intel && !zone.local.full_intel ? "Not enough Intel"
                : parent.type == AbilityType.DevAidBuilder ? "Your Aid Builders are already here."
                : parent.IsSentry || parent.type is not (AbilityType.Fort or AbilityType.RequestFort)
                    ? "Invalid destination"
                : zone.local.has_militairy_hq ? "There is no room for a Garrison beside the headquarters."
                : MinimapAAButton.WhyRefused(AbilityType.Fort)
            );

        public void Apply(WorldSimulation global, WorldController world, ZoneController zone, Vector2 worldPosition)
        {
            last_use = global.gameturn;
            global.dollar_currency -= parent.dollar_cost;
            global.auth_change_other -= authority_cost;
            (apply ?? ApplyUsualAction)(global, world, zone, worldPosition);
            if (type == SubAbilityType.active)
                parent.aa_pause_timer = 0;
            parent.RecalculateTurnsLeft(type);
        }

        public virtual void SimulateQ0(WorldSimulation global, WorldController world)
        {
            bool isOverdue = TurnsLeft < 0;
            if (isOverdue && parent.IsHelicopter && global.scenario_strike_had_first_heli)
                world.gameEvents.Trigger("flying_fury_ready");
            if (isOverdue && CanDeployItself && global_condition?.Invoke(global, world) == true)
                DeployItself(global, world);
            ReloadGui();
        }

        /// <summary>The remaining fraction of the cooldown. It is 0 or less when the part is ready.</summary>
        public float GetCooldown()
        {
            int span = Math.Max(Simulator.gameturn + TurnsLeft - last_use, 0);
            return span == 0 ? 0 : (float)TurnsLeft / span;
        }

        public virtual void ReloadGui() => button?.fill.fill = 1 - GetCooldown();

        /// <summary>Starts the cooldown after the other player has used this part.</summary>
        public void ApplyMultiplayerActiveAbility(WorldSimulation global)
        {
            last_use = global.gameturn;
            parent.RecalculateTurnsLeft(SubAbilityType.active);
        }

        /// <summary>
        /// Shifts this player's charges by half a cooldown, so that they alternate with those of the player who
        /// controls the ability.
        /// </summary>
        public void OffsetCooldownForCoop(WorldSimulation global)
        {
            if (parent.type == AbilityType.RebelCamp)
                return;
            int length = parent.GetSingleChargeLength();
            last_charge_time = global.gameturn - length;
            turns_left_multiplayer += length / 2;
        }

        /// <summary>
        /// Called each turn. Returns true whenever a charge for the pool that both players share is complete.
        /// </summary>
        public bool RechargeForCoop(WorldSimulation global)
        {
            if (!parent.IsUnlocked(type) || --turns_left_multiplayer > 0)
                return false;
            last_charge_time = global.gameturn;
            turns_left_multiplayer = parent.GetSingleChargeLength();
            return true;
        }

        /// <summary>
        /// The missing fraction of the next shared charge. It is never 0, because that would mean ready.
        /// </summary>
        public float GetCoopCooldown() =>
            Maths.Clamp01(MathF.Max(turns_left_multiplayer, 1) / MathF.Max(parent.GetSingleChargeLength(), 1));

        /// <summary>Does nothing, because the button in the HUD does not show the number of charges.</summary>
        public void UpdateChargeCount(int change) { }

        internal static bool HasNoRoomForGarrison(WorldSimulation global, ZoneController zone) =>
            zone.local.num_forts >= 1
            || zone.local.has_militairy_hq
            || (global.no_remote_forts && zone.core_zone_type == CoreZoneType.Remote)
            || IsGarrisonProposed(zone.world.gameDecisions, zone);

        // A site that was chosen automatically is marked until its question comes. After peace, it does not come.
        static bool IsGarrisonProposed(GameDecisions decisions, ZoneController zone) =>
            (zone.local.spawn_fort_here && !decisions.blockDecisions)
            || decisions.engaged.Exists(open => open.zone == zone && open.decision.ident == "auto_fort_placement");

        bool LacksFunds(WorldSimulation global) =>
            parent.type == AbilityType.DevAidBuilder
            && global.dollar_currency < Maths.RoundToInt(global.dev_aid_builder_impact) + 2;

        void DeployItself(WorldSimulation global, WorldController world)
        {
            if (local_condition == null)
                return;
            var scores = new Extrema<ZoneController>();
            foreach (var zone in world.zones)
                scores.Consider(local_condition(global, world, zone), zone);
            if (scores.observations == 0 || scores.maxima <= 0)
                return;

            var best = scores.maximaData[Rand.Int(0, scores.maximaData.Count)];
            Apply(global, world, best, best.position);
            Log.Verbose("Automatically deployed '{0}' in '{1}'", parent.type, best);
        }

        void ApplyUsualAction(WorldSimulation global, WorldController world, ZoneController zone, Vector2 position)
        {
            switch (parent.type)
            {
                case AbilityType.DevAidBuilder:
                    if (world.tokens.GetToken<DevAidBuilder>() is { } previous)
                        world.tokens.DestroyToken(previous);
                    world.tokens.SpawnToken(zone, position, DevAidBuilder.Template, optimalPosition: true);
                    break;
                case AbilityType.Drone when parent.IsHelicopter:
                    Vehicle? helicopter = world
                        .vehicles.Get<Drone2d>()
                        .Concat<Drone>(world.vehicles.Get<Drone3d>())
                        .FirstOrDefault();
                    (helicopter ?? world.vehicles.Spawn<Vehicle>(Drone.HelicopterTemplate))?.Dispatch(zone, world);
                    break;
                case AbilityType.Drone:
                    world.vehicles.Spawn<Vehicle>(Drone.Template)?.Dispatch(zone, world);
                    break;
                case AbilityType.Airstrike:
                    world.vehicles.Spawn<Vehicle>(FighterJet.Template)?.Dispatch(zone, world);
                    break;
                default:
                    Log.Warning("Ability '{0}' hasn't been programmed yet.", parent.type);
                    break;
            }
        }
    }
}
