/*
 * Hands its base class two templates, the state ConvoyAppear and a length of 2.5 seconds by
 * default, and clears running once the helper reports any state as finished.
 */
namespace vantor.game;

/// <summary>Shows where a convoy enters the region.</summary>
public class ConvoyActivity : ActivitySign
{
    public const string PinnedTemplate = "PC/animations/ConvoyActivity3d";
    public const string FlatTemplate = "ConvoyActivity";
    public const string Appear = "ConvoyAppear";

    public float animationTime = 2.5f;

    public ConvoyActivity()
        : base(PinnedTemplate, FlatTemplate) => animHelper.OnStateFinished += (_, _) => running = false;

    protected override string FirstState => Appear;
    protected override float Seconds => animationTime;
}
