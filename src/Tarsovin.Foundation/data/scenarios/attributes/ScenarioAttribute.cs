namespace com.vantorstudios.foundation;

/// <summary>
/// An entry in a list of scenarios. It is either one of the player's own, and always shows its current title and dates,
/// or one from the server.
/// </summary>
public class ScenarioAttribute(
    string title,
    string description,
    string preview,
    long ticksCreated,
    long ticksUpdated,
    string publishID
) : NonInputPropertyAttribute(WidgetType.Scenario, VariableLevel.Recommended, title, description, doLocalise: false)
{
    public enum PublishState
    {
        Unpublished = 0,
        Published = 1,
        Changed = 2,
    }

    readonly string _scenarioTitle = title;
    readonly string _scenarioPreview = preview;
    readonly long _scenarioDateCreated = ticksCreated;
    readonly long _scenarioDateUpdated = ticksUpdated;

    public Action onClick = static () => { };
    public Action? OnDeselect;
    public readonly MetaVariables? meta;

    public ScenarioAttribute(MetaVariables meta)
        : this(meta.title, meta.description, meta.preview, meta.ticksCreated, meta.ticksLastSaved, "") =>
        this.meta = meta;

    public PublishState publishState { get; set; }
    public string publishID { get; set; } = publishID;

    /// <summary>The row that shows this entry.</summary>
    public AttributeBundle? bundle { get; set; }

    public string scenarioTitle => meta?.title ?? _scenarioTitle;
    public string scenarioPreview => meta?.preview ?? _scenarioPreview;
    public long scenarioDateCreated => meta?.ticksCreated ?? _scenarioDateCreated;
    public long scenarioDateUpdated => meta?.ticksLastSaved ?? _scenarioDateUpdated;
    public bool isLocalScenario => meta != null;
    public bool isRemoteScenario => meta == null;
    public bool isPublished => !string.IsNullOrEmpty(publishID);

    public void Init(AttributeBundle bundle, Action onClick) => (this.bundle, this.onClick) = (bundle, onClick);

    /// <summary>Rows that are not scenarios come first.</summary>
    public static List<AttributeBundle> SortByName(List<AttributeBundle> rows) =>
        [.. rows.OrderBy(row => (row.meta as ScenarioAttribute)?.scenarioTitle)];

    /// <summary>Newest first; rows that are not scenarios come last.</summary>
    public static List<AttributeBundle> SortByCreationDate(List<AttributeBundle> rows) =>
        [.. rows.OrderByDescending(row => (row.meta as ScenarioAttribute)?.scenarioDateCreated)];

    /// <summary>Newest first; rows that are not scenarios come last.</summary>
    public static List<AttributeBundle> SortByDateLastSaved(List<AttributeBundle> rows) =>
        [.. rows.OrderByDescending(row => (row.meta as ScenarioAttribute)?.scenarioDateUpdated)];
}
