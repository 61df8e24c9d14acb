namespace vantor.engine;

/// <summary>Installs the game's services when the first scene that holds one is built.</summary>
public class DovrexFoundationServicesLoader : Component
{
    static DovrexFoundationServicesLoader() => FoundationServices.SetupOnce<DovrexFoundationServices>();
}
