namespace vantor.ui;

/// <summary>
/// Shows how many zones of each player are controlled by whom. It is visible while the pointer is over the bars of the
/// co-op panel.
/// </summary>
public class MultiplayerStabilityTooltip
{
    public readonly Label[] playerNameText = [Theme.Text(), Theme.Text()];
    public readonly Label[] playerInfoText = [Theme.Text().Muted(), Theme.Text().Muted()];
    public readonly Widget tooltipBox;

    public MultiplayerStabilityTooltip() =>
        tooltipBox = Theme
            .Strip(Half(0), Theme.UprightDivider(), Half(1))
            .Pad(24, 16)
            .Gap(24)
            .Color(Theme.Dark)
            .ClickThrough()
            .Inactive();

    public void Show() => tooltipBox.Active = true;

    public void Hide() => tooltipBox.Active = false;

    Widget Half(int index) => Column(playerNameText[index], playerInfoText[index]).Gap(8);
}
