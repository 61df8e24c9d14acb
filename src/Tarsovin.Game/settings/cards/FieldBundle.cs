namespace vantor.ui;

/// <summary>One line of a settings card. Its texts are English, and it holds no control.</summary>
public class FieldBundle(string name, string ident, string tooltip)
{
    public readonly string name = name;
    public readonly string ident = ident;
    public readonly string tooltip = tooltip;

    /// <summary>Applies itself whenever the player changes it.</summary>
    public bool applyOnChange;

    /// <summary>Is applied with every Apply, changed or not.</summary>
    public bool ignoreDirtyForceApply;

    public SettingsCard card
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public virtual bool IsDirty() => false;

    public virtual void Revert() { }

    /// <summary>Makes the default the pending value, without applying it.</summary>
    public virtual void ApplyDefault() { }

    /// <summary>Notes the value in force as the one that <see cref="Revert"/> returns to.</summary>
    public virtual void Remember() { }

    /// <summary>Puts the pending value in force, if it has changed or the row always applies.</summary>
    public virtual void Apply() { }

    /// <summary>Drops the pending value for the one in force.</summary>
    public virtual void Reload() { }
}

/// <summary>
/// A row with a pending <see cref="value"/> beside the one in force, which <see cref="setting"/> reads.
/// </summary>
public abstract class FieldBundle<TValue, TRow> : FieldBundle
    where TValue : struct
    where TRow : FieldBundle<TValue, TRow>
{
    public readonly Action<TRow> onApply;
    public readonly Func<TValue> setting;
    public readonly Func<TValue> defaultValue;
    public Action<TRow>? onChangeAction;
    public TValue value;

    protected FieldBundle(
        string name,
        string ident,
        string tooltip,
        Func<TValue> setting,
        Action<TRow> onApply,
        Func<TValue> defaultValue
    )
        : base(name, ident, tooltip)
    {
        this.setting = setting;
        this.onApply = onApply;
        this.defaultValue = defaultValue;
        previousValue = value = setting();
    }

    public TValue previousValue { get; private set; }
    public bool isReverting { get; private set; }

    /// <summary>Sets another row's pending value, and nothing else.</summary>
    public static void FindAndSetBundle(string ident, FieldBundle[] fields, TValue value)
    {
        if (Array.Find(fields, row => row.ident == ident) is { } found)
            ((TRow)found).value = value;
        else
            Log.Warning("Unable to locate bundle with ident \"{0}\" in fields", ident);
    }

    public virtual void OnChange(TValue changed)
    {
        Remember();
        value = changed;
        onChangeAction?.Invoke((TRow)this);
        if (applyOnChange)
            onApply((TRow)this);
    }

    public override bool IsDirty() => !isReverting && !value.Equals(setting());

    public override void Revert()
    {
        isReverting = true;
        value = previousValue;
        onApply((TRow)this);
        isReverting = false;
    }

    public override void ApplyDefault() => value = defaultValue();

    public override void Remember() => previousValue = setting();

    public override void Apply()
    {
        if (ignoreDirtyForceApply || IsDirty())
            onApply((TRow)this);
    }

    public override void Reload() => value = setting();
}
