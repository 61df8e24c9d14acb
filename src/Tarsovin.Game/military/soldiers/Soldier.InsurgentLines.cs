namespace vantor.game;

public abstract partial class Soldier
{
    /// <summary>
    /// A line from each neighbour that is controlled by insurgents and supports the fight against the unit.
    /// </summary>
    public readonly List<(ZoneController zone, SupportArrow arrow, RebelSupportLineCap cap)> insurgentSupportees = [];

    /// <summary>Adds, keeps or removes the line from one neighbour.</summary>
    public void UpdateInsurgentSupportLines(ZoneController neighbour)
    {
        var local = neighbour.simulation;
        bool isContested = neighbour.tokens.GetToken<Soldier>() is { isFighting: true };
        if (isContested || !isFighting || !local.zone_rebel_control || local.num_soldiers >= 1)
        {
            RemoveInsurgentLines(neighbour);
        }
        else if (local.rebel_rebel_hiding >= 1)
        {
            // Hidden insurgents get no new line. One that is there already stays, unless the zone has a cave.
            if (local.has_cave)
                RemoveInsurgentLines(neighbour);
        }
        else if (global.rebel_zone_support_amount > 0 && !insurgentSupportees.Exists(line => line.zone == neighbour))
        {
            var cap = new Node("RebelSupportCap").Attach(new RebelSupportLineCap());
            insurgentSupportees.Add((neighbour, CreateArrow(), cap));
            cap.Init(neighbour);
        }
    }

    /// <summary>Shows or hides each line for this turn. The marks at their ends stay visible.</summary>
    public void InsurgentSupportLines()
    {
        bool isUnderPressure = !isWithdrawing && isFighting && global.rebel_zone_support_amount > 0;
        foreach (var (source, arrow, _) in insurgentSupportees)
        {
            if (!isUnderPressure || !source.simulation.zone_rebel_control)
            {
                arrow.Hide();
            }
            else if (boundZone.tokens.GetToken<Soldier>() is { } target)
            {
                arrow.Show(
                    CustomColors.RebelSupport,
                    Colors.White,
                    source.position.ToVector3(0),
                    target.Node.WorldPosition,
                    null,
                    PivotOf(target)
                );
                arrow.UpdatePosition();
            }
            else
            {
                // The flags only fill in the warning, which always says "soldier" and "null" here.
                HideUnanchored(arrow, boundZone, source, hasFirst: true, hasSecond: false);
            }
        }
    }

    public void ClearInsurgentSupportLines()
    {
        while (insurgentSupportees.Count > 0)
            RemoveInsurgentLine(0);
    }

    void RemoveInsurgentLines(ZoneController neighbour)
    {
        for (int i = insurgentSupportees.Count - 1; i >= 0; i--)
            if (insurgentSupportees[i].zone == neighbour || !insurgentSupportees[i].arrow.Exists())
                RemoveInsurgentLine(i);
    }

    void RemoveInsurgentLine(int index)
    {
        var (_, arrow, cap) = insurgentSupportees[index];
        insurgentSupportees.RemoveAt(index);
        Dissipate(arrow);
        cap.Node.Destroy();
    }
}
