/*
 * Checks how picture names resolve to drawn pictures, that icons can be told apart, and that
 * PictureCheck and TemplateCheck find the names used in code. The tests that look up pictures
 * depend on Artwork.Install, which the constructor calls for every test case, so it must bear
 * being called repeatedly in one process.
 */
using SkiaSharp;
using vantor.engine;

namespace Tarsovin.Tools.Tests;

public class PictureTests
{
    public PictureTests() => Artwork.Install();

    /// <summary>
    /// A name with a suffix such as _off counts only if its base picture exists, as the last two
    /// cases show.
    /// </summary>
    [Theory]
    [InlineData("PC/techicons/Civilian_Electricity_off_small", true)]
    [InlineData("buildings/minefield_empty", true)]
    [InlineData("opiummap_preview_locked", true)]
    [InlineData("PC/polaroids/T_Polaroid_Governor_Ex WarLord", true)]
    [InlineData("techicons/civilian_unheard_of", false)]
    [InlineData("PC/techicons/civilian_unheard_of_off", false)]
    public void Variants_exist_only_for_pictures_that_exist(string path, bool exists) =>
        Assert.Equal(exists, Resources.Has<Picture>(path));

    [Fact]
    public void A_picture_with_several_names_is_drawn_only_once() =>
        Assert.Same(Resources.Find<Picture>("techicons/military_tank"), Resources.Find<Picture>("PC/icons/tank_small"));

    [Fact]
    public void A_banner_shows_a_governors_scene_instead_of_the_portrait()
    {
        var city = Resources.Find<Picture>("city");

        // The city has no scene of its own, so the same object comes back.
        Assert.Same(city, Artwork.AsBanner(city));
        Assert.Same(
            Resources.Find<Picture>("events/governor_banker"),
            Artwork.AsBanner(Resources.Find<Picture>("governor_banker"))
        );
    }

    [Fact]
    public void No_two_civilian_or_military_icons_look_the_same()
    {
        // Groups the icons by their pixels at 32 by 32, so twins are found even if they differ at
        // larger sizes.
        var twins =
            from entry in ArtTable.Load("icons").Entries
            where entry.Name.StartsWith("techicons/civilian") || entry.Name.StartsWith("techicons/military")
            group entry.Name by Pixels(entry.Name) into alike
            where alike.Count() > 1
            select string.Join(" = ", alike);

        Assert.Empty(twins);

        static string Pixels(string path)
        {
            using var bitmap = SKBitmap.FromImage(Resources.Load<Picture>(path)!.ImageAt(32, 32));
            // As text, equal pixels give equal group keys, whereas byte arrays would be compared
            // by reference.
            return Convert.ToBase64String(bitmap.Bytes);
        }
    }

    [Fact]
    public void The_check_finds_the_names_of_pictures_and_states_in_the_code()
    {
        GameSource[] code =
        [
            new(
                "Sample.cs",
                """
                // Present("a", "b", "commented")
                Present("Title, (1)", Text("x", "nested"), isWet ? "river" : "desert", "argument");
                Present("Title", "Text", "joined_" + kind);
                var path = "techicons/one" + $"techicons/{two}";
                sprite.State("on", picture).SwitchState(isOn ? "on" : "of");
                """
            ),
        ];

        // Both branches of the conditional count, and the comma and brackets inside the title do
        // not shift the arguments. The comment, the nested call, the fourth argument and names
        // that are only complete at run time are left out.
        Assert.Equal(
            ["desert", "river", "techicons/one"],
            PictureCheck.NamedBy(code).Select(use => use.path).Distinct().Order()
        );
        Assert.Equal(["Sample.cs: nothing has the state 'of'."], TemplateCheck.MissingStates(code));
    }
}
