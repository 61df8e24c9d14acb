using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>A criterion by which a quick match searches for lobbies, such as the game mode in their data.</summary>
public sealed record SteamLobbyFilter(string key, string value, LobbyComparison comparisonType);
