/*
 * Sets up what marks a soldier as a coalition unit: its party flags, its token handle and its
 * minimap icons.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.game;

/// <summary>A coalition unit. It trains quickly, but its tour of duty is limited.</summary>
public class IntSoldier : Soldier
{
    public const string Template = "prefabs/tokens/IntSoldier";
    public const string HandleTemplate = "PC/prefabs/handles/IntSoldierTokenHandle";

    public override MinimapToken.TokenType GetMinimapTokenType() =>
        attachment switch
        {
            AttachmentType.Tank => MinimapToken.TokenType.IntTank,
            AttachmentType.RuralSpecialist => MinimapToken.TokenType.IntRural,
            AttachmentType.RemoteSpecialist => MinimapToken.TokenType.IntRemote,
            AttachmentType.UrbanSpecialist => MinimapToken.TokenType.IntUrban,
            _ => MinimapToken.TokenType.IntSoldier,
        };

    protected override void WhenCreated()
    {
        nat_soldier = false;
        int_soldier = true;
        // The handle must exist before the base call, because Soldier.WhenCreated copies the
        // battle bar, the fill and the status sprites from it.
        SpawnTokenHandle<SoldierTokenHandle>(HandleTemplate);
        base.WhenCreated();
    }
}
