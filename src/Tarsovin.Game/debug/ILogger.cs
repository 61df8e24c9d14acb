namespace vantor.game;

/// <summary>For objects that show named values in the two columns of the debug window's log page.</summary>
public interface ILogger
{
    void OnLogger(Log.IVisitor main, Log.IVisitor more);
}
