namespace vantor.menu;

/// <summary>A screen for a video. The menu has none at present.</summary>
public class MenuVideo(DoZOR doZOR) : MenuScreen(doZOR);
