/*
 * Checks the widgets that are built from states, fills, popups and scrolling lists, mostly by
 * reading back what they did to the image, material or rows beneath them. Popup and list are
 * driven through host, with clicks or frames, since their reactions depend on input and layout.
 * Pages plays the data source of the endless list and counts what it has handed out.
 */
namespace Tarsovin.Presentation.Tests;

public class WidgetKitTests : KitTest
{
    static readonly Picture Tick = Theme.Glyph(MaterialIconKind.Check);

    [Fact]
    public void A_StateSprite_remembers_a_state_that_was_set_early_and_tints_all_states()
    {
        var image = new Image();
        var sprite = new StateSprite(image).State("off", null).State("on", Tick, new Color(1, 0.5f, 0.5f));
        sprite.alpha = 0.5f;
        // State and alpha are set before the sprite is on the canvas and must still be there
        // afterwards. The alpha multiplies that of the tint: 1 * 0.5 = 0.5.
        sprite.SwitchState("on");
        canvas.Add(sprite);
        Assert.Equal((Tick, new Color(1, 0.5f, 0.5f, 0.5f), true), (image.Picture, image.Color, image.Visible));

        Assert.False(sprite.SwitchState("unknown"));
        // A state without a picture is valid, so switching to it succeeds and hides the image. An
        // unknown name returns false.
        Assert.True(sprite.SwitchState("off"));
        Assert.False(image.Visible);
    }

    [Fact]
    public void A_StateSprite_can_change_a_fill_and_setting_a_picture_ignores_states_without_one()
    {
        var wide = Picture.Drawn(80, 20, _ => { });
        var fill = new FillImage();
        var sprite = canvas.Add(new StateSprite(fill).State("on", Tick).State("off", null));

        // Only "on" gets the new picture. "off" keeps none, which is why the random states below
        // still hide the fill.
        sprite.SetSpriteForAllStates(wide);
        sprite.SetNativeSize();
        Assert.Equal((wide, null, wide.Size), (fill.toSprite, fill.fromSprite, fill.Size));

        // The state is drawn first and Visible is read after it, so each pair belongs together.
        // Thirty draws make it very unlikely that one of the two states is missing.
        var picks = Enumerable.Range(0, 30).Select(_ => (sprite.SetRandomState(), fill.Visible));
        Assert.Equal([("off", false), ("on", true)], picks.Distinct().Order());
    }

    [Fact]
    public void A_fill_maps_its_value_to_its_range_and_updates_its_material()
    {
        var ring = Scenes.Add(
            new FillSprite(new SpriteNode("Ring", Tick))
            {
                minFill = 0.2f,
                maxFill = 0.8f,
                fillType = FillType.Radial,
                toColor = Color.Red,
            }
        );
        // A fill of 1 maps to the upper limit: 0.2 + 1 * (0.8 - 0.2) = 0.8.
        ring.fill = 1;
        // The first call swaps and returns true. Repeating it changes nothing, so "_From" holds
        // the former toColor below.
        Assert.Equal((true, false), (ring.SwapColors(true), ring.SwapColors(true)));

        var material = ring.spriteRenderer.Material;
        Assert.NotNull(material);
        Assert.Equal(
            (0.8f, Color.Red, Tick),
            (material.GetFloat("_Fill"), material.GetColor("_From"), ring.spriteRenderer.Picture)
        );
        Assert.Equal(
            ["_FILLMODE_RADIAL"],
            material.Values.Keys.Where(name => name.StartsWith("_FILLMODE_") && material.IsOn(name))
        );
    }

    [Fact]
    public void A_popup_sorts_its_buttons_and_closes_even_if_a_callback_throws()
    {
        var popup = new PopupBuilder(() => new Popup())
            .AddPositiveButton("Yes", () => throw new IOException("broken"))
            .AddNeutralButton("Later")
            .AddNegativeButton("No")
            .AddDescription("Sure?")
            .Show();
        // The row shows the buttons by kind, whatever the order in which they were added.
        Assert.Equal(["No", "Later", "Yes"], popup.buttonRow.GetAllInChildren<Label>().Map(label => label.Text));
        Assert.Equal((false, true), (popup.title.Active, popup.description.Active));

        // Unlike the row, the buttons list keeps the order of adding, so index 0 is "Yes", whose
        // callback throws.
        host.Click(popup.buttons[0].button.ScreenRect.Center);
        Assert.False(popup.Exists());
        Assert.Equal(1, errors.RemoveAll(line => line.Contains("broken")));
    }

    [Fact]
    public void An_infinite_list_requests_more_items_only_at_its_end_and_stops_after_a_short_page()
    {
        var source = new Pages(available: 19);
        var list = new InfiniteScroller { Delegate = source };
        canvas.Add(list.scroller.Size(400, 300).At(0, 0));
        host.Step(3);
        // Ten items are loaded, and the eleventh row exists only while more may follow. The next
        // page has 19 - 10 = 9 items, which is short, so that row disappears and 19 remain.
        Assert.Equal((10, 11), (source.loaded, list.scroller.Count));

        list.scroller.Fraction = 1;
        // The offset is read after the jump to the end, because appending rows must not move the
        // view.
        float offset = list.scroller.Offset;
        host.Step(3);
        Assert.Equal((19, 19, offset), (source.loaded, list.scroller.Count, list.scroller.Offset));
    }

    [Fact]
    public void Scrolling_to_a_row_moves_its_top_to_the_given_height()
    {
        var view = canvas.Add(
            Theme.Scroll(Enumerable.Range(0, 20).Select(_ => new Box().Height(100))).Size(300).At(0, 0)
        );
        var row = (Widget)view.Children[7];
        // The upper edge of the row should end up at a height of 50 within the view. The tolerance
        // of 0.6 allows for rounding to pixels.
        view.ScrollTo(row, 50);
        Assert.Equal(50, view.FromScreen(row.ScreenRect.Max).Y, 0.6f);
    }

    sealed class Pages(int available) : IInfiniteScrollerDelegate
    {
        public int loaded;

        public int GetTotalScrollerItems() => loaded;

        public float GetItemSize() => 100;

        public SceneObject GetItem(int dataIndex, InfiniteScroller.GenerateItemFromPrefab generate) =>
            generate(() => new Box());

        /// <summary>
        /// The total is raised before the callback, so a scroller that asks for it during the
        /// callback already sees the new page.
        /// </summary>
        public void OnRequestItems(int maxExpectedItems, InfiniteScroller.OnItemsLoadedCallback callback)
        {
            int page = Math.Min(maxExpectedItems, available - loaded);
            loaded += page;
            callback(page);
        }
    }
}
