/*
 * Builds the node trees for tokens and handles, each under the path in its Template attribute. A
 * token and its handle are separate templates: OpiumField spawns its handle by path when it is
 * created, so the two strings must match. Both projects go through Project, which gives them the
 * same badge, warning ring and icons.
 */
namespace vantor.game;

/// <summary>The templates of the large projects and the poppy field.</summary>
static class StructureTemplates
{
    [Template(Dam.Template)]
    static Dam DamProject() => Project(new Dam(), MaterialIconKind.HydroPower);

    [Template(GenericLIP.Template)]
    static GenericLIP GenericProject() => Project(new GenericLIP(), MaterialIconKind.Crane);

    [Template("PC/prefabs/handles/InfrastructureTokenHandle")]
    static InfrastructureTokenHandle ProjectHandle()
    {
        var face = new HandleFace();
        face.GlyphStates = TokenKit.States(face.AddHidden(), ("fill", null));
        var warning = face.Badge.Add(
            new Gauge
            {
                FillAmount = 1,
                Thickness = 0.12f,
                Color = Theme.Insurgent,
                Opacity = 0,
            }.Fill()
        );
        // The gauge starts at zero opacity and is exposed as overlay, through which the warning
        // can be made visible.
        var handle = new InfrastructureTokenHandle(face)
        {
            overlay = warning.Attach(new VisualProxy { canvasgroup = warning }),
            stateSprite = face.GlyphStates,
        };

        var alarm = Theme.Chip("Under Attack", Theme.Insurgent, MaterialIconKind.ExclamationThick).Inactive();
        face.AddLabel(alarm, new(-3, -0.8f), new(4, -0.2f));
        // Checked every frame, as the chip has no event to follow. The pattern is also false while
        // the handle has no project.
        face.With(new EveryFrame(() => alarm.Active = handle.project is { IsUnderFire: true }));
        return handle;
    }

    [Template(OpiumField.Template)]
    static OpiumField PoppyField()
    {
        var poppies = FrontEnd.IsTouch ? new OpiumField() : new OpiumField3d();
        var style = new TokenStyle(Color.Hex("#A23B8C"), MaterialIconKind.FlowerPoppy)
        {
            Size = 44,
            Model = FrontEnd.IsTouch ? null : "models/tokens/poppy_field",
        };
        var view = TokenKit.Dress(poppies, style);
        // Has to be linked before anything reads undiscovered, whose getter throws while it is
        // unset.
        poppies.undiscovered = view.Marker;
        if (poppies is OpiumField3d growing && view.Model is { } model)
            growing.fieldStages =
            [
                .. model.Children.Where(part => part.Name.StartsWith("Stage", StringComparison.Ordinal)),
            ];
        return poppies;
    }

    [Template("PC/prefabs/handles/OpiumFieldTokenHandle")]
    static FillStatusHandle PoppyFieldHandle()
    {
        var handle = new FillStatusHandle(new HandleFace());
        // OpiumField3d.WhenCreated looks for this text among the handle's children and prefers it
        // to one on the token.
        handle.Node.Add(new FlyingText { isMoney = true });
        return handle;
    }

    // The project's model belongs to the zone's overlay, so the token itself is a badge at every distance.
    static T Project<T>(T project, MaterialIconKind glyph)
        where T : Infrastructure
    {
        TokenKit.Dress(project, new TokenStyle(Color.Hex("#2B6F8F"), glyph) { Size = 56 });
        // Larger than the badge, 84 against 56, so it shows as a ring around it. It starts
        // transparent, and overlay gives access to it.
        var warning = project.Node.Add(
            new SpriteNode("Warning", BasicPictures.Ring)
            {
                Size = new Vector2(84),
                Color = Theme.Insurgent.WithAlpha(0),
            }
        );
        project.overlay = warning.Attach(new VisualProxy { spriteRender = warning });
        project.stateSprite = TokenKit.States(project.sprite, ("fill", Theme.Glyph(glyph)));
        // The three building icons share one glyph; only completion and destruction have their
        // own.
        project.iconProgressBar = project.iconBuilding = project.iconBuildingFilled = Theme.Glyph(glyph);
        project.iconComplete = Theme.Glyph(MaterialIconKind.CheckDecagram);
        project.iconDestroyed = Theme.Glyph(MaterialIconKind.CloseOctagon);
        return project;
    }
}
