using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>The exchanges by which the two regions of a match act on each other.</summary>
// TODO: every exchange comes with multiplayer.
public class MultiplayerInteractor
{
    public void SendSoldier(Partisan type, AttachmentType attachment, int count) => throw new NotImplementedException();

    public void ReturnSoldier(Partisan type, AttachmentType attachment, int count, float[]? floatMeta) =>
        throw new NotImplementedException();

    public void SendMoney(float amount) => throw new NotImplementedException();

    public void ReturnMoney(float amount) => throw new NotImplementedException();

    public void SendSupport(AbilityType type, int count) => throw new NotImplementedException();

    public void ReturnSupport(AbilityType type, int count) => throw new NotImplementedException();

    public void DestroyFortInZone(int zoneIndex) => throw new NotImplementedException();

    public void SendCaveToZone(int zoneIndex) => throw new NotImplementedException();

    public void SendRebelToZone(int zoneIndex, int count) => throw new NotImplementedException();

    public void SendBuildingToZone(int zoneIndex, GenericBuildingToken.Type type) =>
        throw new NotImplementedException();

    public void SendRebelMoveAbility(
        MultiplayerMinimapZone from,
        MultiplayerMinimapZone to,
        bool byTunnel,
        int amount
    ) => throw new NotImplementedException();

    public void SendRebelMoveFinished(int fromZoneIndex, int toZoneIndex) => throw new NotImplementedException();

    public void SendRebelMoveAllowed(int zoneIndex) => throw new NotImplementedException();

    public void ChargeOpponentForAuthChange(float change) => throw new NotImplementedException();
}
