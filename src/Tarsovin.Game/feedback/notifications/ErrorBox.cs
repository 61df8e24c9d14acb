/*
 * Keeps a short list of timed messages and draws them in three fixed rows, filled from the end of
 * the row array. Enqueue adds a message, and RebuildRows trims the list and assigns the rows anew.
 * EachFrame counts each message down, first its waiting time and then its fade, and rebuilds once
 * one has run out. Both methods rely on the same mapping from message to row, so they must change
 * together.
 */
namespace vantor.ui;

/// <summary>Shows up to three short messages about what was not possible. Each fades out after a while.</summary>
public class ErrorBox : Component
{
    public class ErrorMessage(string message, float time)
    {
        const float FadeSeconds = 0.3f;

        public readonly string message = message;

        /// <summary>The value that <see cref="fadeTime"/> counts down from.</summary>
        public readonly float fadeStart = FadeSeconds;

        /// <summary>The seconds that are left until the message starts to fade.</summary>
        public float time = time;
        public float fadeTime = FadeSeconds;

        /// <summary>
        /// Stays at 1 while the message waits, then falls. The last step can take it below 0, which
        /// UpdateFade clamps.
        /// </summary>
        public float fade => fadeTime / fadeStart;
    }

    public readonly ErrorMessageRow[] errorMessages = [new(), new(), new()];
    public readonly Widget layoutGroup;

    /// <summary>The oldest first.</summary>
    public readonly List<ErrorMessage> errors = [];

    /// <summary>Shows the newest message at the top.</summary>
    public bool reverse;

    public ErrorBox() =>
        layoutGroup = Column(errorMessages.Select(row => row.Node))
            .Named("ErrorBox")
            .AlignCenter()
            .AlignBottom()
            .Gap(8)
            .ClickThrough()
            .With(this);

    public void Enqueue(string message, float time)
    {
        errors.Add(new ErrorMessage(message, time));
        RebuildRows();
    }

    protected override void WhenCreated()
    {
        if (!reverse)
            return;
        // The layout has already taken the rows in their first order, so reversing the array alone
        // makes the last index, the newest message, the top row. Set reverse before this runs, as
        // it is not read again.
        Array.Reverse(errorMessages);
        layoutGroup.Alignment = Anchor.Top;
    }

    protected override void EachFrame()
    {
        for (int i = errors.Count - 1; i >= 0; i--)
        {
            var error = errors[i];
            error.time -= Time.Delta;
            if (error.time > 0)
                continue;
            error.fadeTime -= Time.Delta;
            // With two messages, 3 - 2 + i puts them in rows 1 and 2. This holds because expired
            // messages are removed only after the loop and Enqueue has cut the list to three.
            errorMessages[errorMessages.Length - errors.Count + i].UpdateFade(error.fade);
        }
        if (errors.RemoveAll(error => error.fadeTime <= 0) > 0)
            RebuildRows();
    }

    void RebuildRows()
    {
        // Drops from the front, so a fourth message pushes out the oldest even if its time is not
        // up.
        if (errors.Count > errorMessages.Length)
            errors.RemoveRange(0, errors.Count - errorMessages.Length);
        int unused = errorMessages.Length - errors.Count;
        for (int row = 0; row < unused; row++)
            errorMessages[row].Hide();
        for (int i = 0; i < errors.Count; i++)
            errorMessages[unused + i].Refresh(errors[i].message, errors[i].fade, active: true);
    }
}

public class ErrorMessageRow : Component
{
    public readonly Widget canvasGroup;
    public readonly Label text;

    public ErrorMessageRow() =>
        canvasGroup = Theme
            .Strip(Theme.Icon(MaterialIconKind.AlertCircle).Color(Tone.Bad), text = Theme.Text())
            .Gap(8)
            .Inactive()
            .With(this);

    public void Refresh(string? message, float alpha, bool active)
    {
        canvasGroup.Active = active && message != null;
        if (message == null)
            return;
        text.Text = message;
        UpdateFade(alpha);
    }

    public void UpdateFade(float alpha) => canvasGroup.Opacity = Maths.Clamp01(alpha);

    public void Hide() => canvasGroup.Active = false;
}
