namespace vantor.ui;

public partial class BottomBar
{
    // A second click on the zone selects it again, which must not show the explanation twice.
    bool hasExplainedIntel;

    void StartIntelExplanation(string page)
    {
        if (helper == null || hasExplainedIntel)
            return;
        if (helper.IsAnimating())
        {
            ExplainIntel(helper, ConsoleShow);
            return;
        }

        // The console has already appeared. Let it appear again, and explain intel afterwards.
        helper.Play(ConsoleShow);
        if (page != "nointel")
            return;
        helper.OnStateFinished += ExplainIntel;

        // Cover the screen while the console appears, so that no window can be opened over the explanation.
        world.tutorial.cloak.Fill();
        world.tutorial.cloak.Show();
    }

    void ExplainIntel(AnimatorHelper sender, string state)
    {
        if (state != ConsoleShow)
            return;
        sender.OnStateFinished -= ExplainIntel;
        hasExplainedIntel = true;
        world
            .tutorial.Say(
                new(
                    "You do not have {emph}Intel{/emph} (Intelligence) on this zone yet. {emph}Intel{/emph} lets you see what's happening in a zone, and increases your effectiveness."
                )
                {
                    cloakTarget = noIntelConsole,
                    arrowTarget = noIntelConsole.intelEye,
                    blockClickEvents = true,
                    forceNoButton = true,
                }
            )
            .Then(() =>
                world.TutorialHQButton(
                    "Some {emph}Initiatives{/emph} will let you gather {emph}Intel{/emph}. Head to the {emph}Operation{/emph} screen."
                )
            );
    }
}
