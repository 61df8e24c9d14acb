namespace Tarsovin.Engine.Sdl;

/// <summary>
/// There is no display, or it cannot draw the game. The message is a single line to show to the player.
/// </summary>
public sealed class DisplayException(string message) : Exception(message);
