namespace vantor.game;

/// <summary>Reports named values to the two columns of the developers' log page.</summary>
public interface ILogger
{
    void OnLogger(Log.IVisitor main, Log.IVisitor more);
}
