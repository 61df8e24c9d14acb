namespace vantor.ui;

/// <summary>For parts of the interface that can be refreshed with the current values.</summary>
public interface IReloadGui
{
    void ReloadGui();
}
