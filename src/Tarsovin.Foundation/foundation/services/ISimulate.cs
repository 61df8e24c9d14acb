namespace com.vantorstudios.foundation;

/// <summary>A component with nothing to do at its start or in a frame.</summary>
public class ISimulate : Component;
