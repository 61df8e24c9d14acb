namespace com.vantorstudios.foundation;

/// <summary>Runs one action when it is created, and another one when it is disposed.</summary>
public class RAAI : IDisposable
{
    readonly Action destructor;

    public RAAI(Action constructor, Action destructor)
    {
        this.destructor = destructor;
        constructor();
    }

    public void Dispose() => destructor();
}
