namespace com.vantorstudios.foundation;

/// <summary>The base of the markers that say what kind of widget shows a text.</summary>
public abstract class LocalisationTag;
