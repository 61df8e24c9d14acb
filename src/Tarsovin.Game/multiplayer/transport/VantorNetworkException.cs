namespace vantor.game;

/// <summary>A network error. It is only logged, and never thrown.</summary>
public class VantorNetworkException(string message) : Exception(message);
