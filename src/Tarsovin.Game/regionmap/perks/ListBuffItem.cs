namespace vantor.game;

/// <summary>A reusable row of a list of perks and advisers: a perk, an adviser, or the header of a group.</summary>
public partial class ListBuffItem : Component
{
    /// <summary>The background of even rows.</summary>
    public Color onColor = Theme.Desk.WithAlpha(0.5f);

    /// <summary>The background of odd rows.</summary>
    public Color offColor = Theme.Desk.WithAlpha(0.25f);

    /// <summary>Shows the title at the start of the description, for narrow lists.</summary>
    public bool concatTitleAndDescription;

    public enum Type
    {
        Buff,
        RebelHeader,
        PlayerHeader,
        MapHeader,
        Staff,
        StaffHeader,
    }

    /// <summary>
    /// Appends a null for the header and then the group. Returns the index of the header, or -1 if the group is empty.
    /// </summary>
    public static int AddSection<T>(List<T?> rows, List<T> group)
        where T : class
    {
        if (group.Count == 0)
            return -1;
        rows.AddRange([null, .. group]);
        return rows.Count - group.Count - 1;
    }

    public static Type HeaderOf(Perk? perk) =>
        perk?.perktype switch
        {
            PerkType.PLAYER_MINOR or PerkType.PLAYER_MAJOR => Type.PlayerHeader,
            PerkType.REBEL => Type.RebelHeader,
            _ => Type.MapHeader,
        };

    /// <summary>
    /// Shows a row of a list that contains perks and then advisers. A null stands for the header of a group.
    /// </summary>
    public void InitWith(PerkIconProcessor processor, List<Perk?> perks, List<Staff?> advisers, int index)
    {
        bool isEven = index % 2 == 0;
        if (index < perks.Count)
            InitWith(processor, perks[index], perks[index] == null ? HeaderOf(perks[index + 1]) : Type.Buff, isEven);
        else if (advisers[index - perks.Count] is var adviser)
            InitWith(adviser, adviser == null ? Type.StaffHeader : Type.Staff, isEven);
    }

    public void InitWith(PerkIconProcessor processor, Perk? perk, Type type, bool isOn)
    {
        switch (type)
        {
            case Type.Buff when perk != null:
                perkIcon.Init(perk, processor, PerkIconProcessor.IconScale.Small);
                Describe(perk.title, perk.description);
                break;
            case Type.RebelHeader:
                header.Text = Locale.Text("<b>Rebel Tactics</b>");
                break;
            case Type.PlayerHeader:
                header.Text = Locale.Text("<b>Player Tactics</b>");
                break;
            case Type.MapHeader:
                header.Text = Locale.Text("<b>Map Features</b>");
                break;
        }
        ShowHideElements(type);
        UpdatePanelColor(isOn);
    }

    public void InitWith(Staff? adviser, Type type, bool isOn)
    {
        if (type == Type.Staff && adviser != null)
        {
            Describe(adviser.name, adviser.description);
            staffSprite.Picture = Resources.Load<Picture>(adviser.image);
            staffBackground.Color = Staff.GetColor(adviser);
        }
        else if (type == Type.StaffHeader)
            header.Text = $"<b>{Locale.Text("Advisors")}</b>";
        ShowHideElements(type);
        UpdatePanelColor(isOn);
    }

    public void ShowHideElements(Type type)
    {
        buffObject.Active = type is Type.Buff or Type.Staff;
        headerObject.Active = !buffObject.Active;
        staffParent.Active = type == Type.Staff;
        perkParent.Active = type == Type.Buff;
    }

    public void UpdatePanelColor(bool isOn) =>
        headerBackrgound.Color = perkBackground.Color = isOn ? onColor : offColor;

    void Describe(string name, string about)
    {
        (name, about) = (Locale.Text(name), Locale.Text(about));
        title.Active = !concatTitleAndDescription;
        if (concatTitleAndDescription)
            description.Text = Locale.Text("<b>{0}</b>: {1}", name, about);
        else
            (title.Text, description.Text) = ($"<b>{name}</b>", about);
    }
}
