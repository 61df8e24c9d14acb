/*
 * Keeps a fixed set of icon slots for map, player and insurgent perks, and refills them from perk
 * identifiers. Init resets the counts, sorts each known perk into a row by its type, then shows as
 * many slots as were filled. The surge icon shares the insurgent row but has no count, as
 * ToggleInsurgentSurge switches it separately. Both paths end in ShowRows, which also hides a row
 * without active icons.
 */
namespace vantor.ui;

/// <summary>The icons of the active perks in the other player's region, with one row for each kind.</summary>
public class MultiplayerMinimapPerks
{
    const int Slots = 8;

    public readonly PerkIcon insurgentSurgePerkIcon = NewIcon();
    public readonly PerkIcon[] mapPerks = NewSlots();
    public readonly PerkIcon[] playerPerks = NewSlots();
    public readonly PerkIcon[] rebelPerks = NewSlots();
    public readonly Widget rect;
    public int numMapPerks;
    public int numPlayerPerks;
    public int numRebelPerks;

    public MultiplayerMinimapPerks() =>
        rect = Row(RowOf(mapPerks), RowOf(playerPerks), RowOf([.. rebelPerks, insurgentSurgePerkIcon]))
            .Named("Perks")
            .Gap(16);

    PerkIconProcessor iconProcessor => field ??= new();

    /// <summary>Skips unknown perks, and those for which there is no more room.</summary>
    public void Init(object[] perkIdents)
    {
        // Old icons are not cleared. A slot beyond the new count is only hidden, and is
        // overwritten when a later perk takes it.
        numMapPerks = numPlayerPerks = numRebelPerks = 0;
        foreach (var perk in perkIdents.OfType<int>().Select(Perk.FindByIdent).OfType<Perk>())
            Add(perk);
        ShowRows();
    }

    public void ToggleInsurgentSurge(bool opponentHasSurge)
    {
        if (opponentHasSurge)
            Fill(insurgentSurgePerkIcon, Perk.CreateInsurgentSurgePerk());
        // This has to come before ShowRows, which looks at the icon's state to decide whether the
        // insurgent row is visible.
        insurgentSurgePerkIcon.Node.Active = opponentHasSurge;
        ShowRows();
    }

    static PerkIcon NewIcon() => new PerkIcon(40) { tooltipPerkDescription = true }.Inactive();

    static PerkIcon[] NewSlots() => [.. Enumerable.Range(0, Slots).Select(_ => NewIcon())];

    static Widget RowOf(PerkIcon[] icons) => Row(icons.Select(icon => icon.Node)).Gap(4).Inactive();

    static void ShowRow(PerkIcon[] slots, int count)
    {
        foreach (var (index, slot) in slots.Index())
            slot.Node.Active = index < count;
        // Asks the children instead of the count, because the insurgent row also holds the surge
        // icon: with no insurgent perks but an active surge, the row stays visible.
        if (slots[0].Node.Parent is { } row)
            row.Active = row.Children.Any(icon => icon.Active);
    }

    void Add(Perk perk)
    {
        if (perk.perktype is PerkType.PLAYER_MINOR or PerkType.PLAYER_MAJOR)
            Add(perk, playerPerks, ref numPlayerPerks);
        else if (perk.perktype is PerkType.MAP_MINOR or PerkType.MAP_MAJOR)
            Add(perk, mapPerks, ref numMapPerks);
        else if (perk.perktype == PerkType.REBEL)
            Add(perk, rebelPerks, ref numRebelPerks);
        else
            Log.Error(
                "Perk {0} of type {1} is not a compatible perk type for the multiplayer minimap",
                perk.title,
                perk.perktype
            );
    }

    void Add(Perk perk, PerkIcon[] slots, ref int count)
    {
        // The count stops at the number of slots: of ten player perks, the first eight are shown.
        if (count < slots.Length)
            Fill(slots[count++], perk);
    }

    void Fill(PerkIcon icon, Perk perk) => icon.Init(perk, iconProcessor, PerkIconProcessor.IconScale.Small);

    void ShowRows()
    {
        ShowRow(mapPerks, numMapPerks);
        ShowRow(playerPerks, numPlayerPerks);
        ShowRow(rebelPerks, numRebelPerks);
    }
}
