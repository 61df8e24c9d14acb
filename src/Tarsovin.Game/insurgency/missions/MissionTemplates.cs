/*
 * Builds the token of a mission and its handle, both with the same set of state pictures.
 * MissionToken later selects one of those states by the name in its mission's tokenicon.
 */
namespace vantor.game;

/// <summary>The templates of the mission token and of its handle.</summary>
static class MissionTemplates
{
    /// <summary>
    /// A mission that uses a new tokenicon name needs an entry here, because ShowKind passes that
    /// name to SwitchState unchanged.
    /// </summary>
    static readonly (string state, MaterialIconKind glyph)[] Kinds =
    [
        ("campsite", MaterialIconKind.Tent),
        ("attack", MaterialIconKind.SwordCross),
        ("movement", MaterialIconKind.Walk),
        ("flee", MaterialIconKind.RunFast),
        ("airstrike_flee", MaterialIconKind.ExitRun),
    ];

    /// <summary>
    /// Evaluated afresh on each use, so the token and the handle each run their own query over
    /// Kinds.
    /// </summary>
    static IEnumerable<(string state, Picture? picture)> KindPictures =>
        Kinds.Select(kind => (kind.state, (Picture?)Theme.Glyph(kind.glyph)));

    [Template(MissionToken.Template)]
    static MissionToken Token()
    {
        var token = new MissionToken();
        TokenKit.Dress(token, new TokenStyle(Theme.Insurgent, MaterialIconKind.SwordCross) { Size = 40 });
        token.icon = TokenKit.States(token.sprite, KindPictures);
        return token;
    }

    [Template("PC/prefabs/handles/MissionTokenHandle")]
    static FillStatusHandle Handle()
    {
        var face = new HandleFace();
        face.GlyphStates = TokenKit.States(face.AddHidden(), KindPictures);
        return new FillStatusHandle(face);
    }
}
