using SkiaSharp;

namespace Tarsovin.Engine.Tests;

/// <summary>
/// A headless screen of the reference size, so that a canvas unit is a pixel. A test fails if a warning or an error is
/// logged.
/// </summary>
public abstract class InterfaceTest : IDisposable
{
    protected readonly HeadlessHost host = new();
    protected readonly List<string> errors = [];

    protected InterfaceTest()
    {
        Display.SetMode(1920, 1080, fullScreen: false);
        EngineLog.Written += Note;
    }

    public void Dispose()
    {
        host.Dispose();
        EngineLog.Written -= Note;
        Label.Translate = (_, english) => english;
        Interface.IsForFingers = false;
        Assert.Empty(errors);
    }

    protected static Box Block(float width, float height) => new Box().Size(width, height);

    protected static SKBitmap Screenshot()
    {
        var bitmap = new SKBitmap(Display.Width, Display.Height);
        using var surface = new SKCanvas(bitmap);
        surface.Clear(SKColors.Black);
        Interface.Paint(surface);
        return bitmap;
    }

    protected T Show<T>(T node, int order = 0)
        where T : Node
    {
        Scenes.Add(new Canvas(node) { SortOrder = order });
        host.Step();
        return node;
    }

    protected void Click(Widget widget) => host.Click(widget.ScreenRect.Center);

    void Note(Severity severity, string message)
    {
        if (severity >= Severity.Warning)
            errors.Add(message);
    }
}
