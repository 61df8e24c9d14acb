namespace vantor.engine;

/// <summary>Installs <see cref="DovrexFoundationServices"/> as soon as a scene contains this component.</summary>
public class DovrexFoundationServicesLoader : Component
{
    static DovrexFoundationServicesLoader() => FoundationServices.SetupOnce<DovrexFoundationServices>();
}
