/*
 * Saves and loads the launch record with the same code: the context stores each value when saving
 * and replaces it when loading. The order of the calls is therefore the save format, and version
 * checks and optional chapters keep older saves readable. Map, partner and gauntlet are stored as
 * ids and looked up again when loading. An unknown map stops the load with an exception, while a
 * gauntlet that is not found is only logged.
 */
using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

public partial class LaunchData
{
    const string NoPartner = "no-partner";
    const string GameChapter = "Game";

    /// <summary>Returns the id of the saved game. It is empty in saves from before games had ids.</summary>
    public static Guid ReadGame(LoadContext context) =>
        context.OptionalChapter(GameChapter) ? context.ReadGuid() : default;

    /// <summary>Returns null if the saved game is not a challenge.</summary>
    public static Challenge? ReadChallenge(LoadContext context) => SerializeChallenge(context, null);

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // A saved game has been through the menu already, so the flag is set here and not stored.
        if (phase == Phase.Loading)
            isConfigured = true;
        context.Chapter("LaunchData");
        if (tutorialMode != Tutorial.Mode.None)
            Log.Error("Serializing a game with tutorial mode enabled. This does not work well, and must not be done.");

        context.Serialize(ref difficulty);
        context.Serialize(ref operationName);
        context.Serialize(cheats);
        // An older save has no such value. Reading one anyway would take the bytes of the next
        // field, so the set stays as it was, which is empty in a new record.
        if (version >= V2)
            context.Serialize(staff);
        if (version >= V13)
            Perk.Serialize(context, version, phase, perks);
        SerializeMap(context);
        SerializePartner(context, phase);
        if (version >= V18)
            context.Serialize(ref isSpeedrun);
        challenge = SerializeChallenge(context, challenge);
        if (version >= V13)
        {
            context.Chapter("LaunchDataGauntlet");
            context.IfTrueDuringSave(gauntlet != null, () => SerializeGauntlet(context, phase));
        }
        if (context.OptionalChapter(GameChapter))
            context.Serialize(ref game);
    }

    static Challenge? SerializeChallenge(Context context, Challenge? challenge)
    {
        // When loading, the callback creates a blank challenge for the context to fill. Callers
        // must use the return value, because assigning the parameter does not change their own
        // variable.
        if (context.OptionalChapter("Challenge"))
            context.IfTrueDuringSave(
                challenge != null,
                () => context.Serialize(challenge ??= new Challenge(0, 0, isCompleted: false))
            );
        return challenge;
    }

    void SerializeMap(Context context)
    {
        string ident = meta.ident;
        context.Serialize(ref ident);
        // Searches Everything and not All, so that a game on Eruption can be loaded too. The
        // lookup also runs when saving.
        if (Launcher.Everything.FirstOrDefault(map => map.ident == ident) is not { } found)
        {
            Log.Error("Could not load LaunchData for ident '{0}'.", ident);
            throw new InvalidDataException($"The saved game uses an unknown map: '{ident}'.");
        }
        meta = found;
    }

    void SerializePartner(Context context, Phase phase)
    {
        // A missing partner is stored as the text in NoPartner, which becomes null again when
        // loading.
        string ident = partner?.ident ?? NoPartner;
        context.Serialize(ref ident);
        if (ident == NoPartner)
            Log.Warning(
                phase == Phase.Saving
                    ? "Saving a game without partner. This is highly unusual..."
                    : "Loading a game without partner. This is highly unusual..."
            );
        if (phase == Phase.Loading)
            partner = ident == NoPartner ? null : Partner.GetByIdent(ident);
    }

    void SerializeGauntlet(Context context, Phase phase)
    {
        var gauntletGuid = gauntlet?.guid ?? Guid.Empty;
        var campaignGuid = campaign?.guid ?? Guid.Empty;
        bool hasCampaign = isCampaign;
        context.Serialize(ref gauntletGuid);
        context.Serialize(ref hasCampaign);
        // Leaves before the campaign id in both phases, so that loading does not expect an id that
        // saving never wrote.
        if (!hasCampaign)
        {
            Log.Error("There was no campaign when the LaunchData Gauntlet got saved.");
            return;
        }
        context.Serialize(ref campaignGuid);
        if (phase == Phase.Loading)
            FindGauntlet(campaignGuid, gauntletGuid);
    }

    void FindGauntlet(Guid campaignGuid, Guid gauntletGuid)
    {
        if (campaign == null)
        {
            campaign = Campaign.LoadFromSave(Constants.CampaignFilename);
            Log.Warning(
                "Campaign was null. Tried to load one in the background, which {0}",
                isCampaign ? "succeeded" : "failed"
            );
        }
        if (campaign == null)
        {
            Log.Error("Couldn't load gauntlet - there's no campaign active.");
            return;
        }
        // A different id is only logged. The gauntlet is still looked up in the active campaign,
        // and becomes null if it is not there.
        if (campaign.guid != campaignGuid)
            Log.Error(
                "Active campaign guid '{0}' doesn't matched saved campaign guid '{1}'. Proceeding anyway.",
                campaign.guid,
                campaignGuid
            );
        gauntlet = campaign.FindGauntlet(gauntletGuid);
        if (gauntlet == null)
            Log.Warning("Could not load gauntlet. It is not found.");
    }
}
