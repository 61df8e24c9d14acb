/*
 * Builds the decision window and keeps its changing texts current. The constructor makes three
 * option slots and puts them, with the picture and texts, into a wide card on touch devices or a
 * tall one elsewhere, under two cloaks. Display in the other half of the class fills the widgets
 * for each decision, while LateFrame rewrites the funds and the deadline text.
 */
namespace vantor.ui;

public partial class DecisionWindow
{
    readonly Label money = Theme.Money().FontSize(Theme.Larger);
    readonly Label reputation = Theme.Figure().FontSize(Theme.Larger);

    /// <summary>Says what happens if the player does not answer.</summary>
    readonly Label deadline = Theme.Caption().Bold();

    public DecisionWindow()
    {
        // The slots are made once and reused. Display hides the content of those without an
        // option, so a decision with two options leaves the third slot blank.
        buttons = [new(this), new(this), new(this)];
        (image, title, description) = (Theme.Picture(), Theme.Heading().Wrapped(), Theme.Paragraph());
        var later = Theme.IconButton(MaterialIconKind.Close, "Decide later", Dismiss, filled: true);
        var options = Row(buttons.Select(slot => slot.Node)).Gap(16).Margin(0, 8, 0, 0);
        // Only one of the cards is built, because both would place the same picture and labels.
        // The cloaks come after the card so that they can cover it while an option fills up or
        // results are shown.
        canvasGroup = Stack(
                FrontEnd.IsTouch ? WideCard(later, options) : TallCard(later, options),
                cloakSelective = new Cloak(),
                cloakAll = new Cloak()
            )
            .Named("DecisionWindow")
            .Fill()
            .With(this);
        cloakSelective.SetAlpha(0.05f);
    }

    Box TallCard(Button later, Widget options) =>
        Theme.PaperDialog(
            1200,
            image
                .Height(264)
                .Containing(
                    AvailableFunds().Anchor(Anchor.TopLeft, 16),
                    later.Ink(Theme.InkOnDark).Anchor(Anchor.TopRight, 16)
                ),
            title,
            deadline,
            description,
            options
        );

    // A phone is not high enough, so the picture is placed beside the question.
    Box WideCard(Button later, Widget options)
    {
        var question = Row(
            Theme
                .Card(image.Cover().Fill(), AvailableFunds().Anchor(Anchor.BottomLeft, 8))
                .Masked()
                .Width(560)
                .MinHeight(248),
            Column(title, deadline, description).Gap(8).Grow(),
            Column(later)
        );
        return Theme.PaperDialog(1200, null, question.Gap(32).Set(row => row.AlignY = Align.Stretch), options);
    }

    // The player's money and reputation. The decision may cost some, and the window covers the HUD.
    Box AvailableFunds() =>
        Theme
            .Strip(
                Theme.Icon(MaterialIconKind.Cash).Color(Tone.Accent),
                money,
                Theme.Icon(MaterialIconKind.Star).Color(Theme.Reputation).Margin(16, 0, 0, 0),
                reputation,
                Theme.Caption("Reputation")
            )
            .Gap(8)
            .MinHeight(64)
            .AlignMiddle();

    protected override void LateFrame()
    {
        // The funds come from the simulation, which cannot be read before the world is built.
        if (!money.IsLive || !world.IsBuilt)
            return;
        money.Text = Locale.Money((int)world.simulation.dollar_currency);
        reputation.Text = Locale.Number(world.simulation.shownAuthority, 0);
        // Sets only the wording; ShowDeadline decides whether the label is visible. Outside a
        // match the first case applies even to an overdue decision. In a match, one with 3 days
        // left reads "chance decides in 3 days", and an overdue one falls through to the last
        // text.
        deadline.Text =
            !GlobalState.IsMatch ? Locale.Text("The clock waits for your answer")
            : displayed is { isOverdue: false, daysLeft: var days }
                ? Locale.Text("Without an answer, chance decides in {0} days.", days)
            : Locale.Text("Time is up. Once you close this, chance decides.");
        // Appending is safe to repeat only because the text was set afresh just above; otherwise
        // this line would be added again in every frame.
        if (displayed is { isForBoth: true })
            deadline.Text += "\n" + Locale.Text("Each of you gets half of the Reputation that is gained or lost.");
    }
}
