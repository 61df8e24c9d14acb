namespace vantor.game;

/// <summary>Offers some of its values to the developers' slider page.</summary>
public interface ISliders
{
    void OnSliders(DebugSliders sliders);
}

/// <summary>Reports named values to the two columns of the developers' log page.</summary>
public interface ILogger
{
    void OnLogger(Log.IVisitor main, Log.IVisitor more);
}
