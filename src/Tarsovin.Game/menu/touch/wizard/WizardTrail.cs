namespace vantor.menu;

/// <summary>
/// The title of a step, beside a trail of all steps. Campaigns and scenarios have other steps, so they show no trail.
/// </summary>
public class WizardTrail : Widget
{
    public enum Step
    {
        Region,
        Governor,
        Difficulty,
        Advisers,
        Name,
    }

    static readonly string[] Names = ["Region", "Governor", "Difficulty", "Advisors", "Name"];

    readonly DoZOR2d mainMenu;
    readonly Widget trail;

    public WizardTrail(DoZOR2d mainMenu, Step step, Label title)
    {
        this.mainMenu = mainMenu;
        trail = Row(Names.Select((name, index) => MenuLook.StepChip(name, index - (int)step)))
            .AsRow()
            .Gap(8)
            .AlignMiddle();
        this.Containing(title.Grow(), trail).AsRow().Gap(24);
    }

    public WizardTrail(DoZOR2d mainMenu, Step step, string title)
        : this(mainMenu, step, Theme.Title(title)) { }

    protected override void WhenEnabled()
    {
        trail.Active = mainMenu.activeCampaign == null && !mainMenu.launcher.isScenario;
        trail.Children[(int)Step.Advisers].Active = mainMenu.OffersAdvisers;
    }
}
