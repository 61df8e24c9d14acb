namespace vantor.game;

/// <summary>The initiatives in the official scenarios' sheets that the scenarios' rules lock and unlock.</summary>
public static class ScenarioInitiatives
{
    /// <summary>Locked until the first soldier catches Southern Fever.</summary>
    public const string FieldHospital = "ef69ce48-169f-4795-aab2-02f3f3149980";

    /// <summary>Each provides one missile. Both are locked while a missile is ready and waits for a target.</summary>
    public static readonly string[] BunkerBusters =
    [
        "9b0ee058-ffb7-4e7b-bdc8-8f0c283eb65c",
        "54eb723a-c661-4bef-abfa-2f25fd996d4e",
    ];

    /// <summary>For each tactic that the insurgency has learned, the player can buy one of these.</summary>
    public static readonly string[] CounterMeasures =
    [
        "e1a87200-8d0b-449c-8f93-21aa5add6bdf",
        "da85a107-ac6e-4b77-8a73-b8ba9c77c29b",
        "da804c07-35d3-4655-a9a5-3dd44f87524e",
        "1c241006-e0f8-4536-b342-f2435cafd855",
        "41c9aaf2-2252-4696-92dc-17d312bbcdd5",
        "e710776e-f2d9-4b81-963d-7d7c03c0f6c0",
    ];
}
