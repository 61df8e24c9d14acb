namespace vantor.ui;

public partial class MultiplayerMinimap
{
    /// <summary>What one player is told about a soldier in the other's region.</summary>
    public struct SoldierToken
    {
        public int zoneIndex;
        public int attachment;
        public bool isCoalition;
        public bool isTravelling;
    }
}
