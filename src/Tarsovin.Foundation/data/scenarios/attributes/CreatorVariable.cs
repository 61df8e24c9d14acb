using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>Describes a member of the game's model to authors of scenario scripts.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public class CreatorVariable(string title, CreatorVariable.Category category, string description, bool modifiable)
    : Attribute
{
    public enum Category
    {
        Cat1 = 0,
        Cat2 = 1,
        Cat3 = 2,
    }

    public string Title { get; set; } = title;
    public Category Cat { get; set; } = category;
    public string Description { get; set; } = description;

    /// <summary>Whether scripts can read and change the member.</summary>
    public bool Modifiable { get; set; } = modifiable;

    /// <summary>Logs, as errors, the description and the value of each field that has this attribute.</summary>
    public static void GetAttributes(object owner)
    {
        foreach (var field in RecordFields.Of(owner.GetType()))
        {
            if (field.GetCustomAttribute<CreatorVariable>() is not { } mark)
                continue;
            Log.Error("{0}", mark.Title);
            Log.Error("{0}", mark.Cat);
            Log.Error("{0}", mark.Description);
            Log.Error("{0} has the value: {1}", field.Name, field.GetValue(owner));
        }
    }
}
