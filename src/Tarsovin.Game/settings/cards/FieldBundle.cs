namespace vantor.ui;

/// <summary>One row of a settings card, without its control. Its texts are English translation keys.</summary>
public class FieldBundle(string name, string ident, string tooltip)
{
    public readonly string name = name;
    public readonly string ident = ident;
    public readonly string tooltip = tooltip;

    /// <summary>Applies a new value as soon as the player has changed it.</summary>
    public bool applyOnChange;

    /// <summary>Applies the row on every call of Apply, even if it has not changed.</summary>
    public bool ignoreDirtyForceApply;

    public SettingsCard card
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public virtual bool IsDirty() => false;

    public virtual void Revert() { }

    /// <summary>Sets the pending value to the default, without applying it.</summary>
    public virtual void ApplyDefault() { }

    /// <summary>Stores the current value, so that <see cref="Revert"/> can restore it.</summary>
    public virtual void Remember() { }

    /// <summary>Applies the pending value, if it has changed or <see cref="ignoreDirtyForceApply"/> is set.</summary>
    public virtual void Apply() { }

    /// <summary>Resets the pending value to the current one.</summary>
    public virtual void Reload() { }
}

/// <summary>A row with a pending <see cref="value"/>. The current one is read with <see cref="setting"/>.</summary>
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

    /// <summary>
    /// Whether <see cref="Revert"/> is running. The row does not count as changed then, so that <see cref="onApply"/>
    /// does not ask for confirmation again.
    /// </summary>
    public bool isReverting { get; private set; }

    /// <summary>Sets the pending value of another row, without applying it.</summary>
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
