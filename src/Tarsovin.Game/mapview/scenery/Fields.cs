/*
 * Shows a zone's crops as three groups of fields, basic, standard and advanced, each of which
 * appears from its own level upwards. ApplyLevel passes the level of the Fields subject to
 * SetLevel, which picks one tier and gives every visible group the picture of that tier.
 * WhenStarted first drops missing entries from the groups.
 */
namespace vantor.game;

/// <summary>One crop field of the flat map.</summary>
public class Field : Component
{
    public int tier = 1;
    public required SpriteNode deformer;
    public int variation = Rand.Int(1, 6);
}

/// <summary>
/// The crop fields of a zone on the flat map. With more support there are more of them, and richer ones.
/// </summary>
public class Fields : AbstractOverlay
{
    const float MaxOpacity = 0.55f;

    static readonly string[] TierNames = ["basic", "standard", "advanced"];

    public Field?[] basic = [];
    public Field?[] standard = [];
    public Field?[] advanced = [];

    public float Opacity
    {
        set
        {
            // An opacity of 1 gives an alpha of 0.55, and 0.5 gives 0.275.
            foreach (var crop in GetFields().SelectMany(tier => tier))
                crop?.deformer.Color = Color.White.WithAlpha(MaxOpacity * value);
        }
    }

    public IEnumerable<Field?[]> GetFields() => [basic, standard, advanced];

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == Taxonomy.Fields)
            SetLevel(level);
    }

    public void SetLevel(float level)
    {
        // Limits the level to the three tiers: 1.7 gives 1, 5 gives 2, and anything below 1 gives
        // 0.
        int tier =
            level >= 2 ? 2
            : level >= 1 ? 1
            : 0;
        foreach (var (group, fields) in GetFields().Index())
        {
            foreach (var field in fields.OfType<Field>())
            {
                // The name uses the zone's tier, not the field's group. At level 1, basic and
                // standard fields both show a "standard" picture, and advanced ones are hidden.
                string name = $"field_{TierNames[tier]}_{field.variation}";
                var sprite = Resources.Find<Picture>(name);
                // Without a picture the field keeps its old one, but is still shown or hidden
                // below.
                if (sprite == null)
                    Log.Error("Could not load sprite with name '{0}'", name);
                else if (group <= tier)
                    field.deformer.Picture = sprite;
                field.Node.Active = group <= tier;
            }
        }
    }

    protected override void WhenStarted() =>
        (basic, standard, advanced) = (WithoutMissing(basic), WithoutMissing(standard), WithoutMissing(advanced));

    Field?[] WithoutMissing(Field?[] fields)
    {
        foreach (var _ in fields.Where(field => !field.Exists()))
            Log.Warning(
                "Missing field instance in fields. Now removing the empty entry. Zone: {0}",
                GetInParents<ZoneController>()
            );
        return Array.FindAll(fields, field => field.Exists());
    }
}
