namespace vantor.menu;

/// <summary>A screen that is only there to hold a film. It has no behaviour of its own.</summary>
public class MenuVideo(DoZOR doZOR) : MenuScreen(doZOR);
