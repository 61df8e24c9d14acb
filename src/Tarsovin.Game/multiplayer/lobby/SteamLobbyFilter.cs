using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>What a quick match asks of a lobby's key.</summary>
public sealed record SteamLobbyFilter(string key, string value, LobbyComparison comparisonType);
