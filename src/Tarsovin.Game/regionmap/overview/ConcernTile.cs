namespace vantor.ui;

/// <summary>One of the most frequent concerns of the region's zones.</summary>
public sealed class ConcernTile : Widget
{
    public readonly StateSprite icon = HudKit.ConcernIcons(32);
    public readonly Label count = Theme.Text().Bold();
    public readonly Label name = Theme.Caption().AlignCenter();
    public readonly ToolTip toolTip = new();

    public ConcernTile() =>
        this.AsColumn().AlignMiddle().Gap(4).Containing(Row(icon, count).Gap(8).AlignCenter(), name).With(toolTip);

    /// <param name="ident">The name of the concern's type, in lower case.</param>
    public void Show(string ident, string? englishName, int zones)
    {
        icon.SwitchState(ident);
        count.Text = zones == 1 ? Locale.Text("1 zone") : Locale.Text("{0} zones", zones);
        name.Text = Locale.Text(englishName ?? "");
        toolTip.SetText(Locale.Text("Concern over lack of {0}", name.Text));
    }
}
