namespace vantor.game;

/// <summary>
/// A decision of the opium map. By default, only one is open at a time, and the next one comes at least 150 turns after
/// an answer, which is five times the usual pause.
/// </summary>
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
