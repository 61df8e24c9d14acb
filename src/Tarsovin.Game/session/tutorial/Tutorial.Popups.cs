namespace vantor.game;

public partial class Tutorial
{
    /// <summary>The size of the square around a target that has no shape.</summary>
    public const float ObjectMargin = 65;

    /// <summary>
    /// The English texts and the targets of one bubble. Targets are widgets, zones or objects on the map.
    /// </summary>
    public class IPopup(params string[] pages)
    {
        public List<string> text = [.. pages];

        /// <summary>The widget or zone that is not dimmed. If null, the whole screen is dimmed.</summary>
        public Node? cloakTarget;
        public Node? arrowTarget;

        /// <summary>Prevents clicks from passing through the hole.</summary>
        public bool blockClickEvents;

        /// <summary>Has no effect: the cloak has a hole whenever there is a target.</summary>
        public bool cloakCutout;

        /// <summary>Never called.</summary>
        public Action? cameraEvent;
        public bool autopause = true;

        /// <summary>Hides the OK button, because a condition ends this step.</summary>
        public bool ignoreClickEvents;

        /// <summary>The centre of the bubble, as fractions of the screen from the bottom left.</summary>
        public float x = 0.5f,
            y = 0.5f;

        /// <summary>Has no effect.</summary>
        public bool lockZoom = true;

        /// <summary>Despite its name, this keeps the OK button when the target can be clicked.</summary>
        public bool forceNoButton;

        /// <summary>Additional space around the hole: top, right, bottom, left.</summary>
        public float[]? cloakPadding;
        public bool hideOkButton;
    }

    /// <summary>Creates a bubble and shows it.</summary>
    public TutorialPopup Say(IPopup description)
    {
        var popup = GetPopup(description);
        popup.Show();
        return popup;
    }

    /// <summary>Creates a bubble with its arrow and sets the holes of the cloak, but does not show them yet.</summary>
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
