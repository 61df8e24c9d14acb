/*
 * Keeps the touch overview's facts, governor portrait and live headquarters picture up to date. A
 * reload goes through the base class, which calls back into ConfigureInfoTable here, and then
 * chooses the portrait. OnDidShow switches the headquarters scene on before the picture starts,
 * and OnWillHide undoes both.
 */
namespace vantor.ui;

/// <summary>The touch front end's overview of the operation.</summary>
public partial class CommandOverview2d : CommandOverview
{
    /// <summary>
    /// An oil zone adds 0.1 a turn, so three zones add 0.3 * TurnsPerYear to the displayed budget.
    /// ConfigureInfoTable only reads numOilZones, so RecalculateOilZones has to run first for a
    /// current figure.
    /// </summary>
    const float OilIncomePerYear = 0.1f * Simulator.TurnsPerYear;

    /// <summary>The portrait, with a state for each governor.</summary>
    public required StateSprite partner;
    public required Label operationTitle;
    public required MiniView miniview;
    public Image? customPartnerImage;
    public Picture? customPartnerSprite;

    public override void OnReload()
    {
        if (!HasWorld)
            return;
        base.OnReload();
        ConfigureGovImage();
        miniview.OnShow();
    }

    public override void OnDidShow(ICard<CommandWindow>? previous)
    {
        commandWorld?.Active = true;
        miniview.OnShow();
    }

    public override void OnWillHide(ICard<CommandWindow>? next)
    {
        commandWorld?.Active = false;
        miniview.OnHide();
    }

    public void ConfigureGovImage()
    {
        // The first reload with a scenario portrait fills both fields, and later reloads skip the
        // loading and show the stored picture again. Without a stored picture, the portrait
        // follows the world's governor.
        if (customPartnerImage == null && OwnGovernorIcon(world.launchdata) is { } icon)
            (customPartnerSprite, customPartnerImage) = (world.techs.LoadSprite(icon), partner.image);
        if (customPartnerImage != null && customPartnerSprite != null)
            (customPartnerImage.Picture, customPartnerImage.Active) = (customPartnerSprite, true);
        else
            partner.SwitchState(world.partner.ident.ToLowerInvariant());
    }

    public override void ConfigureInfoTable()
    {
        infoValues[MissionRow].Text = Locale.Text("Mission: Stabilise the region");
        infoValues[LengthRow].Text = Locale.Text("Length: {0} month(s)", MonthsElapsed);
        infoValues[GovernorRow].Text = Locale.Text("Governor: {governor}");
        infoValues[BudgetRow].Text = Locale.Text(
            "Annual Budget: {0}",
            Locale.Money(numOilZones * OilIncomePerYear + AnnualBudget, 0)
        );
        infoValues[DifficultyRow].Text = Locale.Text("{0}: {1}", Locale.Text("Difficulty"), DifficultyName);
        operationTitle.Text = Locale.Text("{operation_noquote}");
    }
}
