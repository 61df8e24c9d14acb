using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.ui;

public abstract partial class Deployment
{
    /// <summary>
    /// A unit in the queue. When its training is finished, it waits there until the player drags it onto the map.
    /// </summary>
    public class Trainee(Partisan party, int duration, float progress)
    {
        public Partisan party = party;

        /// <summary>In turns at a <see cref="TrainingRate"/> of 1, like the duration.</summary>
        public float progress = progress;
        public int duration = duration;

        /// <summary>The picture that follows the pointer while the trainee is dragged.</summary>
        public UITokenZone? token;

        /// <summary>
        /// Whether the finished unit has waited so long that the player was reminded of it, or the tutorial paused the
        /// game.
        /// </summary>
        public bool hasWaitedForSomeTime;

        /// <summary>How long the finished unit has waited. Only the touch panel uses this.</summary>
        public Timer deployTimer = NewDeployTimer();
        public int notificationHandle = -1;
        public AnimatorHelper? animHelper;
        public AttachmentType[] attachments = [];

        /// <summary>The turns left of a tour of duty that the unit continues, or -1 for a new one.</summary>
        public float withdrawTimer = -1;

        /// <summary>How often that tour has been extended already.</summary>
        public float withdrawExtendedCount;

        public SoldierTrainingTimer chip
        {
            get => field ?? throw Unset.Link();
            set;
        }

        public bool isTraining => progress < duration;

        public bool isSoldier => party is Partisan.International or Partisan.National;

        public bool isExpert => party == Partisan.Expert;

        public float timeleft => isTraining ? duration - progress : 0;

        public float fill => duration < 1 ? 1 : MathF.Min(progress / duration, 1);

        public AttachmentType firstAttachment => attachments.FirstOrDefault();

        public static Timer NewDeployTimer() => new(22, TimerType.GameTurns, autostart: false);

        public string GetPrefix() => Soldier.GetPrefix(party, firstAttachment);
    }
}
