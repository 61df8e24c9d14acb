namespace com.vantorstudios.foundation;

/// <summary>
/// The player's sound settings: whether each kind of sound is on (Vol), and linear volumes from 0 to 1 (Volume).
/// </summary>
[Serializable]
public class AudioSettings
{
    public bool MasterVol = true;
    public bool SFXVol = true;
    public bool MusicVol = true;
    public bool UIVol = true;
    public float MasterVolume = 1;
    public float SFXVolume = 1;
    public float MusicVolume = 1;
}
