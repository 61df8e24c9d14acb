/*
 * Runs messages that rise from a map position and fade, each held as a Bundle in a linked list.
 * Add creates the widget from the template, fills it and queues its bundle. LateFrame then derives
 * progress from the time since the start, sets opacity and position, starts any follower and
 * destroys what has finished. Subclasses supply only SetPosition: one moves the widget in map
 * coordinates, the other projects the map point to the screen.
 */
namespace vantor.game;

/// <summary>
/// The short messages that rise from a place on the map and fade out. They stop while the game is paused.
/// </summary>
public abstract class Notifications : Component
{
    /// <summary>Labels are shown when the camera is closer than this.</summary>
    public const float threshold = 0.165f;
    /// <summary>
    /// How far a message has risen when its animation time is over. The 2D version adds it to the
    /// map position, and the 3D version uses it as pixels times the interface scale.
    /// </summary>
    public const float Rise = 30;
    const int UsualMaximum = 50;

    public static readonly Color GreenPastel = new(0.6156863f, 0.8862745f, 0.627451f);
    public static readonly Color RedPastel = new(0.9411765f, 0.52156866f, 0.49411765f);
    public static readonly Color Gray = new(0.5764706f, 0.5764706f, 0.5764706f);
    public static readonly Color Red = new(0.9411765f, 0, 0);
    public static readonly Color GrayText = new(0.215f, 0.215f, 0.215f);

    public class Bundle(WorldMapNotification gameObject, ZoneController zone, float animationTime)
    {
        public readonly WorldMapNotification gameObject = gameObject;
        public readonly ZoneController zone = zone;
        public readonly Widget trans = gameObject.rect;
        public readonly Widget group = gameObject.rect;
        public readonly Vector3 spawnPosition = gameObject.rect.Position;
        public readonly Vector2 size = gameObject.rect.Size;
        public readonly float animationTime = animationTime;
        public float spawntime = Simulator.realtimeSinceStartup;

        /// <summary>A message that starts once this one has risen by its own height.</summary>
        public Bundle? next;
    }

    public required GameCamera camera;
    public Func<WorldMapNotification> template = () => new();
    public bool alwaysDisplayLabels;
    public readonly LinkedList<Bundle> notifications = [];

    bool shownThresholdWarning;

    /// <summary>
    /// Throws until it is set. Notifications3d sets it in its constructor, while for
    /// Notifications2d it must be assigned before the first Add.
    /// </summary>
    public Node root
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public WorldMapNotification Add(
        ZoneController zone,
        string label,
        string icon,
        Color color,
        Color textColor,
        float animationTime
    ) => Add(zone, zone.position, label, icon, color, textColor, animationTime);

    public WorldMapNotification Add(
        ZoneController zone,
        Vector2 position,
        string label,
        string icon,
        Color color,
        Color textColor,
        float animationTime
    )
    {
        // Only warns, once per instance, when more than 50 are already active. The message is
        // still added.
        if (notifications.Count > UsualMaximum && !shownThresholdWarning)
        {
            Log.Warning("There are {0} notications active - which seems a bit high.", notifications.Count);
            shownThresholdWarning = true;
        }

        var shown = template();
        root.Add(shown.Node);
        shown.rect.Position = position.ToVector3(0);
        shown.Init(zone.world.launchdata, label, icon, color, textColor);
        shown.label.Active = alwaysDisplayLabels;
        shown.ShowLabel(alwaysDisplayLabels || camera.GetZoom() < threshold);

        // The bundle copies the widget's position and size when it is constructed, so the widget
        // must be placed and filled before this.
        var bundle = new Bundle(shown, zone, animationTime);
        bundle.group.Opacity = 0;
        StartAnimating(bundle);
        return shown;
    }

    public void StartAnimating(Bundle bundle) => notifications.AddLast(bundle);

    public virtual void OnCameraChange(GameCamera changed)
    {
        if (alwaysDisplayLabels)
            return;
        foreach (var bundle in notifications)
            bundle.gameObject.ShowLabel(changed.GetZoom() < threshold);
    }

    public abstract void SetPosition(Bundle bundle, float rise, GameCamera camera);

    protected override void WhenCreated() => camera.AddChangeListener(OnCameraChange);

    /// <summary>
    /// Unregisters from whatever camera is set now, so the camera must not be swapped after
    /// WhenCreated, or the old one keeps the listener.
    /// </summary>
    protected override void WhenDestroyed() => camera.RemoveChangeListener(OnCameraChange);

    protected override void LateFrame()
    {
        float now = Simulator.realtimeSinceStartup;
        // Stops at the first bundle that has not started before this frame. That relies on the
        // list being in order of start time, which holds as long as bundles are appended when they
        // start.
        for (var link = notifications.First; link != null && link.Value.spawntime < now; )
        {
            var (done, bundle) = (link, link.Value);
            float progress = (now - bundle.spawntime) / bundle.animationTime;
            bundle.group.Opacity = Utils.Wave(0.2f, 0.4f, 1, progress);
            SetPosition(bundle, Rise * progress, camera);
            // A message 15 high lets its follower start at progress 15 / 30 = 0.5. The follower
            // gets the current time, so this loop doesn't animate it until a later frame, and
            // clearing next keeps it from being started twice.
            if (progress >= bundle.size.Y / Rise && bundle.next is { } follower)
            {
                follower.spawntime = now;
                bundle.next = null;
                StartAnimating(follower);
            }

            // Must come before the removal, because a node taken out of a LinkedList no longer has
            // a Next.
            link = link.Next;
            if (progress <= 1)
                continue;
            notifications.Remove(done);
            bundle.trans.Destroy();
        }
    }
}

public class Notifications2d : Notifications
{
    public override void SetPosition(Bundle bundle, float rise, GameCamera camera) =>
        bundle.trans.Position = bundle.spawnPosition + new Vector3(0, rise, 0);
}

public class Notifications3d : Notifications
{
    public Notifications3d() => root = MapMessages.Layer(this);

    public override void SetPosition(Bundle bundle, float rise, GameCamera camera) =>
        MapMessages.Pin(bundle.trans, bundle.spawnPosition, rise, camera);
}
