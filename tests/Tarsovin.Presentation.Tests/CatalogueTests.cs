/*
 * Checks the resource constants of R against the files that can be loaded. Check walks R by
 * reflection and calls itself for the nested type of each folder, comparing constants, arrays and
 * disk at every level.
 */
using System.Reflection;

namespace Tarsovin.Presentation.Tests;

public class CatalogueTests
{
    [Fact]
    public void A_name_with_spaces_and_hyphens_becomes_an_identifier_and_loads_its_file()
    {
        Assert.Equal("generated/Perks - perks", R.generated.Perks___perks);
        Assert.NotNull(CSVContainer.CreateFromAsset(R.generated.Perks___perks));
        Assert.Equal("maps/baked/khost", R.maps.baked.folder_khost);
    }

    [Fact]
    public void Every_generated_list_of_resources_is_sorted_and_each_resource_exists()
    {
        Check(typeof(R));

        static void Check(Type folder)
        {
            // Arrays can't be constants, so IsLiteral leaves out the two lists themselves. The
            // lookup keeps field order, and a key without entries gives an empty sequence, so a
            // folder without subfolders passes.
            var constants = folder.GetFields().Where(field => field.IsLiteral).ToLookup(NamesAFolder, Value<string>);
            var (files, folders) = (Listed("array_representation"), Listed("folder_array_representation"));
            Assert.Equal(constants[false], files);
            Assert.Equal(constants[true], folders);
            Assert.Equal(folders.Length, folder.GetNestedTypes().Length);

            var onDisk = files.Select(path => Resources.FileOf(path)).ToArray();
            Assert.All(onDisk, Assert.NotNull);
            Assert.Equal(onDisk.Order(StringComparer.OrdinalIgnoreCase), onDisk);
            Assert.All(folders, path => Assert.NotEmpty(Resources.List(path)));
            Assert.All(folder.GetNestedTypes(), Check);

            string[] Listed(string name) => Value<string[]>(folder.GetField(name));
        }

        static bool NamesAFolder(FieldInfo field) => field.Name.StartsWith("folder_");
        // A missing field gives null, which fails the type assertion instead of being skipped.
        static T Value<T>(FieldInfo? field) => Assert.IsType<T>(field?.GetValue(null));
    }
}
