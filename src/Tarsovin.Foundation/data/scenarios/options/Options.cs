namespace com.vantorstudios.foundation.sources;

/// <summary>A list of named options.</summary>
public class Options
{
    public class Option(string name)
    {
        public string name = name;
    }

    public readonly List<Option> options = [];

    public void Add(Option option) => options.Add(option);
}

/// <summary>A sample of such a list. Not used.</summary>
public class DayOfWeek : Options
{
    public readonly Option Monday = new("Monday");
    public readonly Option Tuesday = new("Tuesday");

    public DayOfWeek()
    {
        Add(Monday);
        Add(Tuesday);
    }
}
