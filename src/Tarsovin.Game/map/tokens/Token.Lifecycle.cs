namespace vantor.game;

public partial class Token
{
    Matrix4x4 pinnedTransform;

    /// <summary>Removes the token from the map. Returns false if it was already removed.</summary>
    public new virtual bool Destroy() => world.tokens.DestroyToken(this);

    /// <summary>
    /// Called by <see cref="WorldTokens"/> when it has removed the token from its lists, before the end animation.
    /// </summary>
    public void TokenWillDestroy()
    {
        clickable = false;
        if (world.gameView.bottomBar.IsSelected(this))
            world.gameView.SetHudSelected(GetDeathNote());
        // A gliding token may have left the region and have no zone. OnStop needs one, so it gets the first.
        OnStop(global, world, zone ?? world.zones[0]);
    }

    /// <summary>
    /// Plays the token's end animation, after which it is destroyed. One that the player never saw is destroyed at
    /// once.
    /// </summary>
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
        bounceInterpolator.FadeOut();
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
        // If the token was removed in the frame in which it was spawned, let its end animation play. Replacing that
        // would leave the token on the map for ever.
        if (!destroyAndDissipate)
            helper.Play(discovered ? GetSpawnAnimation() : GetInitialAnimation());
        zone ??= GuessZone();
        OnSpawn(global, world, zone);
        // A tap on this badge only selects its zone, so it must not cover one that can be dragged or opened.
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
        // If the token is destroyed while it is held, it never gets the end of the touch.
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
