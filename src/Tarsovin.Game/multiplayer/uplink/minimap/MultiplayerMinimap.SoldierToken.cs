namespace vantor.ui;

public partial class MultiplayerMinimap
{
    /// <summary>A soldier in the other player's region. The packet format supports it, but nothing sends it.</summary>
    public struct SoldierToken
    {
        public int zoneIndex;
        public int attachment;
        public bool isCoalition;
        public bool isTravelling;
    }
}
