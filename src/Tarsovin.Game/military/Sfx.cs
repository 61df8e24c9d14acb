namespace vantor.game;

/// <summary>The sounds of units and structures, which all play in the effects group.</summary>
static class Sfx
{
    public static void Play(string path, float volume = 1) =>
        SoundController.Play(path, SoundController.Group.sfx, volume);
}
