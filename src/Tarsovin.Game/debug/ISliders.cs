namespace vantor.game;

/// <summary>For objects that offer some of their values on the debug window's slider page.</summary>
public interface ISliders
{
    void OnSliders(DebugSliders sliders);
}
