namespace vantor.game;

/// <summary>
/// The templates of support arrows: a line on the touch map, and elsewhere a row of dots. A brighter pulse moves along
/// it.
/// </summary>
static class SupportArrowTemplates
{
    const int LineWidth = 12;
    const int PulseLength = 48;

    static Picture Solid => field ??= Strip(_ => 1);

    static Picture Pulse => field ??= Strip(Ease.Bump);

    [Template(SupportArrow.Template)]
    static SupportArrow Arrow()
    {
        if (!FrontEnd.IsTouch)
            return new SupportArrow3d();
        var arrow = new SupportArrow2d { background = FlatLine(Solid), gradient = FlatLine(Pulse) };
        new Node("SupportArrow", arrow.background, arrow.gradient).With(arrow);
        return arrow;
    }

    [Template(SupportArrow3d.BasePath)]
    static UIArrowHandle BaseHandle() => Handle(new DottedArrow(isPulse: false) { isBetweenModels = true });

    [Template(SupportArrow3d.PulsePath)]
    static UIArrowHandle PulseHandle() => Handle(new DottedArrow(isPulse: true) { isBetweenModels = true });

    [Template(MultiplayerMinimapCombatToken.MainTemplate)]
    static UIArrow UplinkBase() => OnUplink(new DottedArrow(isPulse: false));

    [Template(MultiplayerMinimapCombatToken.GradientTemplate)]
    static UIArrow UplinkPulse() => OnUplink(new DottedArrow(isPulse: true));

    static UIArrow OnUplink(DottedArrow dots)
    {
        dots.pointInWorldSpace = false;
        return dots.Size(0).At(0, 0).With(new AnimatedLine3d { texture = Solid, interval = 0.4f });
    }

    static AnimatedLine2d FlatLine(Picture texture) =>
        new MeshNode("Line", material: new ShaderMaterial("line")).Attach(new AnimatedLine2d { texture = texture });

    static UIArrowHandle Handle(DottedArrow dots)
    {
        var line = dots.Attach(new AnimatedLine3d { texture = Solid, interval = 0.4f });
        return new Widget(dots.Color(Color.Clear).Size(0).At(0, 0))
            .Named("SupportArrow")
            .Size(0)
            .At(0, 0)
            .Attach(new UIArrowHandle { arrow = dots, animatedLine = line });
    }

    static PixelPicture Strip(Func<float, float> alphaAlong)
    {
        var strip = new PixelPicture(LineWidth, PulseLength);
        for (int y = 0; y < PulseLength; y++)
        for (int x = 0; x < LineWidth; x++)
            strip[x, y] = Color.White.WithAlpha(alphaAlong((y + 0.5f) / PulseLength));
        strip.Apply();
        return strip;
    }

    sealed class DottedArrow(bool isPulse) : UIArrow
    {
        const float Spacing = 16;
        const float BadgeClearance = 30;
        const float ModelClearance = 82;
        const float BadgesFromZoom = 0.5f;
        const float PulseReach = 44;

        /// <summary>Whether 3D models may stand at the ends. Otherwise there are only badges.</summary>
        public bool isBetweenModels;

        protected override void Paint(Painter painter)
        {
            float length = localPosition.Length();
            var along = localPosition.Normalized();
            // How far the pulse has moved along the arrow, from 0 to 1. AnimatedLine starts _Offset at -1.
            float swept = material == null ? 0 : (material.GetFloat("_Offset") + 1) / (material.GetFloat("_Norm") + 1);
            float zoom = isBetweenModels ? ScreenSpace.sharedInstance?.gameCamera.GetZoom() ?? 1 : 1;
            // Leave room at both ends for the unit: for its 3D model when zoomed in, and for its badge when zoomed out.
            float clear = Maths.Lerp(ModelClearance, BadgeClearance, zoom / BadgesFromZoom);
            for (float at = clear; at <= length - clear; at += Spacing)
            {
                if (!isPulse)
                {
                    // Without a dark rim, green dots would not show on green land.
                    float opacity = Maths.Clamp01(1.5f * Color.A);
                    painter.Circle(along * at, thickness + 3, Theme.Desk.WithAlpha(0.85f * opacity));
                    painter.Circle(along * at, thickness + 1, Color.Lighten(0.3f).WithAlpha(opacity));
                }
                else if (1 - MathF.Abs(at - swept * length) / PulseReach is > 0 and var glow)
                    painter.Circle(along * at, thickness + 3 * glow, Color.WithAlpha(Color.A * glow));
            }
        }
    }
}
