namespace vantor.ui;

// TODO: the arrows between minimap zones come with multiplayer.
public class MultiplayerMinimapCombatToken : Component;
