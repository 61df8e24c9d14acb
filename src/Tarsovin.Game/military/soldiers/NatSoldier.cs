using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.game;

/// <summary>
/// A national unit. It trains and travels slowly, but its time on the map is not limited, unless the governor is the
/// Warlord or the Omnigovernor.
/// </summary>
public class NatSoldier : Soldier
{
    public const string Template = "prefabs/tokens/NatSoldier";
    public const string HandleTemplate = "PC/prefabs/handles/NatSoldierTokenHandle";

    public override MinimapToken.TokenType GetMinimapTokenType() =>
        attachment switch
        {
            AttachmentType.Tank => MinimapToken.TokenType.NatTank,
            AttachmentType.RuralSpecialist => MinimapToken.TokenType.NatRural,
            AttachmentType.RemoteSpecialist => MinimapToken.TokenType.NatRemote,
            AttachmentType.UrbanSpecialist => MinimapToken.TokenType.NatUrban,
            _ => MinimapToken.TokenType.NatSoldier,
        };

    protected override void WhenCreated()
    {
        nat_soldier = true;
        int_soldier = false;
        SpawnTokenHandle<SoldierTokenHandle>(HandleTemplate);
        base.WhenCreated();
    }
}
