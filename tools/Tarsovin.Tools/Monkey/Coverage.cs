/*
 * Keeps counts by kind and name, fills them from the running program, and merges those of other
 * processes through JSON. Watch attaches a ScreenWatcher, which looks at the scene at intervals
 * and adds what has newly come into view. A count of 0 means that a name is known but was not
 * seen; it survives ToJson and AddJson, so that ToString can list it after the merge.
 */
using System.Text.Json;
using Tarsovin.Engine.Sdl;
using Counts = System.Collections.Generic.SortedDictionary<string, int>;

namespace Tarsovin.Tools;

/// <summary>
/// Counts how often each screen, window, pop-up and kind of game was shown, and other events such as warnings. Screens
/// and windows that were never shown are listed with 0.
/// </summary>
public sealed class Coverage
{
    /// <summary>
    /// Warnings that share these first words are counted as one, even if they go on to name
    /// different things. Leading words that end in "]" and the word "Warning:" are skipped before
    /// counting: "[ui] Warning: No sprite for zone 7 in the atlas" becomes "No sprite for zone 7
    /// in".
    /// </summary>
    const int WordsPerWarning = 6;

    readonly SortedDictionary<string, Counts> kinds = [];

    public int Of(string kind, string name) => kinds.GetValueOrDefault(kind)?.GetValueOrDefault(name) ?? 0;

    /// <summary>
    /// With times at 0 this lists a name without changing a count it already has.
    /// </summary>
    public void Add(string kind, string name, int times = 1)
    {
        kinds.TryAdd(kind, []);
        kinds[kind][name] = Of(kind, name) + times;
    }

    /// <summary>Adds the log's warnings. Their first words are enough to find them in the code.</summary>
    public void AddWarnings(LogWatch log) =>
        log.Warnings.ForEach(line =>
            Add(
                "Warnings",
                string.Join(
                    ' ',
                    line.Split().SkipWhile(word => word.EndsWith(']') || word == "Warning:").Take(WordsPerWarning)
                )
            )
        );

    /// <summary>
    /// Starts to count what the running host shows. To save time, a window then draws only a few of its frames.
    /// </summary>
    public void Watch() => Scenes.KeepAlive(new Node(nameof(Coverage))).Attach(new ScreenWatcher(this));

    public string ToJson() => JsonSerializer.Serialize(kinds);

    /// <summary>Adds the counts that another process has printed. Ignores everything else that it prints.</summary>
    public void AddJson(string printed)
    {
        // Text that starts with a brace has to be one whole result of ToJson, because Deserialize
        // throws on anything but white space after the object.
        if (!printed.StartsWith('{'))
            return;
        foreach (var (kind, counts) in JsonSerializer.Deserialize<Dictionary<string, Counts>>(printed) ?? [])
        foreach (var (name, times) in counts)
            Add(kind, name, times);
    }

    /// <summary>
    /// A kind whose names all stand at 0 still gets its line, with nothing after the title. The
    /// last line gathers such names from all kinds.
    /// </summary>
    public override string ToString() =>
        string.Concat(kinds.Select(kind => Line(kind.Key, kind.Value.Where(it => it.Value > 0).Select(Describe))))
        + Line("Never seen", kinds.Values.SelectMany(it => it).Where(it => it.Value == 0).Select(it => it.Key));

    static string Describe(KeyValuePair<string, int> count) => $"{count.Key} {count.Value}";

    static string Line(string title, IEnumerable<string> items) => $"{title}: {string.Join(", ", items)}\n";

    sealed class ScreenWatcher(Coverage seen) : Component
    {
        /// <summary>
        /// Something that opens and closes between two looks is missed.
        /// </summary>
        const int FramesBetweenUpdates = 20;
        const int FramesBetweenPictures = 90;

        /// <summary>
        /// What the last look found. As a set, it holds two open windows of one type as a single
        /// entry.
        /// </summary>
        HashSet<(string kind, string name)> inView = [];
        Component? listedScene;
        int minutes;

        protected override void EachFrame()
        {
            (Host.Current as SdlHost)?.IsDrawingEnabled = Time.FrameCount % FramesBetweenPictures == 0;
            // A loop, because one frame may pass more than one full minute: if the time jumps from
            // 50 to 125 seconds, it adds two.
            for (; Time.Real >= 60 * (minutes + 1); minutes++)
                seen.Add("Use", "minutes played");
            if (Time.FrameCount % FramesBetweenUpdates != 0)
                return;
            var before = inView;
            inView = [.. Look()];
            // Only what the last look did not find is counted, so a window that stays open counts
            // once, and again when it reopens after a look without it.
            foreach (var (kind, name) in inView.Except(before))
                seen.Add(kind, name);
        }

        IEnumerable<(string, string)> Look()
        {
            foreach (var part in Scenes.FindAll<Component>())
                switch (part)
                {
                    // The check of the stack comes first because Top is read below.
                    case DoZOR { stack.Count: > 0 } menu:
                        AddUnseen<MenuScreen>(menu, "Screens");
                        yield return ("Screens", menu.Top.GetType().Name);
                        break;
                    case Window window when window.IsOpen():
                        yield return ("Windows", window.GetType().Name);
                        break;
                    case MenuPopup or Confirm or SignInPopup or TutorialPopup:
                        yield return ("Pop-ups", part.GetType().Name);
                        break;
                    case WorldController { IsBuilt: true, launchdata: var launch } world:
                        AddUnseen<Window>(world, "Windows");
                        yield return ("Games", $"{ModeOf(launch)} {(launch.isFromSave ? "loaded" : "started")}");
                        // A finished game yields this entry besides "started" or "loaded", so each
                        // is counted when it first appears.
                        if (world is { IsGameOver: true, playerScoreCard: { } result })
                            yield return ("Games", $"{ModeOf(launch)} {(result.gameWin ? "won" : "lost")}");
                        break;
                }
        }

        static string ModeOf(LaunchData launch) =>
            launch.IsCoop ? "co-op"
            : launch.IsVersus ? "versus"
            : launch.GetGameMode().ToString().ToLowerInvariant();

        /// <summary>
        /// Lists the scene's parts with 0, including inactive ones, which is how names that are not
        /// shown become known. One field remembers the last scene for both callers; listing a scene
        /// again would change no count.
        /// </summary>
        void AddUnseen<T>(Component scene, string kind)
            where T : Component
        {
            if (listedScene == scene)
                return;
            listedScene = scene;
            foreach (var part in Scenes.FindAll<T>(includeInactive: true))
                seen.Add(kind, part.GetType().Name, times: 0);
        }
    }
}
