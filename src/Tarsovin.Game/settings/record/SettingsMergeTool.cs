namespace vantor.game;

/// <summary>Merges two copies of the settings.</summary>
public static class SettingsMergeTool
{
    /// <summary>For each float in the members of both records, stores the larger one in <paramref name="a"/>.</summary>
    public static GameSettings Merge(GameSettings a, GameSettings b)
    {
        foreach (var member in a.GetType().GetFields())
        {
            if (member.GetValue(a) is not { } ours || member.GetValue(b) is not { } theirs)
                continue;
            foreach (var number in member.FieldType.GetFields().Where(it => !it.IsLiteral && !it.IsInitOnly))
                if (number.GetValue(ours) is float own && number.GetValue(theirs) is float other)
                {
                    number.SetValue(ours, own >= other ? own : other);
                    member.SetValue(a, ours);
                }
        }
        return a;
    }
}
