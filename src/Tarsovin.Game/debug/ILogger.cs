namespace vantor.game;

/// <summary>For objects that show named values on the debug window's pages "Variables" and "More".</summary>
public interface ILogger
{
    void OnLogger(Log.IVisitor main, Log.IVisitor more);
}
