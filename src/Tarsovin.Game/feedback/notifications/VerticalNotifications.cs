/*
 * Creates signed numbers at zones and moves them until their rise ends. The Add overloads narrow
 * down step by step, from a value to a label and colours and from a zone to a position, and the
 * last one creates and queues the widget. LateFrame advances each number's interpolator and passes
 * the rise to SetPosition, which the subclasses implement for a flat map or for a projected one. A
 * finished number leaves the list and destroys itself after fading.
 */
namespace vantor.game;

/// <summary>The numbers that rise from zones. They move at the game's speed.</summary>
public abstract class VerticalNotifications : Component
{
    public readonly record struct Style(
        string icon,
        Color foreground,
        Color backgroundPositive,
        Color backgrounNegative
    )
    {
        public static readonly Style Peace = new(
            "notification icons/icon_peace",
            CustomColors.PeaceIcon,
            CustomColors.PositivePeace,
            CustomColors.NegativePopup
        );

        public static readonly Style Authority = new(
            "notification icons/icon_authority_white",
            CustomColors.AuthorityIcon,
            CustomColors.PositiveAuthority,
            CustomColors.NegativePopup
        );
    }

    public required GameCamera camera;
    public Func<VerticalNotification> template = () => new();
    public readonly LinkedList<VerticalNotification> notifications = [];

    public Node root
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>
    /// The cast cuts off the fraction, so 2.9 shows as +2 and -1.7 as -1. Anything between -1 and 1
    /// becomes 0 and shows nothing.
    /// </summary>
    public VerticalNotification? Add(ZoneController? zone, float value, Style style) => Add(zone, (int)value, style);

    /// <summary>Returns null, and shows nothing, if the value is 0.</summary>
    public VerticalNotification? Add(ZoneController? zone, int value, Style style)
    {
        if (value == 0)
            return null;
        var background = value < 0 ? style.backgrounNegative : style.backgroundPositive;
        return Add(zone, Locale.Number(value, alwaysShowSign: true), style.icon, style.foreground, background);
    }

    public VerticalNotification Add(ZoneController? zone, string label, string icon, Color foreground, Color background)
    {
        if (zone == null)
            Log.Warning(
                "Can't add vertical notification '{0}' with icon '{1}' to a 'null' zone. Showing at at (0, 0) instead.",
                label,
                icon
            );
        return Add(zone?.position ?? Vector2.Zero, label, icon, foreground, background);
    }

    public VerticalNotification Add(Vector2 position, string label, string icon, Color foreground, Color background)
    {
        var number = template();
        root.Add(number.Node);
        number.Init(label, icon, foreground, background, position.ToVector3(0));
        // Needs the spawnPosition that Init has just stored. Without this call the number would
        // stay at its initial position until the next LateFrame.
        SetPosition(number, 0, camera);
        notifications.AddLast(number);
        return number;
    }

    public abstract void SetPosition(VerticalNotification number, float rise, GameCamera camera);

    protected override void LateFrame()
    {
        for (var link = notifications.First; link != null; )
        {
            var (entry, number) = (link, link.Value);
            // Taken before the entry can be removed, since a removed node loses its Next.
            link = link.Next;
            // True while the number is still rising. Afterwards both layers fade at its last
            // position, and the number's own handler destroys it, so dropping the entry here is
            // enough.
            if (number.interpolator.Interpolate(Simulator.deltaTime))
            {
                SetPosition(number, number.interpolator.current, camera);
                continue;
            }
            number.contentFader.FadeOut();
            number.backgroundFader.FadeOut();
            notifications.Remove(entry);
        }
    }
}

public class VerticalNotifications2d : VerticalNotifications
{
    public override void SetPosition(VerticalNotification number, float rise, GameCamera camera)
    {
        float y = number.spawnPosition.Y + rise;
        // Placed without the limit first, because the screen rectangle read below must belong to
        // this position.
        number.rect.Position = number.spawnPosition.WithY(y);

        // Keep a number at the screen's upper edge below the top bar, unless its zone is far above the screen.
        var area = number.rect.ScreenRect;
        float hidden = area.YMax - (Display.Height - GameView2d.BelowTopRow * Interface.Scale);
        // The orthographic size is half the visible height. With a size of 5.4 on a screen 1080
        // pixels high, a pixel is 10.8 / 1080 = 0.01 map units, so a number with 20 hidden pixels
        // is lowered by 0.2.
        float mapUnitsPerPixel = 2 * camera.cam.OrthographicSize / Display.Height;
        // A number 30 pixels high is pulled down while fewer than 60 of its pixels lie beyond the
        // limit. Further out it is left where it is.
        if (hidden > 0 && hidden < 2 * area.Height)
            number.rect.Position = number.spawnPosition.WithY(y - hidden * mapUnitsPerPixel);
    }
}

public class VerticalNotifications3d : VerticalNotifications
{
    public VerticalNotifications3d() => root = MapMessages.Layer(this);

    /// <summary>
    /// Projects the starting point anew on each call, so the number follows its zone when the
    /// camera moves. The top bar is not taken into account here.
    /// </summary>
    public override void SetPosition(VerticalNotification number, float rise, GameCamera camera) =>
        MapMessages.Pin(number.rect, number.spawnPosition, rise, camera);
}
