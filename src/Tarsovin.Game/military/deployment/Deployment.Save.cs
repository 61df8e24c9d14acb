/*
 * Writes the training queue to a save and rebuilds it by passing each stored trainee to
 * BeginTraining, which makes its chip and finds its place. Save and Load must handle the same
 * fields in the same order, because values are written without names.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.ui;

public abstract partial class Deployment
{
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("Deployment");
        int count = context.SerializeCount(trainees.Count);
        for (int i = 0; i < count; i++)
        {
            if (phase == Phase.Saving)
                Save(context, trainees[i]);
            else
                Load(context, version);
        }
        // BeginTraining refreshed the panel before Load restored the waiting flag and timer, so it
        // is refreshed again.
        if (phase == Phase.Loading)
            ShowTrainees();
    }

    static void Save(Context context, Trainee trainee)
    {
        context.Write(trainee.duration);
        context.Write(trainee.progress);
        context.Write(trainee.hasWaitedForSomeTime);
        context.Write(trainee.deployTimer);
        context.Write((int)trainee.party);
        context.Write(trainee.attachments.Length);
        foreach (var attachment in trainee.attachments)
            context.Write((int)attachment);
    }

    void Load(Context context, SerializationVersion version)
    {
        int duration = context.ReadInt();
        float progress = context.ReadFloat();
        bool hasWaited = context.ReadBool();
        var deployTimer = Trainee.NewDeployTimer();
        context.Read(deployTimer);
        var party = (Partisan)context.ReadInt();
        // Before V3, no attachment count is read and the array stays empty.
        var attachments = new AttachmentType[
            version >= SerializationVersion.V3 ? context.SerializeCount(0, sizeof(int)) : 0
        ];
        for (int i = 0; i < attachments.Length; i++)
            attachments[i] = (AttachmentType)context.ReadInt();

        // Runs after all reads, so a party refused with null is skipped without shifting the next
        // trainee's data.
        if (BeginTraining(party, duration, progress, attachments, withdrawTimer: -1, 0) is { } trainee)
            (trainee.hasWaitedForSomeTime, trainee.deployTimer) = (hasWaited, deployTimer);
    }
}
