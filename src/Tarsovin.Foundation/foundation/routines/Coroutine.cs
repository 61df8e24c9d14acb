using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// A routine that can be started and stopped repeatedly. Its first step runs in the frame after the start.
/// </summary>
public class Coroutine
{
    readonly RoutineGetter routine;
    bool isRunning;
    bool doStop;

    /// <summary>Creates the enumerator for one run.</summary>
    public delegate IEnumerator RoutineGetter();

    public Coroutine(RoutineGetter routine, bool autostart = false)
    {
        this.routine = routine;
        if (autostart)
            Start();
    }

    public bool IsRunning() => isRunning && !doStop;

    /// <summary>Does nothing if the routine is still running, even if it was told to stop.</summary>
    public void Start()
    {
        if (isRunning)
            return;
        doStop = false;
        Coroutines.Start(Run());
    }

    /// <summary>Ends the routine when it would run its next step.</summary>
    public void Stop()
    {
        if (isRunning)
            doStop = true;
    }

    IEnumerator Run()
    {
        isRunning = true;
        var inner = routine();
        yield return null;

        if (!Coroutines.keepRunning)
        {
            Log.Info("Explicitly aborting coroutine. Markpoint #1");
            yield break;
        }

        while (!doStop && Advance(inner) && !doStop)
        {
            yield return inner.Current;
            if (!Coroutines.keepRunning)
            {
                Log.Info("Explicitly aborting coroutine. Markpoint #2");
                break;
            }
        }
        doStop = isRunning = false;
    }

    // After an exception, the routine has ended, and can be started again.
    bool Advance(IEnumerator inner)
    {
        try
        {
            return inner.MoveNext();
        }
        catch
        {
            doStop = isRunning = false;
            throw;
        }
    }
}
