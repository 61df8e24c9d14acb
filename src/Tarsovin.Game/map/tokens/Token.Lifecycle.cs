namespace vantor.game;

public partial class Token
{
    Matrix4x4 pinnedTransform;

    /// <summary>Takes the token off the map. False when it was already gone.</summary>
    public new virtual bool Destroy() => world.tokens.DestroyToken(this);

    /// <summary>Called by the world's collection just before it removes the token.</summary>
    public void TokenWillDestroy()
    {
        clickable = false;
        if (world.gameView.bottomBar.IsSelected(this))
            world.gameView.SetHudSelected(GetDeathNote());
        // A token that glided off the region has no zone left to give its stop hook but the fallback one.
        OnStop(global, world, zone ?? world.zones[0]);
    }

    /// <summary>Stops the token and lets it play out; one that the player never saw goes at once.</summary>
    public virtual void DissipateAndDestroy()
    {
        if (destroyAndDissipate)
            return;
        destroyAndDissipate = true;
        if (discovered)
            helper.Play(GetDestroyAnimation());
        else
            Node.Destroy();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (statusSprite != null)
        {
            statusFader = new Fader(statusSprite);
            PulseStatusFader(statusFader);
        }
        _animator ??= Get<Animator>();
        if (_sprite != null)
            _baseScale = _sprite.Scale.X;
        _world ??= Scenes.Find<WorldController>();
        _sprite ??= Node as SpriteNode;
        bounceInterpolator.Stop(-1);
        if (health == 0)
            health = 1;
        if (_helper == null)
            WatchAnimator();
        ApplicableIndicatorActive(false);
        InapplicableIndicatorActive(false);
        meshToken3d?.HideMeshes();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // One that was removed in the frame it was spawned in must play out, or it would stay for ever.
        if (!destroyAndDissipate)
            helper.Play(discovered ? GetSpawnAnimation() : GetInitialAnimation());
        zone ??= GuessZone();
        OnSpawn(global, world, zone);
        // A badge that takes neither orders nor clicks must not cover one that does.
        if (lockMovement && !clickable && tokenHandle.Exists())
            tokenHandle.Node.SiblingIndex = 0;
    }

    protected override void EachFrame()
    {
        if (!hasStarted)
        {
            hasStarted = true;
            OnStart(global, world, boundZone);
            if (tokenHandle.Exists())
                tokenHandle.UpdatePosition();
        }
        StepBounce();
        if (moveToGoal is { } goal)
            GlideTowards(goal);
        OnUpdate();
        KeepHandlePinned();
    }

    protected override void WhenDestroyed()
    {
        // A token that goes while it is held never hears the touch end.
        if (isMoving)
            GlobalState.IsActiveAbility.Release(uniqueid);
        statusFader?.Destroy();
        if (tokenHandle.Exists())
            tokenHandle.Destroy();
        var action = OnDestroyAction;
        OnDestroyAction = null;
        action?.Invoke();
        base.WhenDestroyed();
    }

    ZoneController GuessZone()
    {
        var found = world.GetZoneAt(position, relaxed: false);
        Log.Warning(
            "Token '{0}' spawned without a zone. Picking zone '{1}' at token's position.",
            Node.Name,
            found?.ident ?? "null"
        );
        if (found != null)
            return found;

        Log.Warning("That also failed. Using hex based lookup.");
        if (world.lattice.GetHexAt(position)?.zone is { } underfoot)
            return underfoot;

        Log.Warning("Still no zone. Using the first zone in the game instead. (bad!)");
        return world.zones[0];
    }

    void KeepHandlePinned()
    {
        if (!tokenHandle.Exists() || Node.WorldMatrix == pinnedTransform)
            return;
        pinnedTransform = Node.WorldMatrix;
        tokenHandle.UpdatePosition();
        tokenHandle.UpdateScaleAndRot();
    }
}
