namespace vantor.menu;

/// <summary>The screen that resumes or deletes a saved campaign.</summary>
// TODO: comes with the campaign screens; these are the members that the rest of the menu needs.
public abstract class CampaignLoadPanel3d(DoZOR mainMenu) : MenuScreen(mainMenu)
{
    public bool containsQuickSave;

    public abstract bool HasCampaignQuickSave();

    public abstract SaveMeta? GetQuicksaveFileMeta();

    public abstract void Load();

    public abstract void Delete();
}
