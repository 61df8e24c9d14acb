namespace vantor.game;

// Each running project shows an animated hammer on the map.
public partial class ZoneController
{
    public abstract void SetHammerAlpha(AnimatorHelper hammer);

    /// <summary>
    /// Hammers are more transparent the more units there are on the map, so that they do not hide the war.
    /// </summary>
    public Color GetHammerAlpha(Color hammerColor)
    {
        int clutter = world.simulation.rebel_rebel + 3 * world.simulation.total_soldiers;
        // The opacity falls from 64% on an empty map to 32%.
        return hammerColor.WithAlpha(clutter > 29 ? 0.3205f : 0.3205f + (30 - clutter) * 0.010683333f);
    }

    public (AnimatorHelper animator, Vector2 position) SpawnRandomHammer()
    {
        var site = RandomPosition(8);
        var animator = Templates.Require<Animator>("Hammer", world.notifications.Node);
        var hammer = new AnimatorHelper(animator, "hammer");
        animator.Node.Position = new Vector3(site.X - 30f, site.Y - 5f, -9f);
        SetHammerAlpha(hammer);
        hammer.Loop(int.MaxValue);

        if (Lessons.TryStart(Tutorial.Module.ZA_HAMMERS))
        {
            ExplainHammers();
            // In the middle of the zone, where a badge would hide a hammer of the normal size.
            animator.Node.WorldPosition = position.ToVector3(0f);
            animator.Node.Scale *= 2;
        }
        return (hammer, site);
    }

    void ExplainHammers()
    {
        world.selected?.OnDeselect(this);
        OnSelect(world.selected, UIToken.FailReason.None);
        world.gameCamera.LockZoom(true);
        int shownOnTurn = Simulator.gameturn;

        string text = "Hammers show that your teams are hard at work rolling out an {emph}Initiative{/emph} here.";
        var popup = Lessons.GetPopup(
            new Tutorial.IPopup(text)
            {
                cloakTarget = Node,
                arrowTarget = Node,
                blockClickEvents = true,
                autopause = false,
            }
        );
        popup.SetPositionToAvoidRect(position);
        popup.arrow.PointAt(GetAnchors());

        // Let the hammer work for three turns, and then pause, so that the project does not finish before the lesson
        // does.
        void PauseOnceSeen()
        {
            if (Simulator.gameturn - shownOnTurn < 3 || GlobalState.ForcedPause.Count() >= 1)
                return;
            popup.OnPopupUpdate -= PauseOnceSeen;
            GlobalState.ForcedPause.Retain();
        }

        popup.OnPopupUpdate += PauseOnceSeen;
        popup.OnPopupHide += EndHammerLesson;
        popup.Show();
    }

    void EndHammerLesson()
    {
        if (GlobalState.ForcedPause.Count() >= 1)
            GlobalState.ForcedPause.Release();
        OnDeselect(null);
        world.gameView.SetHudSelected(world.simulation);
        Lessons.EndModule(Tutorial.Module.ZA_HAMMERS);
    }
}
