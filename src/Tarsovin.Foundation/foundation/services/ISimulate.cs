namespace com.vantorstudios.foundation;

/// <summary>An empty component, not an interface. The game's rules implement Simulator.ISimulate instead.</summary>
public class ISimulate : Component;
