/*
 * Owns one button per attachment kind and keeps a single one visible, the one at index.
 * LoadAttachments must run first, because current indexes the button list and reading a save looks
 * the buttons up by kind. Perks granted earlier wait in perkAttachments and become stock there.
 * Afterwards the cycling methods move index between kinds in stock, and ShowPanel closes the whole
 * panel when the current kind has none. Each change of index hides the old button before the new
 * one is reloaded.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>The tanks and specialists that can be attached to soldiers. The panel shows one kind at a time.</summary>
public class TokenAttachments : Component, Serializable, ISimulateQ2, ISimulationSetup
{
    const string SpecialistSound = "audio/Soldier_deploy_Drop-v5";

    static readonly (AttachmentType type, string sound, string icon)[] Kinds =
    [
        (AttachmentType.Tank, "audio/CAR_Start_Engine_By_Tailpipe_mono", "tank"),
        (AttachmentType.RuralSpecialist, SpecialistSound, "rural"),
        (AttachmentType.RemoteSpecialist, SpecialistSound, "remote"),
        (AttachmentType.UrbanSpecialist, SpecialistSound, "urban"),
    ];

    public readonly List<TokenAttachmentButton> all = [];

    /// <summary>Attachments that perks have granted before the buttons existed.</summary>
    public readonly List<AttachmentType> perkAttachments = [];
    public int index;

    public TokenAttachments() =>
        Theme
            .Panel()
            .Named("TokenAttachments")
            .Pad(4, 12)
            .MinWidth(TrainingChip.ChipWidth + 8)
            .AlignCenter()
            .With(this);

    public TokenAttachmentButton current => all[index];

    /// <summary>
    /// Returns null before LoadAttachments has run, or for a kind that is not in Kinds.
    /// </summary>
    public TokenAttachmentButton? GetInstance(AttachmentType type) => all.Find(button => button.type == type);

    public void AddPerkAttachment(AttachmentType attachment, bool whileInGame)
    {
        if (whileInGame)
            GetInstance(attachment)?.IncreaseAvailable(1);
        else
            perkAttachments.Add(attachment);
    }

    /// <summary>Shows a button in the panel after its count has gone up.</summary>
    public void ReloadGUI(TokenAttachmentButton button)
    {
        if (all.Count(other => other.available > 0) > 1)
            button.world.gameEvents.Trigger("stacked_attachment");
        // If the visible kind still has stock, the panel switches to the given button. If it is
        // used up, the search goes on from it in list order.
        if (button != current && current.available > 0)
            CycleToAttachment(button.type);
        else if (button != current)
            CycleAttachment();
        current.ReloadGui();
        ShowPanel();
    }

    /// <summary>
    /// Does nothing if the panel already shows another kind, so a late call from a button cannot
    /// skip a kind.
    /// </summary>
    public void CycleAttachment(AttachmentType from)
    {
        if (current.type == from)
            CycleAttachment();
    }

    /// <summary>Shows the next kind that is in stock.</summary>
    public void CycleAttachment()
    {
        // Checks every other button once, wrapping round: with four buttons and index 3, it tries
        // 0, 1 and 2. The current one is not tried, so if nothing else is in stock it stays
        // selected.
        for (int step = 1; step < all.Count; step++)
        {
            int next = (index + step) % all.Count;
            if (all[next].available <= 0)
                continue;
            current.Node.Active = false;
            index = next;
            current.ReloadGui();
            return;
        }
        ShowPanel();
    }

    public void CycleToAttachment(AttachmentType type)
    {
        if (current.type == type)
            return;
        // If the wanted kind has no button, index stays as it is and ReloadGui below shows the
        // current button again.
        current.Node.Active = false;
        if (GetInstance(type) is { } wanted)
            index = all.IndexOf(wanted);
        current.ReloadGui();
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            LoadAttachments(world.gameView);
    }

    public void LoadAttachments(GameView gameView)
    {
        foreach (var (type, sound, icon) in Kinds)
        {
            var button = new TokenAttachmentButton(gameView)
            {
                type = type,
                appliedSound = sound,
                statusIcon = icon,
            };
            button.stateSprite.SwitchState(icon);
            // All buttons start hidden, so that only the one at index is turned on later.
            Node.Add(button.Node.Inactive());
            all.Add(button);
        }

        foreach (var type in perkAttachments)
        {
            GetInstance(type)?.IncreaseAvailable(1);
            Log.Info("Adding attachment {0} from perk", type);
        }
        // The perks are now part of the counts; keeping them here would grant them again on
        // another load.
        perkAttachments.Clear();

        if (all.FindIndex(button => button.available > 0) is >= 0 and var first)
        {
            index = first;
            current.ReloadGui();
        }
    }

    public void SimulateQ2(WorldSimulation global, WorldController world)
    {
        if (current.available < 1)
            CycleAttachment();
        if (current.available >= 1)
            current.ReloadGui();
        // Needed even after a successful cycle, because CycleAttachment returns then without
        // opening the panel.
        ShowPanel();
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (version < SerializationVersion.V3)
            return;
        if (version >= SerializationVersion.V22)
            context.Chapter("TokenAttachments");

        int count = context.SerializeCount(all.Count);
        for (int i = 0; i < count; i++)
        {
            // Each entry is the kind as a number followed by its count. Entries are matched by
            // kind, so the order of Kinds may change, but the numeric values of AttachmentType
            // must not.
            if (phase == Phase.Saving)
                context.Write((int)all[i].type).Write(all[i]);
            else
                ReadCount(context);
        }
    }

    protected override void WhenCreated() => Node.Active = false;

    void ShowPanel() => Node.Active = current.available >= 1;

    void ReadCount(Context context)
    {
        var type = (AttachmentType)context.ReadInt();
        if (GetInstance(type) is { } button)
        {
            context.Serialize(button);
            return;
        }
        Log.Error("Could not find TokenAttachmentButton for type '{0}'", type);
        // Reads the unknown kind's count and drops it, so that the next entry starts at the right
        // place.
        context.ReadInt();
    }
}
