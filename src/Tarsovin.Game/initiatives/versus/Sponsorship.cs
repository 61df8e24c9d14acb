using static com.vantorstudios.foundation.TechVariables.CustomCommandType;
using Command = com.vantorstudios.foundation.TechVariables.CustomCommandType;
using Target = vantor.game.MultiplayerInteractor;

namespace vantor.game;

/// <summary>
/// What a versus initiative sends to the insurgents in the other region. That region only accepts the values in this
/// table.
/// </summary>
/// <param name="Receiver">The method that receives the values there.</param>
/// <param name="CampCharge">
/// Raises the rate at which the buyer gains camps to place there. See <see cref="RebelCampAbilityCharger"/>.
/// </param>
public sealed record Sponsorship(string Receiver, float[] Values, float CampCharge = 0)
{
    public static readonly Dictionary<Command, Sponsorship> ByCommand = new()
    {
        [versus_defense] = new(nameof(Target.VersusReceiveDefense), [1.1f]),
        [versus_weapon_1] = new(nameof(Target.VersusReceiveWeaponTraining), [0.8f]),
        [versus_weapon_2] = new(nameof(Target.VersusReceiveWeaponTraining), [0.6f]),
        [versus_propaganda_1] = new(nameof(Target.VersusReceivePropaganda), [1.2f]),
        [versus_propaganda_2] = new(nameof(Target.VersusReceivePropaganda), [1.4f]),
        [versus_recruitdrive] = new(nameof(Target.VersusReceiveGraveyardSpeed), [1.4f]),
        [versus_morale] = new(nameof(Target.VersusReceiveCampCapability), [0.001f, 1.5f]),
        [versus_camp] = new(nameof(Target.VersusReceiveCampReach), []),
        [versus_strong_camps] = new(nameof(Target.VersusReceiveStrongCamp), [0.4f]),
        [versus_insurgentfunding_1] = new(nameof(Target.VersusReceiveInsurgentFunding), [2, 0], CampCharge: 0.005f),
        [versus_insurgentfunding_2] = new(nameof(Target.VersusReceiveInsurgentFunding), [3, 0], CampCharge: 0.005f),
        [versus_insurgentfunding_3] = new(nameof(Target.VersusReceiveInsurgentFunding), [4, 0.1f], CampCharge: 0.01f),
        [versus_insurgentfunding_4] = new(nameof(Target.VersusReceiveInsurgentFunding), [5, 0.2f], CampCharge: 0.01f),
        [versus_insurgentfunding_5] = new(nameof(Target.VersusReceiveInsurgentFunding), [6, 0.3f], CampCharge: 0.01f),
    };

    public static bool Has(string receiver, float[] values) =>
        ByCommand.Values.Any(it => it.Receiver == receiver && it.Values.SequenceEqual(values));
}
