/*
 * Labels the zones on the region map. For each zone bundle, Generate takes a fresh label from
 * identTemplate, fills in the zone's name and places it under the shared identRoot. Display
 * therefore shows or hides all the labels by toggling that one widget.
 */
namespace vantor.ui;

/// <summary>The names of the zones, each at the centre of its zone.</summary>
public class ZoneIdents : MinimapFeature
{
    public Func<MinimapIdent> identTemplate = () => new MinimapIdent();
    public List<MinimapIdent> idents = [];
    public readonly Widget identRoot;
    public bool display;

    public ZoneIdents() => identRoot = Node.Add(Pin().Inactive());

    public void Display(bool show) => identRoot.Active = display = show;

    public override void Init(IReadOnlyList<ZoneController> zones) => idents = [];

    public override void Generate(ZoneFeatureBundle bundle)
    {
        var label = identTemplate();
        label.Node.Name = label.text = bundle.zone.simulation.real_zone_name;
        identRoot.Add(label.Node).Position = minimap.ScalePosition(bundle.zone.position.ToVector3(), Vector3.Zero);
        idents.Add(label);
    }

    /// <summary>
    /// Applies the stored choice again, so a redraw leaves the names as Display last set them.
    /// Before the first call to Display they stay hidden, because display starts as false.
    /// </summary>
    public override void Draw() => Display(display);
}

/// <summary>The name of one zone on the region map.</summary>
public class MinimapIdent : Component
{
    public readonly Label ident = Theme.Paragraph().FontSize(Theme.Small).Color(Theme.Cream).AlignCenter();

    public MinimapIdent() =>
        new Box(ident)
            .Color(Theme.Dark.WithAlpha(0.85f))
            .Rounded(Theme.Corner)
            .Pad(8, 2)
            .MaxWidth(120)
            .At(0, 0)
            .ClickThrough()
            .With(this);

    public string text
    {
        get => ident.Text;
        set => ident.English = value;
    }
}
