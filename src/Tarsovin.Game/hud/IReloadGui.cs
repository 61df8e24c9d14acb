namespace vantor.ui;

/// <summary>A part of the interface that redraws itself from the model on request.</summary>
public interface IReloadGui
{
    void ReloadGui();
}
