using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>The exchanges by which the two regions of a match act on each other.</summary>
// TODO: the other exchanges, and refreshing the perk views after this one, come with multiplayer.
public class MultiplayerInteractor(WorldController world)
{
    /// <summary>Only an opponent may switch a perk on here, and only one that an initiative of theirs can send.</summary>
    [NetworkReceiver(NetworkReceiver.Reciever.METHOD)]
    public void UnlockPerkRemote(int perkIdent)
    {
        bool canBeSent = world.techs.lookup.Values.Any(tech =>
            int.TryParse(tech.unlock_perk_remote, out int sent) && sent == perkIdent
        );
        if (world.launchdata.IsVersus && canBeSent)
            Perk.FindByIdent(perkIdent)?.ApplyWhileInGame(world.simulation, world);
    }

    public void SendSoldier(Partisan type, AttachmentType attachment, int count) => throw new NotImplementedException();

    public void ReturnSoldier(Partisan type, AttachmentType attachment, int count, float[]? floatMeta) =>
        throw new NotImplementedException();

    public void SendActiveAbility(GiftCard.Type tokenType, MultiplayerMinimapZone zone) =>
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
