namespace vantor.menu;

/// <summary>A screen that only contains a video.</summary>
public class MenuVideo(DoZOR doZOR) : MenuScreen(doZOR);
