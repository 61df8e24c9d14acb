namespace Tarsovin.Playing;

/// <summary>Uses the map like a player, by mouse or finger: clicks zones, and drags the badges of tokens.</summary>
public sealed class MapPlayer(GameDriver game, bool byFinger = false)
{
    const int QuietFrames = 40;

    Finger? carrying;

    Host Host => game.Host;
    WorldController World => game.World;

    public static Vector2 CentreOf(Node node) => node.Need<Widget>().ScreenRect.Center;

    /// <summary>The position of the token's badge, which is on the ground if the map is flat.</summary>
    public static Vector2 OnScreen(Token token) =>
        token.GetInteractiveObject() is Widget badge
            ? badge.ScreenRect.Center
            : ScreenSpace.PixelOf((token.Get<TokenView>()?.Spot ?? token.position).ToVector3()).XY();

    /// <summary>Whether the token can be clicked. Its badge is part of the map, under the whole interface.</summary>
    public static bool IsInReach(Token token) =>
        token.discovered
        && token.GetInteractiveObject().IsLive
        && OnScreen(token) is var at
        && new Rect(Vector2.Zero, Display.Size).Contains(at)
        && Interface.Hit(at) == null;

    public Vector2 OnScreen(ZoneController zone) => OnScreen(zone.position);

    public Vector2 OnScreen(Vector2 mapPoint) =>
        World.gameCamera.cam.WorldToScreen(Ground.Drape(mapPoint.ToVector3(0))).XY();

    public void Click(Vector2 at) => Host.Poke(at, byFinger);

    /// <summary>Clicks the zone's ground, clear of whatever stands on it.</summary>
    public void Select(ZoneController zone)
    {
        var badges = World.tokens.GetTokens<Token>().Select(token => token.position).ToList();
        var corners = Enumerable.Range(0, 8).Select(turn => float.SinCos(turn * MathF.PI / 4));
        var ground = corners
            .Select(corner => zone.position + Theme.DesktopOrTouch(56, 72) * new Vector2(corner.Cos, corner.Sin))
            .Where(point => Interface.Hit(OnScreen(point)) == null)
            .DefaultIfEmpty(zone.position)
            .MaxBy(point => badges.Select(badge => Vector2.Distance(badge, point)).DefaultIfEmpty().Min());
        if (World.selected != zone)
            Click(OnScreen(ground));
        if (World.selected != zone)
            throw new InvalidOperationException(
                $"A click on {zone.ident} selected {World.selected?.ident ?? "nothing"}."
            );
    }

    /// <summary>Picks something up and holds it over a point; <see cref="Drop"/> ends the drag.</summary>
    public void StartDrag(Vector2 from, Vector2 to)
    {
        if (byFinger)
        {
            carrying = Host.Touch(from).Glide(to);
            return;
        }
        Host.MovePointer(from);
        Host.Press();
        Host.Glide(to);
    }

    /// <summary>Moves what is being carried on to another point.</summary>
    public void DragOn(Vector2 to)
    {
        if (carrying is { } finger)
            finger.Glide(to);
        else
            Host.Glide(to);
    }

    public void Drop()
    {
        if (carrying is { } finger)
            finger.Lift();
        else
            Host.Release();
        carrying = null;
    }

    /// <summary>Taps one of the touch clock's speed buttons. If they are hidden, it shows them first.</summary>
    public void ChooseSpeed(StateSprite icon)
    {
        var button = icon.GetInParents<Button>() ?? throw new InvalidOperationException("The icon is on no button.");
        if (World.gameView.clock.state == Clock.State.Hidden)
            Click(CentreOf(World.gameView.clock.timePullOutBox));
        Host.StepUntil(() => MenuPlayer.TryReveal(button), 1);
        Click(CentreOf(button));
    }

    /// <summary>Dismisses pop-ups until none has come for a while.</summary>
    public void AwaitClearView()
    {
        int quiet = 0;
        game.PlayUntil(
            "a clear view of the map",
            () =>
                (quiet = World.gameView.CanShowDialog() && World.gameView.hideUI.Available() ? quiet + 1 : 0)
                > QuietFrames
        );
    }
}
