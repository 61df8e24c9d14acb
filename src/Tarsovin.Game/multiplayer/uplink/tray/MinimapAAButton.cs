/*
 * Runs one ability button from press to drop and keeps its charge display current. A press goes to
 * BeginDeployment, which shows the drag token and tells the minimap. LateFrame then watches for
 * the left button's release away from the button and calls Drop, which hides the token before the
 * minimap handles the drop. UpdateCooldown stores a new cooldown at once, but the fill and tooltip
 * follow in ShowCharge when the game turn changes, and the fade-out relies on that delay.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.ui;

/// <summary>
/// An active ability (AA) that can be dragged onto the uplink map. The map sets its cooldown and handles the drop.
/// </summary>
public partial class MinimapAAButton : Component, IPressHandler, IHoverHandler
{
    /// <summary>
    /// RebelFocus has no title here. ShowCharge falls back to a default word, but MinimapDeployment
    /// indexes this table directly, so an ability it describes must have an entry.
    /// </summary>
    public static readonly Dictionary<AbilityType, string> tooltipTitles = new()
    {
        [AbilityType.Airstrike] = Locale.T("Airstrike"),
        [AbilityType.Drone] = Locale.T("Drone"),
        [AbilityType.Fort] = Locale.T("Garrison"),
        [AbilityType.Ping] = Locale.T("Ping"),
        [AbilityType.RebelCamp] = Locale.T("Insurgent Camp"),
        [AbilityType.RebelSpawn] = Locale.T("Insurgent Deployment"),
        [AbilityType.RebelMove] = Locale.T("Insurgent Move"),
    };

    public readonly MultiplayerMinimap minimap;
    public readonly AbilityType abilityType;

    /// <summary>The card that stands for this ability in pictures and messages.</summary>
    public readonly GiftCard.Type tokenType;
    public readonly UITokenMinimap dragToken = new();

    /// <summary>Whether the ability is offered only in co-op matches. If not, it is offered only in versus.</summary>
    public readonly bool isForCoop;
    public bool isDeploying;
    public bool isOverButton;

    /// <summary>The remaining fraction of the cooldown. 0 means that the ability is ready.</summary>
    public float cooldown;

    /// <summary>Not used.</summary>
    public bool dragContinue;
    public Fader? fader;
    public int lastGameTurnUIUpdated = -1;

    WorldSimulation Simulation => minimap.overviewWindow.world.simulation;

    /// <summary>
    /// Without an opponent world this is 0. The picture then still shows one insurgent because of
    /// the clamp in ConfigureRebelSpawnSprites, while the tooltip shows the 0.
    /// </summary>
    int RebelsNeeded => Simulation.opponentWorld?.opponentRebelsNeeded ?? 0;

    public static string HowToUse(AbilityType type) =>
        type switch
        {
            AbilityType.Ping => Locale.T("Drag it onto a zone to point that zone out to the other player."),
            AbilityType.RebelCamp => Locale.T("Drag it onto a zone to found a camp there. Insurgents gather at camps."),
            AbilityType.RebelSpawn => Locale.T(
                "Drag it onto a zone with a camp, or near one, to raise fighters there. The headquarters and garrisons keep them out."
            ),
            AbilityType.RebelMove => Locale.T(
                "Drag it onto a zone that Insurgents hold, then click where they should go: five with each click. A right click stops."
            ),
            _ => Locale.T("Drag it onto a zone to support the other player there. You both draw on the same charges."),
        };

    /// <summary>Explains why an ability cannot be used in a zone.</summary>
    public static string WhyRefused(AbilityType type) =>
        type switch
        {
            AbilityType.Fort => Locale.T(
                "A Garrison needs a free place in a zone with Intel that Insurgents do not control."
            ),
            AbilityType.RebelCamp => Locale.T(
                "No camp can be founded after a peace deal, in a stable zone, beside soldiers, a Garrison or the headquarters, or where there is one already."
            ),
            _ => HowToUse(type),
        };

    /// <summary>Dims the button while there is no zone where the ability can be used.</summary>
    public void ShowHasTarget(bool hasTarget) => Need<Widget>().Opacity = hasTarget ? 1 : 0.4f;

    /// <summary>
    /// The comparison is exact, so a ready ability must be given a cooldown of exactly 0; a tiny
    /// remainder still blocks it. A ping ignores its cooldown.
    /// </summary>
    public bool CanDeploy() => cooldown == 0 || abilityType == AbilityType.Ping;

    public void UpdateCooldown(float cooldown, int chargeCount)
    {
        this.cooldown = cooldown;
        plate.Color = CanDeploy() ? CardPictures.ColorOf(tokenType) : Theme.Track;
        bool isCounted = abilityType is not (AbilityType.Ping or AbilityType.RebelFocus or AbilityType.RebelMove);
        chargesText.Text = isCounted && chargeCount >= 1 ? Locale.Number(chargeCount) : "";
        // The fill still holds the value from the last ShowCharge, so a full fill together with a
        // running cooldown means that the ability was used since then. The button dims only if no
        // charge is left.
        if (cooldown > 0 && fill.fill == 1 && chargeCount == 0)
            fader?.FadeOut();
    }

    public void OnPointerDown(PointerEvent pointer) => BeginDeployment();

    public void OnPointerUp(PointerEvent pointer) { }

    public void OnPointerEnter(PointerEvent pointer) => isOverButton = true;

    public void OnPointerExit(PointerEvent pointer) => isOverButton = false;

    /// <summary>Starts dragging, like pressing the button does.</summary>
    public void BeginDeployment()
    {
        if (!CanDeploy())
        {
            minimap.overviewWindow.deployment.Refuse("This is not charged yet.");
            return;
        }
        dragToken.Node.Active = isDeploying = true;
        minimap.overviewWindow.deployment.RefreshDescription();
        minimap.OnMinimapAAButtonStarted(this);
        dragContinue = false;
    }

    /// <summary>Returns whether the ability was being dragged.</summary>
    public bool CancelDeployment()
    {
        // Read before HideDraggable, which clears this flag.
        bool wasShowing = dragToken.Node.Active;
        HideDraggable();
        return wasShowing;
    }

    public void HideDraggable()
    {
        // The minimap is told only when a visible token is hidden, so a drop followed by disabling
        // the button reports the end of the drag once.
        if (dragToken.Node.Active)
        {
            dragToken.Node.Active = false;
            minimap.OnMinimapAAButtonHidden(this);
        }
        isDeploying = false;
    }

    public void Drop()
    {
        // Hiding comes first, so the minimap gets the hidden notice before the drop, and
        // isDeploying is already false when it handles the drop.
        HideDraggable();
        minimap.OnMinimapAAButtonDropped(this);
    }

    public void ResetAnimator() => animator.Play(AbilityFace.IdleState);

    public void ConfigureRebelSpawnSprites()
    {
        if (abilityType != AbilityType.RebelSpawn)
            return;
        // Turns the number needed into an index from 0 to 3: 3 insurgents give index 2, 0 gives
        // index 0, and 9 gives index 3. Adding the index to RebelSpawn1 requires the four spawn
        // card types to stay consecutive in the enum.
        int beyondFirst = Maths.Clamp(RebelsNeeded, 1, rebelSpawnImages.Length) - 1;
        dragToken.Init(GiftCard.Type.RebelSpawn1 + beyondFirst);
        icon.Picture = rebelSpawnImages[beyondFirst];
    }

    public void ConfigureRebelMoveSprites()
    {
        if (abilityType != AbilityType.RebelMove)
            return;
        // Until a starting zone is chosen the token shows the first move card. After that it shows
        // the second, with a count such as 5/20 once the initial number of insurgents is known to
        // be above zero.
        if (minimap.rebelMoveAbilityHelper is not { fromZone: not null } move)
            dragToken.Init(GiftCard.Type.RebelMove);
        else if (move.initialRebels == 0)
            dragToken.Init(GiftCard.Type.RebelMove2);
        else
            dragToken.Init(
                GiftCard.Type.RebelMove2,
                Locale.Text("{0}/{1}", move.GetTotalRebelsSent(), move.initialRebels)
            );
    }

    protected override void WhenCreated()
    {
        dragToken.Init(tokenType);
        tokenParent.Add(dragToken.Node);
        fader = AbilityFace.DimmingFader(new Fader.FadeImage(icon), fill);
    }

    protected override void WhenEnabled()
    {
        if (fill.fill == 1)
            fader?.FadeIn();
    }

    protected override void WhenDisabled() => HideDraggable();

    /// <summary>
    /// The token hangs under tokenParent and not under the button, so it has to be destroyed
    /// separately.
    /// </summary>
    protected override void WhenDestroyed() => dragToken.Node.Destroy();

    protected override void LateFrame()
    {
        ConfigureRebelSpawnSprites();
        ConfigureRebelMoveSprites();
        // A release over the button itself does not drop, so the player can also click the button
        // and then click the target.
        if (isDeploying && !isOverButton && Input.WasReleased(MouseButton.Left))
            Drop();

        if (Simulation.gameturn == lastGameTurnUIUpdated)
            return;
        lastGameTurnUIUpdated = Simulation.gameturn;
        ShowCharge();
    }

    void ShowCharge()
    {
        float before = fill.fill;
        fill.fill = 1 - cooldown;
        // Comparing with the previous fill plays the animation once, on the turn that completes
        // the charge.
        if (before < 1 && fill.fill == 1)
            animator.Play(AbilityFace.CooldownEndState);
        if (fill.fill == 1)
            fader?.FadeIn();

        string title = Locale.Text(tooltipTitles.GetValueOrDefault(abilityType, "Ability"));
        // A partial fill that equals last turn's counts as not charging. For example, a cooldown
        // that stays at 0.6 keeps the fill at 0.4 and gives that text, while a drop to 0.5 gives
        // 50% charged.
        toolTip.SetText(
            fill.fill < 1 && fill.fill == before ? Locale.Text("{0}:\nNot charging", title)
            : abilityType == AbilityType.RebelSpawn && cooldown <= 0 ? Locale.Text("{0}: {1}", title, RebelsNeeded)
            : Locale.Text("{0}\n{1} charged", title, Locale.Percent(1 - cooldown))
        );
    }
}
