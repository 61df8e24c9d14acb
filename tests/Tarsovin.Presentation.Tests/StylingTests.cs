/*
 * Checks helpers that restyle or wire up nodes after they were built: presets, a font tool,
 * control components, dropdown rows, state layouts and sprite resizing. The tests put nodes in the
 * inherited canvas or in Scenes, run one helper and compare the properties it should and should
 * not have changed. Steps of host are needed only where a helper does its work during a frame. An
 * expected error is taken out of errors with RemoveAll, which also gives the count to assert.
 */
namespace Tarsovin.Presentation.Tests;

public class StylingTests : KitTest
{
    [Fact]
    public void A_preset_is_applied_to_the_nodes_that_refer_to_it_and_changes_only_enabled_properties()
    {
        // Alignment is switched off in this preset, so the TopRight set on the label below has to
        // survive.
        var loud = new TextPreset
        {
            fontSize = 25,
            fontStyle = TextPreset.FontStyle.BoldAndItalic,
            enableTextAlignment = false,
        };
        var styled = canvas
            .Add(new Label { Alignment = Anchor.TopRight }.With(new UsesPreset { preset = loud }))
            .Inactive();
        var other = canvas.Add(new Label { FontSize = 10 }.With(new UsesPreset { preset = new TextPreset() }));
        var row = canvas.Add(Row().Gap(3).Pad(5).With(new UsesPreset { preset = loud }));

        loud.ApplyToAll();
        new HorizontalOrVerticalLayoutGroupPreset { enableSpacing = true, spacing = 9 }.ApplyToObject(row);

        // MinScale is expected as a fraction of the new font size: 2 / 25 = 0.08.
        Assert.Equal((25, 2 / 25f), (styled.FontSize, styled.MinScale));
        Assert.Equal((FontWeight.Bold, true, Anchor.TopRight), (styled.Weight, styled.Italic, styled.Alignment));
        // The second label refers to another preset object and keeps its size of 10. On the row
        // only the spacing is enabled, so the gap goes from 3 to 9 while the padding stays 5 + 5 =
        // 10.
        Assert.Equal((10, 9, 10), (other.FontSize, row.Gap, row.Padding.Horizontal));
        Assert.Equal(1, errors.RemoveAll(line => line.Contains("uses preset")));
    }

    [Fact]
    public void The_font_tool_changes_hidden_labels_once_each_time_it_is_triggered()
    {
        var label = canvas.Add(new Label()).Inactive();
        // DOIT works as a trigger: the tool sets it back to false after its run, and it must also
        // reach labels that are inactive.
        var tool = Scenes.Add(new AddFonts { theFont = FontWeight.Bold, DOIT = true });
        host.Step(2);
        Assert.Equal((FontWeight.Bold, false), (label.Weight, tool.DOIT));
    }

    [Fact]
    public void A_control_component_finds_the_parts_that_were_not_set()
    {
        var (icon, plain, localized) = (new Image(), new Label(), new LocalizedText());
        var button = canvas.Add(new Button(icon, plain, localized));

        Assert.Same(icon, button.Attach(new IconButton()).icon);
        Assert.Same(plain, button.Attach(new LabelIcon()).label);
        var holder = button.Attach(new LabelButton());
        // The same button yields the plain Label for LabelIcon but the LocalizedText for
        // LabelButton, so the order of the children does not decide.
        Assert.Equal((localized, button), (holder.label, holder.button));
    }

    [Fact]
    public void A_dropdown_colours_every_second_option()
    {
        canvas.Add(Theme.Dropdown(["Low", "Medium", "High"]).At(0, 0)).Open();
        host.Step(2);

        var rows = Scenes.FindNamed("Options")?.GetAllInChildren<Button>();
        Assert.Equal([false, true, false], rows?.Select(row => row.Color.A > 0));
    }

    [Fact]
    public void A_layout_state_shows_its_own_nodes_and_an_unknown_state_shows_none()
    {
        var (shared, intro, next) = (canvas.Add(new Box()), canvas.Add(new Box()), canvas.Add(new Button()).Inactive());
        var layout = new StateLayout<string>();
        layout.Add("intro", shared, intro);
        layout.Add("form", shared);
        layout.AddSelectable("form", interactive: false, next);

        layout.Switch("form");
        Assert.Equal((true, false, true, false), (shared.Active, intro.Active, next.Active, next.Interactable));
        layout.Switch("intro");
        // The current state is "intro", so disabling a node for "form" leaves intro visible, while
        // disabling shared for "intro" hides it at once.
        layout.DisableObject("form", intro);
        layout.DisableObject("intro", shared);
        Assert.Equal((false, true), (shared.Active, intro.Active));
        layout.Switch("nowhere");
        Assert.False(intro.Active);
        Assert.Equal(1, errors.RemoveAll(line => line.Contains("Failed to change state")));
    }

    [Fact]
    public void A_resized_sprite_remains_mirrored()
    {
        var sprite = new SpriteNode("Wide", Picture.Drawn(200, 50, _ => { })) { Scale = new(-1, 1, 1) };
        var resize = sprite.Attach(new SpriteResize());
        resize.Reset();
        Assert.Equal(new Vector2(200, 50), resize.pixelSize);

        // Both sides become 100 pixels, so the 200 by 50 picture needs scales of 100 / 200 = 0.5
        // and 100 / 50 = 2. The negative sign of x must be kept.
        resize.pixelSize = new(100);
        Scenes.Add(sprite);
        Assert.Equal(new Vector3(-0.5f, 2, 1), sprite.Scale);
    }
}
