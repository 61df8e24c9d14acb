/*
 * Defines the kinds of rows a settings card can have. Rows with a value pass a getter, an apply
 * action and a default to the generic base class, which keeps the pending value. Buttons,
 * subheaders and dividers have no value, so applying or reverting them does nothing. A key binding
 * consists of two such rows, and the main one forwards defaults, applying and reloading to the
 * other.
 */
namespace vantor.ui;

public class ButtonBundle(string name, string ident, string tooltip, Action action) : FieldBundle(name, ident, tooltip)
{
    public readonly Action action = action;
}

public class SubheaderBundle(string name, string ident, string tooltip) : FieldBundle(name, ident, tooltip);

public class DividerBundle() : FieldBundle("divider", "dividerident", "divider");

public class ToggleBundle(
    string name,
    string ident,
    string tooltip,
    Func<bool> setting,
    Action<ToggleBundle> onApply,
    Func<bool> defaultValue
) : FieldBundle<bool, ToggleBundle>(name, ident, tooltip, setting, onApply, defaultValue);

public class SliderBundle(
    string name,
    string ident,
    string tooltip,
    Func<float> setting,
    Action<SliderBundle> onApply,
    Func<float> defaultValue
) : FieldBundle<float, SliderBundle>(name, ident, tooltip, setting, onApply, defaultValue)
{
    public float min;
    public float max = 1;
    public bool formatPercentage = true;

    /// <summary>
    /// The base call has already applied the value if applyOnChange is set, so the save includes
    /// it. Otherwise the value stays pending and nothing is saved.
    /// </summary>
    public override void OnChange(float changed)
    {
        base.OnChange(changed);
        if (applyOnChange)
            App.sharedSettings.Save();
    }

    /// <summary>
    /// Shows the pending value, even if it has not been applied. A slider without a preview is
    /// skipped.
    /// </summary>
    public void FormatSlider(VantorSlider slider) =>
        slider.valuePreview?.Text = formatPercentage ? Locale.Percent(value) : Locale.Number(value, 2);
}

public class CarouselBundle(
    string name,
    string ident,
    string tooltip,
    List<string> states,
    Func<int> setting,
    Action<CarouselBundle> onApply,
    Func<int> defaultValue
) : FieldBundle<int, CarouselBundle>(name, ident, tooltip, setting, onApply, defaultValue)
{
    public readonly List<string> states = states;
}

public class DropDownBundle<TOption>(
    string name,
    string ident,
    string tooltip,
    List<TOption> values,
    Func<int> setting,
    Action<DropDownBundle<TOption>> onApply,
    Func<int> defaultValue
) : FieldBundle<int, DropDownBundle<TOption>>(name, ident, tooltip, setting, onApply, defaultValue)
{
    public readonly List<TOption> values = values;

    /// <summary>
    /// The value is an index, limited to the list: with three values, 5 gives the last and -1 the
    /// first. The list must not be empty.
    /// </summary>
    public TOption Chosen => values[Maths.Clamp(value, 0, values.Count - 1)];
}

/// <summary>A shortcut's main key. Its second key is <see cref="alternative"/>, which belongs to no card.</summary>
public class KeyBindBundle : FieldBundle<Key, KeyBindBundle>
{
    public readonly KeyBindBundle? alternative;

    /// <summary>
    /// The second row is made with the private constructor, which leaves its own alternative null,
    /// so the chain ends there.
    /// </summary>
    public KeyBindBundle(ButtonEvent binding)
        : this(binding, () => binding.key, binding.AssignKey, binding.defaultKey) =>
        alternative = new(binding, () => binding.alternative, binding.AssignAlternative, binding.defaultAlternative);

    KeyBindBundle(ButtonEvent binding, Func<Key> setting, Action<Key> assign, Key defaultKey)
        : base(
            binding.descriptiveName,
            binding.ident.ToString(),
            binding.description,
            setting,
            row =>
            {
                // This action can also run for an unchanged row, such as when
                // ignoreDirtyForceApply is set; the key is not assigned then.
                if (row.IsDirty())
                    assign(row.value);
            },
            () => defaultKey
        ) { }

    public override void ApplyDefault()
    {
        alternative?.ApplyDefault();
        base.ApplyDefault();
    }

    public override void Apply()
    {
        base.Apply();
        // The second row checks for itself whether it has changed, so changing only the second key
        // is enough to have it assigned.
        alternative?.Apply();
    }

    public override void Reload()
    {
        base.Reload();
        alternative?.Reload();
    }
}
