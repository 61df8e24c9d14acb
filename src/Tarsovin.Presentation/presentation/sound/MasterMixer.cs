namespace vantor.engine;

/// <summary>
/// The groups of the audio mixer. The player's volume sliders set the parameters that begin with "Global". Muting and
/// temporary changes use the others.
/// </summary>
static class MasterMixer
{
    public const string Path = "MasterMixer";

    public static Mixer? Provide(string path)
    {
        if (!path.Equals(Path, StringComparison.OrdinalIgnoreCase))
            return null;

        var mixer = new Mixer();
        var master = mixer.AddGroup("Dynamic Master", "MasterVol", mixer.AddGroup("Master", "GlobalMasterVol"));
        var effects = mixer.AddGroup("Global SFX", "GlobalSFXVol", master);
        mixer.AddGroup("SFX", "SFXVol", effects);
        mixer.AddGroup("UI", "UIVol", effects);
        mixer.AddGroup("BGM", "BGMVol", mixer.AddGroup("Global BGM", "GlobalBGMVol", master));
        return mixer;
    }
}
