/*
 * Keeps a scrolling list of labelled sliders in step with what the collect callback registers.
 * LateFrame runs collect, whose calls to Register create or update one Bundle per title and stamp
 * it with the current generation; bundles without that stamp are then destroyed. A change of a
 * slider goes through its Bundle, which updates the number and calls the callback registered last.
 */
namespace vantor.game;

/// <summary>
/// A page of sliders for variables of the simulation. Code that needs a slider must register it every frame.
/// </summary>
public class DebugSliders : Component
{
    public delegate void SliderEvent(float value);

    const string valueFormat = "{0:F3}";

    readonly Action<DebugSliders> collect;
    readonly ScrollView content;
    readonly Dictionary<string, Bundle> lookup = [];
    int generation;

    public DebugSliders(Action<DebugSliders> collect) => (this.collect, content) = (collect, Theme.Scroll().With(this));

    /// <summary>Adds a slider, or updates the one with this title.</summary>
    /// <param name="initial">The present value of the variable.</param>
    public void Register(string title, float initial, float min, float max, SliderEvent callback)
    {
        if (!lookup.TryGetValue(title, out var bundle))
            content.Add((lookup[title] = bundle = new Bundle(title)).row);
        bundle.generation = generation;
        bundle.slider.Min = min;
        bundle.slider.Max = max;
        // The slider is put back to the variable's present value at each registration, so the
        // callback must store its change or the next collection undoes it.
        bundle.slider.SetWithoutNotify(initial);
        bundle.value.Text = string.Format(valueFormat, initial);
        bundle.onChange = callback;
    }

    protected override void LateFrame()
    {
        collect(this);
        foreach (var (title, bundle) in lookup)
        {
            if (bundle.generation == generation)
                continue;
            bundle.row.Destroy();
            // In modern .NET, removing from a Dictionary does not break the running enumeration,
            // but adding would.
            lookup.Remove(title);
        }
        // Raised only after the sweep, so a Register call made before the next LateFrame already
        // has the stamp that the next sweep looks for.
        generation++;
    }

    sealed class Bundle
    {
        public readonly Slider slider;
        public readonly Label value = Theme.Figure().Width(120).AlignRight();
        public readonly Widget row;
        public SliderEvent? onChange;
        public int generation;

        public Bundle(string title) =>
            row = Row(
                    Theme.Text(title).Verbatim().Width(320),
                    slider = Theme.Slider(onChange: OnSliderChanged).Grow(),
                    value
                )
                .Gap(16);

        void OnSliderChanged(float amount)
        {
            value.Text = string.Format(valueFormat, amount);
            onChange?.Invoke(amount);
        }
    }
}
