namespace vantor.menu;

/// <summary>
/// A hidden field for another seed of the weekly challenge. It has no effect, because
/// <see cref="ChallengeManager.DebugReseed"/> does nothing.
/// </summary>
public class ChallengeSeedOverrideInput : Component
{
    public required DoZOR doZor;
    public required TextField inputField;

    public void OnInputChanged(string text)
    {
        if (int.TryParse(text, out var seed))
            doZor.challengeManager.DebugReseed(seed);
    }

    protected override void WhenCreated()
    {
        inputField.Changed += OnInputChanged;
        Node.Active = false;
    }
}
