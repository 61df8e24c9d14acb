namespace Tarsovin.Tools;

partial class Tour
{
    void TouchMenus()
    {
        Shoot("home");
        Show("Play", "tutorial offer");
        Show("No", "play");
    }
}
