/*
 * Manages the token's single attachment slot and the two indicators that show whether an
 * attachment fits. AddAttachment ends the old attachment's effects, fills the slot and then calls
 * OnAttachmentAdded, and subclasses override the virtual methods to give attachments a meaning.
 */
namespace vantor.game;

public partial class Token
{
    /// <summary>Why a token refuses an attachment. <c>None</c> and <c>NoneReplacement</c> both accept it.</summary>
    public enum AttachmentFailReason
    {
        None,
        Unknown,
        TerrainNotSuitable,
        Duplicate,
        NoneReplacement,
    }

    public bool HasAttachment(TechVariables.AttachmentType attachment) => this.attachment == attachment;

    public virtual void OnAttachmentAdded(TechVariables.AttachmentType attachment) { }

    /// <summary>
    /// Refuses every attachment by default, so a token type that takes any must override this.
    /// </summary>
    public virtual AttachmentFailReason CanUseAttachment(TechVariables.AttachmentType candidate) =>
        AttachmentFailReason.Unknown;

    public virtual bool RemoveAttachment(TechVariables.AttachmentType attachment)
    {
        // A mismatch changes nothing. Asking for None on an empty slot counts as a match and
        // returns true.
        if (!HasAttachment(attachment))
            return false;
        this.attachment = TechVariables.AttachmentType.None;
        return true;
    }

    public virtual void AddAttachment(TechVariables.AttachmentType attachment)
    {
        var old = this.attachment;
        if (old != TechVariables.AttachmentType.None)
        {
            // Runs while the slot still holds the old value. Adding the same attachment again also
            // resets it first.
            ResetAttachment(old);
            Log.Info("Replacing token attachment. Old: {0}, added: {1}", old, attachment);
        }
        this.attachment = attachment;
        if (world.tokenAttachments.GetInstance(attachment) is { } button)
            SoundController.Play(button.appliedSound);
        OnAttachmentAdded(attachment);
    }

    /// <summary>Ends the effects of an attachment that is about to be removed or replaced.</summary>
    public virtual bool ResetAttachment(TechVariables.AttachmentType attachment) => false;

    public void ApplicableIndicatorActive(bool active)
    {
        // The token and its handle have separate indicators, and either may be missing.
        applicableIndicator?.Active = active;
        if (tokenHandle.Exists())
            tokenHandle.ApplicableIndicatorActive(active);
    }

    public void InapplicableIndicatorActive(bool active)
    {
        inapplicableIndicator?.Active = active;
        if (tokenHandle.Exists())
            tokenHandle.InapplicableIndicatorActive(active);
    }
}
