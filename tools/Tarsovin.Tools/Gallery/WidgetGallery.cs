/*
 * Renders sheets of interface widgets to PNG files, one for each pairing of sheet and screen size.
 * Write pairs the sizes with the functions that build the sheets, and Save gives each picture a
 * headless host of its own. Save adds the canvas, steps a frame, lets Pose set the states, steps
 * again and then paints. Pose goes by a control's name, so a sheet asks for a state by naming a
 * control "hover" or "typing".
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Every piece of the theme in its states, on a small and a large screen.</summary>
static partial class WidgetGallery
{
    static readonly (int Width, int Height)[] Screens = [(1280, 720), (3840, 2160)];

    public static void Write(string folder)
    {
        (string Name, Func<Node> Build)[] sheets =
        [
            ("controls", Controls),
            ("text", Texts),
            ("readouts", Readouts),
            ("window", Window),
            ("dialogs", Dialogs),
            ("perks", Perks),
        ];
        foreach (var (width, height) in Screens)
        foreach (var (name, build) in sheets)
            Save(build, width, height, Path.Combine(folder, $"widgets-{name}-{width}x{height}.png"));
    }

    static void Save(Func<Node> build, int width, int height, string path)
    {
        using var host = new HeadlessHost();
        ScreenServices.Boot();
        Display.SetMode(width, height, fullScreen: false);
        var canvas = Scenes.Add(Theme.Canvas(0, Theme.Backdrop(), build()));
        // One frame passes before the posing, because Pose reads a control's place on the screen
        // and sends input to the host.
        host.Step();
        Pose(host, canvas);

        // Long frames, so that tooltips are up and hover has faded in.
        host.FrameSeconds = 0.2;
        // Five frames of 0.2 seconds let one second pass before the picture is painted.
        host.Step(5);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        Interface.Paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var png = image.Encode();
        File.WriteAllBytes(path, png.ToArray());
    }

    /// <summary>Puts each control that is named for a state into that state.</summary>
    static void Pose(Host host, Canvas canvas)
    {
        var pointer = new PointerEvent(PointerEvent.MouseId);
        // A name without a matching case leaves the control as it is. So does a matching name on
        // the wrong type, such as "selected" on anything but a Button.
        foreach (var control in canvas.GetAllInChildren<Control>())
            switch (control.Name, control)
            {
                case ("hover", _):
                    control.OnPointerEnter(pointer);
                    break;
                // Must stand above the general "pressed" case, which matches sliders too. The
                // press can move the slider, so its value is put back.
                case ("pressed", Slider slider):
                    float value = slider.Value;
                    slider.OnPointerDown(pointer);
                    slider.Value = value;
                    break;
                case ("pressed", _):
                    control.OnPointerDown(pointer);
                    break;
                case ("disabled", _):
                    control.Interactable = false;
                    break;
                case ("selected", Button button):
                    button.Selected = true;
                    break;
                case ("open", Dropdown dropdown):
                    dropdown.Open();
                    break;
                case ("typing", TextField field):
                    field.Focus();
                    host.Type("Hopeful Dawn");
                    host.Send(new InputEvent.KeyChanged(Key.LeftShift, IsDown: true));
                    // Four steps to the left with Shift held select "Dawn", so the field shows
                    // typed text and a selection together.
                    for (int i = 0; i < "Dawn".Length; i++)
                        host.Tap(Key.LeftArrow);
                    break;
                case ("explained", _):
                    // Moves the host's pointer instead of calling the control's handler, so the
                    // tooltip comes up during the later frames in Save.
                    host.MovePointer(control.ScreenRect.Center);
                    break;
            }
    }
}
