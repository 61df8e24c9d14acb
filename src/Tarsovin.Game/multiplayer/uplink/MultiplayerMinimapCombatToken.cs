namespace vantor.ui;

/// <summary>An attack between two zones of the other player's region.</summary>
// TODO: the arrows between minimap zones come with multiplayer.
public class MultiplayerMinimapCombatToken : Component;
