namespace vantor.game;

/// <summary>A failure of the transport. It is logged, never thrown.</summary>
public class VantorNetworkException(string message) : Exception(message);
