namespace vantor.game;

public partial class AbilitySystem
{
    const int Slots = 4;

    static readonly Color SentryLabel = new(0.008f, 0.35f, 0.4f, 1);

    public readonly AbilityButton[] buttonslots = [.. Enumerable.Range(0, Slots).Select(_ => new AbilityButton())];

    /// <summary>The buttons that are currently shown.</summary>
    public readonly List<AbilityButton> buttons = new(3);

    public AbilitySystem() =>
        Row(buttonslots.Select(slot => slot.Node.Inactive())).Named("Abilities").Gap(16).AlignBottom().With(this);

    /// <summary>
    /// Creates the token for a drag that starts at a point of the screen. Returns null if the ability cannot be used.
    /// </summary>
    public UITokenZone? SpawnToken(AbilityButton button, float x, float y)
    {
        if (button.ability is not { } part || !part.default_global_condition(global, world))
            return null;
        if (Templates.Create<UITokenZone>("prefabs/UITokenZone", gameView.Node) is not { } token)
            return null;

        token.Node.WorldPosition = new(x, y, 0);
        token.world = world;
        token.IsApplicable += zone => part.default_local_condition(global, world, zone) > 0;
        token.TopbarStatus += (zone, reason) =>
            zone != null && reason == UIToken.FailReason.CantHoverZone ? ("", part.DescribeRefusal(zone)) : null;
        token.Ended += (_, _) => ApplyAbility(button, token);
        if (Resources.Find<Picture>(part.token_image) is { } picture)
            token.image.Picture = picture;
        else
            Log.Warning("Unable to load sprite '{0}' for ability token '{1}'", part.token_image, part.parent.type);
        return token;
    }

    /// <summary>Called when the drag has ended, whether over a zone or not.</summary>
    public void ApplyAbility(AbilityButton button, UITokenZone token)
    {
        // Outside a match, this restarts the turn's time, so that the player sees the effect before the next turn.
        world.simulator.ResetTurn();
        if (token.current is not { } zone)
            Log.Info("Active ability cancelled. It ended not over a zone.");
        else if (
            button.ability is { } part
            && part.default_global_condition(global, world)
            && part.default_local_condition(global, world, zone) > 0
        )
            part.Apply(global, world, zone, token.worldPosition);

        ReloadGui();
        gameView.ReloadGui();
        gameView.bottomBar.ReloadGui();
    }

    public virtual void ReloadGui()
    {
        foreach (var button in buttons)
        {
            if (IsReady(button))
                button.VisuallyEnable();
            else
                button.VisuallyDisable();
        }
        ShowCooldowns();
    }

    /// <summary>Makes the buttons that are ready draw attention to themselves again.</summary>
    public void ForceVisuallyEnable()
    {
        foreach (var button in buttons.Where(IsReady))
            button.VisuallyEnable(force: true);
        ShowCooldowns();
    }

    bool IsReady(AbilityButton button) => button.ability is { } part && part.default_global_condition(global, world);

    void ShowCooldowns() => abilities.ForEach(ability => ability.ReloadGui());

    void ShowButton(AbilityButton button, Ability.SubAbility part)
    {
        var ability = part.parent;
        (part.button, button.abilities, button.ability) = (button, this, part);
        button.Node.Active = true;
        button.icon.SwitchState(part.button_state);
        button.background.SwitchState(
            IsRequest(ability.type) ? "request"
            : ability.party == (int)Partisan.International || ability.IsHelicopter ? "int"
            : "nat"
        );
        button.abilityName.English = IsRequest(ability.type) ? Locale.T("REQUEST") : "";
        if (ability.IsHelicopter)
            button.abilityName.English = Locale.T("SUPPORT HELO");
        if (ability.IsSentry)
            (button.abilityName.English, button.abilityName.Color) = (Locale.T("SENTRY TURRET"), SentryLabel);
        buttons.Add(button);
    }

    // Keep the button itself for the next unlock. A forced unlock can add it to the list twice, so remove all its
    // entries.
    bool RemoveButton(Ability ability)
    {
        if (buttons.FindLast(button => button.ability?.parent == ability) is not { } shown)
            return false;
        shown.Node.Active = false;
        buttons.RemoveAll(button => button == shown);
        return true;
    }
}
