/*
 * Holds the stock of one attachment kind and turns touches into drags or taps. TouchBegin only
 * claims the touch; the first move creates a UITokenToken and hands the touch over to it, so a
 * touch that ends here without a drag counts as a tap. The token asks back through its events
 * which targets are acceptable and what text to show, and reports the drop to DropOn. The pause
 * retained when the drag begins is released there, so the two must stay paired.
 */
using static com.vantorstudios.foundation.TechVariables;
using static vantor.game.Token;

namespace vantor.game;

/// <summary>
/// The button for one kind of attachment, with the number in stock. Dragging it gives one to a soldier, and a tap
/// switches to the next kind.
/// </summary>
public partial class TokenAttachmentButton : EventHandler, IReloadGui, Serializable
{
    const string PauseHolderName = "tokenattachments";

    /// <summary>The icon of the status text that is shown during a drag.</summary>
    public string statusIcon = "";
    public int available;
    public string appliedSound = "";
    public readonly GameView gameView;
    public AttachmentType type = AttachmentType.Tank;
    public ButtonEvents? buttonEvents;

    public WorldController world => gameView.world;

    Picture? DragPicture =>
        type switch
        {
            AttachmentType.Tank => tankIcon,
            AttachmentType.RuralSpecialist => ruralIcon,
            AttachmentType.RemoteSpecialist => remoteIcon,
            AttachmentType.UrbanSpecialist => urbanIcon,
            _ => null,
        };

    public void IncreaseAvailable(int increase)
    {
        if (increase < 0)
        {
            Log.Warning("Cannot increase token attachments by a negative value!");
            return;
        }
        // Zero passes the check above and still triggers the tip.
        available += increase;
        world.gameEvents.Trigger("attachment_tip");
    }

    public int Available() => available;

    public virtual void ReloadGui()
    {
        // An empty button hides itself and keeps its old text, which is rewritten when it is shown
        // again.
        Node.Active = available >= 1;
        if (Node.Active)
            number.Text = Locale.Number(available);
    }

    public override Outcome TouchBegin(TouchEvent touch) => Outcome.Claim;

    public override Outcome TouchMove(TouchEvent touch) => BeginDraggingIdiom(touch);

    public override void TouchEnd(TouchEvent touch)
    {
        // A drag that was refused ends here too, but usually elsewhere on the screen.
        if (touch.IsProbablyOver(Node))
            world.tokenAttachments.CycleAttachment(type);
    }

    public Outcome BeginDraggingIdiom(TouchEvent touch)
    {
        if (world.gameView.eventPopup.RefusesDrags())
            return Outcome.Ignored;
        // The pause is retained by name. If it is already held, the drag still goes ahead, and the
        // one release in DropOn ends it.
        if (GlobalState.IsMenuShown.IsNamedRetainRetained(PauseHolderName))
            Log.Warning("Deployment tried retaining IsMenuShown pause but it is already retained!");
        else
            GlobalState.IsMenuShown.Retain(PauseHolderName);

        // SpawnToken attaches its handlers before the swap. The simulated TouchBegin already
        // highlights targets, and without an IsApplicable handler every token would count as
        // accepted.
        touch.system.SwapHandler(this, SpawnToken(touch.screen.X, touch.screen.Y), simulateTouchBegin: true);
        return Outcome.Claim;
    }

    public UITokenToken SpawnToken(float x, float y)
    {
        var token = UIToken.Spawn<UITokenToken>(world, new Vector2(x, y), DragPicture, Theme.National);
        token.SetupButtonEvents(buttonEvents);
        token.IsApplicable += IsAcceptedBy;
        token.TopbarStatus += (subject, reason) => (statusIcon, StatusText(subject, reason));
        token.Ended += (_, _) => DropOn(token.current);
        return token;
    }

    /// <summary>
    /// Stores the count alone; TokenAttachments writes the kind in front of it.
    /// </summary>
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(ref available);

    /// <summary>
    /// NoneReplacement means that the soldier already has an attachment that this one would
    /// replace, which is allowed.
    /// </summary>
    bool IsAcceptedBy(Token token) =>
        token.CanUseAttachment(type) is AttachmentFailReason.None or AttachmentFailReason.NoneReplacement;

    string StatusText(Token? subject, UIToken.FailReason reason)
    {
        if (reason is UIToken.FailReason.UI or UIToken.FailReason.Hinterlands)
            return Locale.Text("Cancel attachment");

        string? place = subject?.zone?.DisplayName;
        // The subject may be a token that refuses the drop, so the text can say why. A null
        // subject makes the whole switch value null and reaches the last arm, so the other arms
        // can use the subject.
        return subject?.CanUseAttachment(type) switch
        {
            AttachmentFailReason.None => Locale.Text("Add attachment to {0} in {1}", subject.GetName(), place),
            AttachmentFailReason.TerrainNotSuitable => Locale.Text("Terrain not suitable in {0}", place),
            AttachmentFailReason.Duplicate => Locale.Text("Target already has attachment"),
            AttachmentFailReason.NoneReplacement => Locale.Text(
                "Replace current attachment on {0} in {1}",
                subject.GetName(),
                place
            ),
            _ => Locale.Text("No Soldier unit selected."),
        };
    }

    void DropOn(Token? target)
    {
        // Released before any return, so that a refused drop ends the pause too. The target is
        // null after a cancelled touch or a drop on the interface.
        GlobalState.IsMenuShown.Release(PauseHolderName);
        if (!target.Exists() || !IsAcceptedBy(target))
        {
            SoundController.Play("audio/Solder_cant_move-v2");
            return;
        }

        if (available > 0)
        {
            available--;
            target.AddAttachment(type);
            SoundController.Play("audio/Attachment_placed_2", vol: 0.8f);
            ReloadGui();
        }
        // When the last one is used, ReloadGui has just hidden this button. With 1 in stock, the
        // count becomes 0 and the panel moves on to the next kind, or closes if there is none.
        if (available < 1)
            world.tokenAttachments.CycleAttachment(type);
    }
}
