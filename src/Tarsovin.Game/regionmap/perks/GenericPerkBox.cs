/*
 * Rebuilds its row on each call to SetPerks: the old icons are destroyed, and template makes a new
 * one for each perk, in the given order. A different template must be set before that call to have
 * an effect.
 */
namespace vantor.ui;

/// <summary>Perk icons in a row, which wraps when it is full.</summary>
public class GenericPerkBox : Component
{
    public Func<PerkIcon> template = () => new PerkIcon { tooltipPerkDescription = true };
    public readonly List<PerkIcon> activePerkIcons = [];

    public GenericPerkBox() => Flow().Named("Perks").Gap(8).With(this);

    public void SetPerks(IEnumerable<Perk> perks, PerkIconProcessor processor)
    {
        foreach (var icon in activePerkIcons)
            icon.Node.Inactive().Destroy();
        activePerkIcons.Clear();

        foreach (var perk in perks)
        {
            var icon = template();
            icon.Init(perk, processor);
            Node.Add(icon.Node);
            activePerkIcons.Add(icon);
        }
    }
}
