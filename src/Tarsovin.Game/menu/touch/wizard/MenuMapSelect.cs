namespace vantor.menu;

/// <summary>The choice of a standard region. The cards suggest governors.</summary>
public class MenuMapSelect : MenuMapBase
{
    /// <summary>Fixed, so that the suggestions only change when the player wins or unlocks something.</summary>
    const int SuggestionSeed = 1107;

    public readonly List<MapSelectButton> buttons = [];
    public readonly Button specialMaps;

    readonly CardRows rows = new(columns: 3);

    public MenuMapSelect(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        specialMaps = TouchLook.MoreCard("cave", "Special Maps", "Regions with rules of their own", GoSpecialMaps);
        Layout(
            new WizardTrail(mainMenu, WizardTrail.Step.Region, "Select a Region"),
            rows,
            TouchLook.InfoButton("About Maps", DoZOR2d.OnMapInfo)
        );
    }

    /// <summary>
    /// Returns a governor for each map: the map's own one until he has won there on Normal, and then a random one of
    /// the other unlocked governors whose result on the map is below the player's best result on any map. Null if there
    /// is none.
    /// </summary>
    public static Partner?[] ComputeSuggestedPartnersForLaunchers()
    {
        var maps = Launcher.All;
        Partner?[] result =
        [
            .. maps.Select(map =>
                map.partner_required.GetHighestForLevel(map) < Difficulty.Normal ? map.partner_required : null
            ),
        ];
        var handicaps = new OrderedDictionary<Partner, int>();
        foreach (var governor in Enumerable.Reverse(Partner.All))
            if (!result.Contains(governor) && UnlockManager.IsAvailable(governor.unlockable_ident))
                handicaps[governor] = 1;
        if (handicaps.Count == 0)
        {
            Log.Info("Pool is empty, partners are all locked / not recommended");
            return result;
        }

        int best = Partner.All.Max(governor => governor.highestCompletedDifficulty);
        for (int i = 0; i < maps.Length; i++)
            result[i] ??= DrawSuggestion(maps[i], handicaps, best);
        return result;
    }

    public override void WillShowFirstTime()
    {
        foreach (var map in Launcher.All.Where(map => map.contentTier == ContentTier.Standard))
            AddButton(map);
        rows.AddCard(specialMaps);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => ReloadGui();

    public void AddButton(Launcher map)
    {
        var card = new MapSelectButton(() => Choose(map));
        rows.AddCard(card.button);
        buttons.Add(card);
    }

    public void ReloadGui()
    {
        foreach (var map in UnlockManager.GetBrutalMapUnlocks())
            Unlock(map);

        // Launcher.All begins with the standard maps, which are the ones that have buttons.
        foreach (var (button, map, suggestion) in buttons.Zip(Launcher.All, ComputeSuggestedPartnersForLaunchers()))
        {
            map.lastSuggestedPartner = suggestion;
            Refresh(button, map, suggestion);
        }
    }

    public void GoSpecialMaps() => mainMenu.GoForwardWithSound(mainMenu.mapSpecial);

    static Partner? DrawSuggestion(Launcher map, OrderedDictionary<Partner, int> handicaps, int best)
    {
        var candidates = handicaps.Keys.Where(governor => governor.GetHighestForLevel(map) < best).ToList();
        if (candidates.Count == 0)
            return null;
        var picker = new RandomPicker<Partner>(new Rand(SuggestionSeed));
        foreach (var governor in candidates)
            picker.Add(governor, WeightOf(governor.GetHighestForLevel(map)) / handicaps[governor]);
        var pick = picker.Pick();

        // This makes it very unlikely that the same governor is suggested for another map.
        handicaps[pick] = handicaps[pick] * 2 + 400;
        return pick;
    }

    static float WeightOf(int won) =>
        won switch
        {
            Difficulty.NeverWonGame => 20,
            Difficulty.Casual => 12,
            Difficulty.Normal => 4,
            Difficulty.MegaBrutal => 2,
            _ => 1,
        };

    void Unlock(Launcher map)
    {
        if (UnlockManager.IsAvailable(map.unlockable_ident))
            return;
        UnlockManager.MakeAvailable(map.unlockable_ident);
        string name = Locale.Text(map.region_name);
        DoZOR.ShowNews(
            new(
                Locale.Text("Tarsovin: {0}", name),
                Locale.Text("You have beaten every previous map at Brutal difficulty and unlocked {0}!", name),
                Locale.Text("Play now"),
                map.preview_image,
                ExitData.Command.ShowSpecialMapSelectScreen
            ),
            GoSpecialMaps
        );
    }
}
