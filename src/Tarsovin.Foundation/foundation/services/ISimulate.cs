namespace com.vantorstudios.foundation;

/// <summary>A component without behaviour.</summary>
public class ISimulate : Component;
