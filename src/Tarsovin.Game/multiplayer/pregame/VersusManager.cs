namespace vantor.game;

/// <summary>The ranks and tiers of versus play.</summary>
// TODO: the exchange of ranks comes with the lobby screens.
public partial class VersusManager;
