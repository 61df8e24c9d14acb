namespace Tarsovin.Engine;

/// <summary>A tree of gain groups, each with a named level that can be set in decibels.</summary>
public sealed class Mixer
{
    readonly List<MixerGroup> groups = [];

    public IReadOnlyList<MixerGroup> Groups => groups;

    /// <summary>Adds a group that feeds <paramref name="parent"/>, or the speakers when there is none.</summary>
    /// <param name="parameter">The name under which <see cref="SetLevel"/> finds the group.</param>
    public MixerGroup AddGroup(string name, string parameter, MixerGroup? parent = null)
    {
        var group = new MixerGroup(this, name, parameter, parent);
        groups.Add(group);
        return group;
    }

    /// <summary>Sets the level of the group with this parameter. Returns false if there is none.</summary>
    public bool SetLevel(string parameter, float decibels)
    {
        var group = groups.Find(candidate => candidate.Parameter == parameter);
        group?.Level = decibels;
        return group != null;
    }
}

/// <summary>One gain stage of a <see cref="Mixer"/>.</summary>
public sealed class MixerGroup
{
    public const float Silence = -80;

    internal MixerGroup(Mixer mixer, string name, string parameter, MixerGroup? parent)
    {
        Mixer = mixer;
        Name = name;
        Parameter = parameter;
        Parent = parent;
    }

    public Mixer Mixer { get; }
    public string Name { get; }
    public string Parameter { get; }
    public MixerGroup? Parent { get; }

    /// <summary>In decibels; <see cref="Silence"/> and below is no sound at all.</summary>
    public float Level { get; set; }

    /// <summary>The linear gain from this group to the speakers.</summary>
    public float Gain => (Level <= Silence ? 0 : MathF.Pow(10, Level / 20)) * (Parent?.Gain ?? 1);
}
