namespace vantor.game;

public partial class Tutorial
{
    /// <summary>The side of the square that an arrow points at when its target has no shape of its own.</summary>
    public const float ObjectMargin = 65;

    /// <summary>What one bubble says and points at. Targets are widgets, zones or objects on the map.</summary>
    public class IPopup(params string[] pages)
    {
        public List<string> text = [.. pages];

        /// <summary>What the cloak leaves uncovered; with nothing, the whole screen is dimmed.</summary>
        public Node? cloakTarget;
        public Node? arrowTarget;

        /// <summary>Clicks do not pass through the hole.</summary>
        public bool blockClickEvents;
        public bool cloakCutout;
        public Action? cameraEvent;
        public bool autopause = true;

        /// <summary>No OK button: the lesson moves on by a condition of its own.</summary>
        public bool ignoreClickEvents;

        /// <summary>The bubble's place, as fractions of the screen.</summary>
        public float x = 0.5f,
            y = 0.5f;
        public bool lockZoom = true;

        /// <summary>Keeps the OK button although the target is something to click.</summary>
        public bool forceNoButton;

        /// <summary>Room round the hole: top, right, bottom, left.</summary>
        public float[]? cloakPadding;
        public bool hideOkButton;
    }

    /// <summary>Makes a bubble and shows it.</summary>
    public TutorialPopup Say(IPopup description)
    {
        var popup = GetPopup(description);
        popup.Show();
        return popup;
    }

    /// <summary>A bubble that is ready to be shown, with the cloak and the arrow in place.</summary>
    public TutorialPopup GetPopup(IPopup description)
    {
        bool waitsForTarget = !description.forceNoButton && IsClickable(description.cloakTarget);
        bool hasButton = !description.hideOkButton && !description.ignoreClickEvents && !waitsForTarget;
        var popup = Node.Add(
            new TutorialPopup(this, hasButton)
            {
                autopause = description.autopause,
                lockZoom = description.lockZoom,
                isTask = description.ignoreClickEvents,
            }
        );
        popup.SetText(description.text);
        popup.Position(description.x, description.y);

        if (description.cloakTarget?.Get<ZoneController>() is { } zone)
            popup.Encase(zone, description.blockClickEvents, description.cloakPadding);
        else if (description.cloakTarget is Widget widget)
            popup.Encase(widget, description.blockClickEvents, description.cloakPadding);
        else
            popup.Fill();

        if (description.arrowTarget is { } target)
            AimArrow(popup.arrow, target);
        return popup;
    }

    static bool IsClickable(Node? target) =>
        target?.Get<Button>() != null || target?.Get<VantorPolygonButton>() != null;

    static void AimArrow(AutoArrow arrow, Node target)
    {
        if (target is Widget widget)
            arrow.PointAt(widget);
        else if (target.Get<ZoneController>() is { } zone)
            arrow.PointAt(zone);
        else
        {
            Log.Info("The arrow's target is neither a widget nor a zone, so its position is used.");
            arrow.PointAt(target, ObjectMargin);
        }
    }
}
