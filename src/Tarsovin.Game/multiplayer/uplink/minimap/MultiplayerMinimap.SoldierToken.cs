namespace vantor.ui;

public partial class MultiplayerMinimap
{
    /// <summary>A soldier in the other player's region. Packets can contain it, but no message does.</summary>
    public struct SoldierToken
    {
        public int zoneIndex;
        public int attachment;
        public bool isCoalition;
        public bool isTravelling;
    }
}
