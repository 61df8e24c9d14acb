namespace com.vantorstudios.foundation;

public partial class MetaVariables
{
    /// <summary>The scenarios that are part of the game. Some have special rules in code.</summary>
    public enum OfficialScenario
    {
        None = 0,
        UltraMegaBrutal = 1,
        ImmortalFortress = 2,
        DesolateFields = 3,
        DarkTunnels = 4,
        BlackGold = 5,
        ZivAveDaRez = 6,
        FlippedMap = 7,
        AllRebelPerks = 8,
        ManualAAs = 9,
        DaduduzodAzuv = 10,
        LoveAndTanks = 11,
        ZadurerOdorudezor = 12,
        HazardZone = 13,
        GrandExchange = 14,
        OnlyExperts = 15,
        RedRoute = 16,
        Omnigovernor = 17,
        FlyingFortress = 18,
        SouthernTropics = 19,
        CovertOps = 20,
    }
}
