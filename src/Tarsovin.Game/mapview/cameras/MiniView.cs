namespace vantor.engine;

/// <summary>Shows a camera's picture in a window.</summary>
public class MiniView : Component
{
    public MiniCamera? camera;
    public Image? rawImage;

    /// <summary>What is switched on and off with the camera: the image, or the scene that the camera shows.</summary>
    public Node? view;

    /// <summary>Whether the camera runs only while its picture is visible.</summary>
    public bool toggleCamera = true;
    public float scale = 1;

    public void CalibrateCamera()
    {
        if (camera == null || rawImage == null)
            return;
        Interface.Layout();
        camera.SetAspectRatio(rawImage.Rect, scale);
    }

    public void OnShow()
    {
        if (camera is not { Node.Active: false } || !toggleCamera)
            return;
        Switch(camera, true);
        if (!Tutorial.IsActive)
            camera.ResumeAnimate();
    }

    public void OnHide()
    {
        if (camera is not { Node.Active: true } || !toggleCamera)
            return;
        Switch(camera, false);
        if (!Tutorial.IsActive)
            camera.StopAnimate();
    }

    protected override void WhenCreated()
    {
        if (camera == null || view == null)
            return;
        if (toggleCamera)
            Switch(camera, false);
        else if (!camera.Node.Active)
            Switch(camera, true);
    }

    protected override void WhenStarted() => CalibrateCamera();

    void Switch(MiniCamera inset, bool on)
    {
        view?.Active = on;
        inset.Node.Active = on;
    }
}
