/*
 * Keeps a list of observers and passes each event string to them through OnNotify; Notify is
 * protected, so subclasses raise the events.
 */
namespace com.vantorstudios.foundation;

public interface IObserver
{
    void OnNotify(string id);
}

/// <summary>Notifies its observers in the order in which they subscribed.</summary>
public class Subject
{
    protected readonly List<IObserver> observers = [];

    public void Subscribe(IObserver observer)
    {
        if (observers.Contains(observer))
            Log.Warning("Attempted to add duplicate observer to Subject");
        else
            observers.Add(observer);
    }

    public void Unsubscribe(IObserver observer) => observers.Remove(observer);

    protected void Notify(string ev)
    {
        // Loops over a copy, because an observer may subscribe or unsubscribe while it is
        // notified.
        foreach (var observer in observers.ToArray())
            observer.OnNotify(ev);
    }
}
