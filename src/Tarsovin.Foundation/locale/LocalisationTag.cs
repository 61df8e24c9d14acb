namespace com.vantorstudios.foundation;

/// <summary>The base class of the tags that tell translators where a text is shown.</summary>
public abstract class LocalisationTag;
