namespace vantor.engine;

/// <summary>Switches ambient occlusion by the player's video setting.</summary>
public class PostProcessingProfileSettings : Component
{
    public const string AmbientOcclusion = "_AmbientOcclusion";

    /// <summary>The material from which the scene's shaders read the settings of their effects.</summary>
    public required ShaderMaterial volume;

    public void ApplySettings()
    {
        if (volume.Has(AmbientOcclusion))
            volume.Set(AmbientOcclusion, App.sharedSettings.video.ambientOcculsion == 1);
        else
            Log.Debug("Unable to locate ambient occlussion on {0}", Utils.GetSceneObjectPath(Node));
    }

    protected override void WhenCreated() => ApplySettings();
}
