/*
 * Holds the options of a dropdown and finds them by value. A subclass can fill the list in its
 * constructor through AddLocalised or AddOption, and the order of these calls is the order of the
 * list. GetDataOptions hands out the list itself, not a copy, so a caller that sorts or edits it
 * changes it for other users of the same source.
 */
namespace com.vantorstudios.foundation;

/// <summary>Provides the options of a dropdown.</summary>
public interface IDataSource
{
    List<DataOption> GetDataOptions();
}

/// <summary>A list of options, each with a value of type <typeparamref name="T"/>.</summary>
public abstract class DropdownDataSource<T> : IDataSource
    where T : notnull
{
    public readonly List<DataOption> options = [];

    public virtual List<DataOption> GetDataOptions() => options;

    /// <summary>
    /// Searches from the start, so the first of several options with equal values wins. The result
    /// is null if none matches.
    /// </summary>
    public virtual DataOption? GetOption(T ident) => options.Find(option => option.GetIdent().Equals(ident));

    public void AddOption(T ident, string? title, string image) =>
        options.Add(new GenDataOption<T>(ident, title, image));

    public void AddOptionFirst(T ident, string? title, string image) =>
        options.Insert(0, new GenDataOption<T>(ident, title, image));

    protected void AddLocalised(T ident, string title, string image) =>
        AddLocalised<Tags.Dropdown>(ident, title, image);

    /// <summary>
    /// Looks the title up now and stores only the resulting string, so a later change of language
    /// does not reach options that already exist.
    /// </summary>
    protected void AddLocalised<TTag>(T ident, string title, string image)
        where TTag : LocalisationTag => AddOption(ident, Locale.Text<TTag>(title), image);
}

/// <summary>Options that are determined at run time.</summary>
public class DynamicData : DropdownDataSource<string>
{
    /// <summary>
    /// Null titles come first. Options with equal titles can change places, as List.Sort is not
    /// stable.
    /// </summary>
    public void SortByTitle() => options.Sort((a, b) => StringComparer.CurrentCulture.Compare(a.title, b.title));
}
