/// <summary>
/// The television at headquarters. It shows news films about the current state of the war, with a transition between
/// them. Two video players share its screen, so that one can prepare while the other plays.
/// </summary>
public class OperationTV : Component, ISimulationSetup, ISimulateQ0
{
    /// <summary>
    /// PlayNextVideo recognises the transition player by this node name, so the node must keep it.
    /// </summary>
    public const string TransitionPlayerName = "TransitionTV";

    public class TvClip(string name)
    {
        /// <summary>
        /// Must equal the name of the loaded clip, since the check for repeats and the release of
        /// finished films both compare or build paths with that.
        /// </summary>
        public readonly string name = name;
        public readonly string path = TvFilms.Folder + name;

        // Nothing reads these two.
        public float minTime = -1;
        public float maxTime = -1;
    }

    public static readonly TvClip transition = new("Transition");
    public static readonly TvClip rebel_tv_female_reporter = new("Rebel_TV_female_Reporter");
    public static readonly TvClip rebel_tv_male_anchor = new("Rebel_TV_male_Anchor");
    public static readonly TvClip airstrike = new("Airstrike");
    public static readonly TvClip city = new("City");
    public static readonly TvClip desert = new("Desert");
    public static readonly TvClip drone = new("Drone");
    public static readonly TvClip fort = new("Fort");
    public static readonly TvClip mountains = new("Mountains");
    public static readonly TvClip rebel_fighting = new("Rebel_Fighting");
    public static readonly TvClip river = new("River");
    public static readonly TvClip soldier_fighting = new("Soldier_Fighting");

    /// <summary>
    /// Films waiting for their turn. An entry is null if its film was not found.
    /// </summary>
    public readonly Queue<VideoClip?> videoQueue = [];
    public readonly VideoPlayer transitionPlayer;
    public readonly VideoPlayer queuePlayer;
    public readonly RenderTexture tvTexture = new(320, 180);
    public WorldController? world;
    /// <summary>
    /// Once true, this stays true. It holds back the first film.
    /// </summary>
    public bool nexusPlaced;

    /// <summary>Whether the queue's last film is about to begin. No other film is chosen meanwhile.</summary>
    public bool lastInQueue;

    /// <summary>Whether to choose a new film in the next frame.</summary>
    public bool queueIsEmpty;
    public string lastClipPlayed = "";

    public OperationTV()
    {
        // Has to come before the transition is loaded in the next statement, because Load looks
        // films up through Resources.
        Resources.Provide(TvFilms.Find);
        transitionPlayer = Node.Add(new Node(TransitionPlayerName)).Attach(new VideoPlayer { Clip = Load(transition) });
        queuePlayer = Node.Add(new Node("QueueTV")).Attach(new VideoPlayer());
    }

    public bool IsPlaying() => transitionPlayer.IsPlaying || queuePlayer.IsPlaying;

    /// <summary>
    /// Returns the picture for a screen that is about to be shown. The video players do not draw while nobody watches.
    /// </summary>
    public Picture SwitchOn()
    {
        transitionPlayer.Refresh();
        queuePlayer.Refresh();
        return tvTexture;
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        this.world ??= world;
        nexusPlaced |= phase == LoadPhase.NexusPlaced;
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) => nexusPlaced |= world.nexus.Exists();

    public void AddToQueue(TvClip clip) => videoQueue.Enqueue(Load(clip));

    public void AddToQueue(List<TvClip> clips) => clips.ForEach(AddToQueue);

    /// <summary>Prepares a film about the current state of the war. Avoids repeating the last one.</summary>
    public void FindSuitableVideo()
    {
        // Empties the player first, so that it does not hold the previous film while a new one is
        // chosen.
        queuePlayer.Clip = null;
        var picker = new RandomPicker<TvClip>();
        foreach (var clip in SuitableClips())
            picker.Add(clip, 1);

        var chosen = transition;
        // Draws until a film differs from the last one played. If "City" was last and is drawn
        // first, it is passed over and the next draw decides. The transition remains only if there
        // was nothing to draw.
        while (picker.Count > 0 && picker.Pop() is { } drawn)
        {
            chosen = drawn;
            if (chosen.name != lastClipPlayed)
                break;
        }

        // The choice goes to the back of the queue and the front is cued, so a film that was
        // already waiting comes first.
        AddToQueue(chosen);
        Cue(videoQueue.Dequeue());
        lastInQueue = true;
        queueIsEmpty = false;
    }

    /// <summary>Interrupts the current film. The new one starts after the transition.</summary>
    public void PlayWithPriority(TvClip clip)
    {
        // Films in the queue are left alone and follow after this one.
        queuePlayer.Stop();
        Cue(Load(clip));
        PlayNextVideo(transitionPlayer);
    }

    /// <summary>
    /// Puts one of the two players on the screen, chosen by the node name of the argument. Only the
    /// player that is shown has the texture as its target, so the two never draw over each other.
    /// </summary>
    public void PlayNextVideo(VideoPlayer player)
    {
        if (player.Node.Name == TransitionPlayerName)
        {
            // Only the target is taken away. The queue player can go on preparing its film behind
            // the transition.
            queuePlayer.Target = null;
            transitionPlayer.Target = tvTexture;
            transitionPlayer.Play();
            return;
        }
        transitionPlayer.Stop();
        // Prepared again right after stopping, so that it is ready when this film ends.
        transitionPlayer.Prepare();
        transitionPlayer.Target = null;
        queuePlayer.Target = tvTexture;
        queuePlayer.Play();
        lastClipPlayed = queuePlayer.Clip?.Name ?? "";
    }

    /// <summary>
    /// Runs when a film ends: releases it, cues the next one or asks for a new choice, and covers
    /// the wait with the transition.
    /// </summary>
    public void QueuePlayerLoopPoint(VideoPlayer player)
    {
        // The transition is never released, because its own player uses it again and again.
        if (player.Clip is { } finished && finished.Name != transition.name)
            Resources.Forget<VideoClip>(TvFilms.Folder + finished.Name);
        if (videoQueue.TryDequeue(out var next))
        {
            lastInQueue |= videoQueue.Count == 0;
            Cue(next);
        }
        else
            AskForAnother();
        PlayNextVideo(transitionPlayer);
    }

    /// <summary>
    /// Runs when the transition ends. It repeats the transition until the film is prepared, so slow
    /// loading shows as a longer transition and not as an empty screen.
    /// </summary>
    public void TransitionPlayerLoopPoint(VideoPlayer player)
    {
        if (queuePlayer.IsPrepared)
        {
            PlayNextVideo(queuePlayer);
            lastInQueue = false;
            return;
        }
        // Asks only if nothing is waiting or already being prepared. Otherwise a film still
        // loading would be replaced by another.
        if (videoQueue.Count == 0 && !lastInQueue)
            AskForAnother();
        PlayNextVideo(transitionPlayer);
    }

    protected override void WhenStarted()
    {
        transitionPlayer.Ended += TransitionPlayerLoopPoint;
        queuePlayer.Ended += QueuePlayerLoopPoint;
        // Prepares the first film early. If Setup has not supplied a world yet, only the films
        // that suit any situation can be drawn.
        FindSuitableVideo();
        StartRoutine(SwitchOnWithHeadquarters());
    }

    protected override void EachFrame()
    {
        if (queueIsEmpty)
            FindSuitableVideo();
    }

    static VideoClip? Load(TvClip clip) => Resources.Find<VideoClip>(clip.path);

    System.Collections.IEnumerator SwitchOnWithHeadquarters()
    {
        // The first film starts without a transition, once headquarters stands and the film is
        // prepared.
        yield return Wait.Until(() => nexusPlaced && queuePlayer.IsPrepared);
        PlayNextVideo(queuePlayer);
    }

    void Cue(VideoClip? clip)
    {
        queuePlayer.Clip = clip;
        queuePlayer.Prepare();
    }

    /// <summary>
    /// Only sets a flag. EachFrame makes the choice, and FindSuitableVideo clears the flag, so each
    /// request leads to one choice.
    /// </summary>
    void AskForAnother() => (queueIsEmpty, queuePlayer.Clip) = (true, null);

    IEnumerable<TvClip> SuitableClips()
    {
        TvClip[] always = [mountains, city, rebel_tv_female_reporter, rebel_tv_male_anchor];
        if (world is not { simulation: var global })
            return always;

        // Peace rules out the fighting films, but not the landscapes or the fort. With a desert
        // zone and a fort in peacetime, six films have equal chances.
        bool atWar = !global.peace_complete;
        (TvClip clip, bool suits)[] topical =
        [
            (desert, world.zones.Any(zone => zone.tags.Contains("desert"))),
            (river, world.zones.Any(zone => zone.tags.Contains("grassland"))),
            (fort, global.num_forts > 0),
            (airstrike, atWar && global.has_airstrike),
            (soldier_fighting, atWar && global.total_soldiers > 0),
            (rebel_fighting, atWar && global.num_zone_rebel_control > 0),
            // Listed again, to double its chance while the insurgents control many zones.
            (rebel_fighting, atWar && global.num_zone_rebel_control > 8),
        ];
        return topical.Where(entry => entry.suits).Select(entry => entry.clip).Concat(always);
    }
}
