namespace vantor.game;

/// <summary>Offers some of its values to the developers' slider page.</summary>
public interface ISliders
{
    void OnSliders(DebugSliders sliders);
}
