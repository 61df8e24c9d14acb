namespace vantor.ui;

/// <summary>
/// A pie chart with named slices, clockwise from the top. Set all the values, then call <see cref="Draw"/>.
/// </summary>
public class PieChart : Component
{
    public readonly Widget rect;
    public List<PieSlice> slices = [];
    public Func<PieSlice> template = () => new();

    /// <summary>The sum of all slices. To keep it right, change their values only through the chart.</summary>
    public float totalValue;

    /// <summary>The distance of a slice's icon from the centre, as a fraction of the radius.</summary>
    public float iconRadius = 0.5f;

    /// <summary>The distance of a slice's percentage from the centre, as a fraction of the radius.</summary>
    public float percentageTextRadius = 0.3f;

    /// <summary>A slice shows its icon only if it spans more than this many degrees.</summary>
    public float iconHideAngle = 30;

    /// <summary>A slice shows its percentage only if it is at least this fraction of the pie.</summary>
    public float textHidePercentage = 0.01f;

    Vector2 drawnSize;

    public PieChart() => rect = new Widget().Named("PieChart").Size(200).With(this);

    public int Count => slices.Count;

    /// <summary>A pie with the slices "supportive", "hostile" and "neutral".</summary>
    public static PieChart Population()
    {
        var chart = new PieChart { percentageTextRadius = 0.62f, textHidePercentage = 0.15f };
        chart.AddSlice("supportive", 0, Theme.Stable);
        chart.AddSlice("hostile", 0, Theme.Insurgent);
        chart.AddSlice("neutral", 1, CustomColors.Graphs.neutralSupporter);
        return chart;
    }

    public Vector2 GetSize() => rect.Size;

    public void AddSlice(string id, float value, Color color)
    {
        var slice = template();
        rect.Add(slice.rect).Name = id;
        slices.Add(slice);
        slice.Init(id, value, color, GetSize());
        totalValue += value;
    }

    public void Draw()
    {
        float sum = 0;
        foreach (var (index, slice) in slices.Index())
        {
            slice.Draw(this, -sum, GetSize(), index);
            sum += ShareOf(slice) * 360;
        }
    }

    /// <summary>Returns 0 if all the chart's values are 0.</summary>
    public float ShareOf(PieSlice slice) => totalValue > 0 ? slice.value / totalValue : 0;

    public PieSlice? GetSlice(string id)
    {
        var slice = slices.Find(it => it.id == id);
        if (slice == null)
            Log.Warning("Unable to find slice with id {0} in pie chart {1}", id, Utils.GetSceneObjectPath(Node));
        return slice;
    }

    public PieSlice? GetSlice(int index)
    {
        if (index >= 0 && index < Count)
            return slices[index];
        Log.Warning("index {0} is out of range", index);
        return null;
    }

    public void UpdateSlice(string id, float value) => SetSliceValue(GetSlice(id), value);

    public void UpdateSlice(int index, float value) => SetSliceValue(GetSlice(index), value);

    public void SetSliceValue(PieSlice? slice, float value)
    {
        if (slice == null)
            return;
        totalValue = totalValue - slice.value + value;
        slice.value = value;
    }

    public void RemoveSlice(string id) => DeleteSlice(GetSlice(id));

    public void RemoveSlice(int index) => DeleteSlice(GetSlice(index));

    public void DeleteSlice(PieSlice? slice)
    {
        if (slice == null)
            return;
        slices.Remove(slice);
        totalValue -= slice.value;
        slice.rect.Destroy();
        Draw();
    }

    public void ClearChart()
    {
        slices.ForEach(slice => slice.rect.Destroy());
        totalValue = 0;
        slices = [];
    }

    protected override void WhenStarted() => DrawAtPresentSize();

    protected override void EachFrame()
    {
        if (!GetSize().IsNear(drawnSize))
            DrawAtPresentSize();
    }

    void DrawAtPresentSize()
    {
        drawnSize = GetSize();
        Draw();
    }
}
