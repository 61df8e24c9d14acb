namespace vantor.game;

/// <summary>A dilemma of the opium map. By default they come one at a time, 150 turns apart.</summary>
public sealed class OpiumDecisionAttribute(
    int maxfire = 1,
    int deadline = 20,
    string mutex = "opium",
    float mutex_speed_mod = 5
)
    : DovrexDecisionAttribute(
        maxfire,
        recent_event_and_dec_counter: 6,
        deadline: deadline,
        mutex: mutex,
        mutex_speed_mod: mutex_speed_mod
    );
