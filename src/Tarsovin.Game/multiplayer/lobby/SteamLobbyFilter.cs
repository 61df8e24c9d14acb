using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>A condition for the data of lobbies in a quick match.</summary>
public sealed record SteamLobbyFilter(string key, string value, LobbyComparison comparisonType);
