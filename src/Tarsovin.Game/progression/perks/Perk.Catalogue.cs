/*
 * Holds the perk catalogue, which is read from a sheet on first use and then kept, and the code
 * that finds, lists and saves perks from it. Saved games store a perk as its ident, and loading
 * turns that back into the catalogue's own object through FindByIdent, so idents must stay the
 * same between versions of the sheet. Perks made by CreateGenericPerk are not added to the
 * catalogue, so FindByIdent does not return them.
 */
using ScenarioPerkType = com.vantorstudios.foundation.sources.Perk.Type;

namespace vantor.game;

public partial class Perk
{
    public const string Sheet = "generated/Perks - perks";

    /// <summary>In the order of the sheet, which the seeds of challenges depend on.</summary>
    public static Perk[] All => field ??= LoadCatalogue();

    /// <summary>
    /// Searches from the start, so the first row wins if two share an ident. Returns null if there
    /// is none.
    /// </summary>
    public static Perk? FindByIdent(int ident) => Array.Find(All, perk => perk.ident == ident);

    /// <summary>
    /// DefaultIfEmpty makes this 0 for an empty catalogue, where Max would otherwise throw.
    /// </summary>
    public static int ComputeMaxIdent() => All.Select(perk => perk.ident).DefaultIfEmpty().Max();

    /// <summary>Creates a perk that is only displayed and has no effect.</summary>
    public static Perk CreateGenericPerk(
        PerkType type,
        string title,
        string description,
        int ident,
        string icon = "",
        string overlay = "",
        string corner = ""
    ) =>
        new()
        {
            perktype = type,
            title = title,
            description = description,
            ident = ident,
            tech_icon = icon,
            tech_overlay = overlay,
            tech_corner = corner,
        };

    /// <summary>
    /// The ident is at the top of the range, far from those of custom perks, which count up from
    /// the bottom.
    /// </summary>
    public static Perk CreateInsurgentSurgePerk() =>
        CreateGenericPerk(
            PerkType.REBEL,
            "Insurgent Assault",
            "Insurgents are focusing on this region. Insurgent capability increased",
            int.MaxValue,
            "PC/techicons/perk_insurgentSurge"
        );

    public static Perk CreateCustomPerk(Scenario scenario, int index)
    {
        // Only pictures from the scenario's folder and from the game are allowed, not other files.
        string Icon(string name) =>
            scenario.TryGetImagePath(name, out var file) && File.Exists(file) ? file
            : Resources.Has<Picture>(name) ? name
            : "";

        // The index must be within the scenario's perks. It also determines the ident below.
        var entry = scenario.overview.perks[index];
        var type = entry.perkType switch
        {
            ScenarioPerkType.Rebel => PerkType.REBEL,
            ScenarioPerkType.Government => PerkType.PLAYER_MINOR,
            ScenarioPerkType.Map => PerkType.MAP_MINOR,
            _ => PerkType.NONE,
        };
        // Idents start at int.MinValue, so index 0 gives -2147483648 and index 2 gives
        // -2147483646. They are unique within one scenario, but two scenarios use the same ones.
        var perk = CreateGenericPerk(
            type,
            entry.title,
            entry.description,
            int.MinValue + index,
            Icon(entry.icon),
            Icon(entry.iconOverlay),
            Icon(entry.iconCorner)
        );
        // Serialize relies on this flag to skip the perk when loading.
        perk.isCustom = true;
        return perk;
    }

    /// <summary>The perks that the player can discover. Those that have not been discovered yet are null.</summary>
    /// <param name="narrowFamilies">Families of which only one perk is returned.</param>
    public static List<Perk?> GetPlayedPerks(
        bool sortByType,
        List<PerkType>? perkTypes = null,
        List<string>? narrowFamilies = null
    )
    {
        static bool IsPlayed(Perk perk) => App.sharedSettings.cloud.perks_played.Contains(perk);

        // Without perkTypes, perks of every type are kept.
        var perks = All.Where(perk => perkTypes?.Contains(perk.perktype) ?? true).ToList();
        foreach (var name in narrowFamilies ?? [])
        {
            var family = perks.FindAll(perk => perk.family == name);
            // The search covers only the requested types, so a family that exists but has none of
            // them also ends up here.
            if (family.Count == 0)
            {
                Log.Error("{0} family may not exist", name);
                continue;
            }
            // The first discovered perk that is not disabled represents the family, otherwise its
            // first perk in the sheet. If only B of A, B and C is discovered, B stays. If none is,
            // A stays and is returned as null.
            var kept = family.Find(perk => IsPlayed(perk) && !perk.disable) ?? family[0];
            perks.RemoveAll(perk => perk.family == name && perk != kept);
        }
        // Sorting is stable, so without sortByType all keys are equal and the sheet's order
        // remains. Perks become null only after sorting, so undiscovered ones keep their places.
        return
        [
            .. perks
                .Where(perk => !perk.disable)
                .OrderByDescending(perk => sortByType ? perk.perktype : default)
                .Select(perk => IsPlayed(perk) ? perk : null),
        ];
    }

    /// <summary>
    /// Saves or loads a list of perks. Custom perks are not loaded, because their scenario creates them again.
    /// </summary>
    public static void Serialize(Context context, SerializationVersion version, Phase phase, List<Perk> perks)
    {
        bool isLoading = phase == Phase.Loading;
        int count = context.SerializeCount(perks.Count);
        // Loading goes on regardless and appends to the perks that are already there.
        if (isLoading && perks.Count > 0)
            Log.Warning("Could not properly deserialize perks, input list is not empty.");

        for (int i = 0; i < count; i++)
        {
            // When loading, these are only start values that the calls below overwrite.
            var (isCustom, ident) = isLoading ? (false, 0) : (perks[i].isCustom, perks[i].ident);
            // Older saves have no such flag. It then stays false, and the perk is looked up by its
            // ident.
            if (version >= SerializationVersion.V30)
                context.Serialize(ref isCustom);
            context.Serialize(ref ident);
            // A custom perk is skipped only after both values have been read, because the next
            // perk is read from where this one ends.
            if (!isLoading || isCustom)
                continue;
            // An unknown ident is left out, so the loaded list can be shorter than the stored
            // count.
            if (FindByIdent(ident) is { } perk)
                perks.Add(perk);
            else
                Log.Warning("Could not deserialize perk with ident '{0}', it's not found.", ident);
        }
    }

    static Perk[] LoadCatalogue()
    {
        // Without the sheet the catalogue is empty. All keeps that array as well, so loading is
        // not tried again.
        if (CSVContainer.CreateFromAsset(Sheet) is not { } sheet)
            return [];
        var perks = new Perk[sheet.Count];
        for (int row = 0; row < perks.Length; row++)
            sheet.Load(row, perks[row] = new Perk());
        Log.Info("Loaded {0} perks from spreadsheet.", perks.Length);
        return perks;
    }
}
