/*
 * Checks the way of a message between players: VantorPacket turns a call or a property into bytes,
 * SteamNetworkEncryptor encrypts them, VantorPacketManager queues them, and SteamNetworkManager
 * hands them to the marked members of its receivers. The nested Receiver stands at the end of this
 * way and shows in its fields what has arrived. Further tests cover the ranks and leagues of
 * versus games and the points that a co-op campaign spends in each stage.
 */
using static vantor.game.NetworkReceiver.Reciever;
using static vantor.game.VantorPacket;
using ReceiptName = vantor.game.MultiplayerPacketReceiptManager.ReceiptName;

namespace Tarsovin.Game.Tests;

public sealed class PacketTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test and each row of data, so no two of
    /// them share this game.
    /// </summary>
    readonly TestGame game = TestGame.Boot();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Values_of_every_type_are_unchanged_after_encryption_and_decryption()
    {
        var zone = new MultiplayerZoneMetadata
        {
            zoneIndex = 7,
            active_priority = "wässer",
            stability = 0.5f,
            hasTunnel = true,
        };
        object[] sent =
        [
            -5,
            "naïve",
            1.5f,
            true,
            new Vector2(1, 2),
            new Vector3(3, 4, 5),
            ulong.MaxValue,
            new byte[] { 1, 2 },
            ReceiptName.InitialisedZones,
            zone,
            new MultiplayerMinimap.SoldierToken
            {
                zoneIndex = 3,
                attachment = 2,
                isTravelling = true,
            },
            new MultiplayerTokenMetadata
            {
                zoneIndex = 4,
                health = 0.25f,
                cornerStatus = 2,
                showStatus = true,
            },
            new AuthorityLossMetadata
            {
                turn = 9,
                title = "Corruption",
                recentLoss = 1,
                total = 2,
            },
            new object[] { 1, new object[] { "deep" } },
        ];
        var cipher = new SteamNetworkEncryptor(11, 22);

        byte[] wire = cipher.Encrypt(new VantorPacket(Target.Player, "Take", sent).contents);
        // A second encryptor with the same two numbers reads the packet, so nothing may depend on
        // the state of the one that wrote it.
        var received = new VantorPacket(new SteamNetworkEncryptor(11, 22).Decrypt(wire) ?? []);

        Assert.Equal(
            (true, "Take", sent.Length),
            (received.isValid, received.receiverName, received.methodParameters.Length)
        );
        // Zip stops at the end of the shorter list, which is why the number of values is compared
        // first. The received objects are new ones, so they are compared by their members.
        Assert.All(
            sent.Zip(received.methodParameters),
            pair => Assert.Equivalent(pair.First, pair.Second, strict: true)
        );
        // With the last byte missing, the result must be null and not a shortened text.
        Assert.Null(cipher.Decrypt(wire[..^1]));
    }

    [Fact]
    public void The_wire_format_is_the_one_that_other_players_speak()
    {
        // An empty packet has one byte for its type and a hash of four. A property called "x" adds
        // a tag, the length, the letter, a tag and the count, which makes 16 bytes around the
        // value. Numbers start with their lowest byte: 258 is 2, 1, 0, 0.
        Assert.Equal(5, new VantorPacket(Target.Host).contents.Length);
        Assert.Equal(
            [2, 1, 1, 0, 0, 0, 120, 0, 1, 0, 0, 0, 0, 2, 1, 0, 0],
            Property(Target.Host, "x", 258).contents[..^4]
        );
        Assert.Equal(16 + 75, Property(Target.Host, "x", new MultiplayerZoneMetadata()).contents.Length);
    }

    [Fact]
    public void The_largest_packet_that_can_be_built_can_also_be_received()
    {
        // Of the 22 bytes, 16 surround any value of a property with a name of one letter, and 6
        // are for the tags and the length of the array.
        const int Room = MaxSize - 22;
        var largest = Property(Target.Player, "x", new byte[Room]);

        Assert.Equal(Room, (new VantorPacket(largest.contents).propertyValue as byte[])?.Length);
        // The limit of the hub must be exactly the encrypted size of the largest packet, so
        // neither of the two limits can be changed alone.
        Assert.Equal(Hub.Protocol.HubLimits.PacketBytes, new SteamNetworkEncryptor().Encrypt(largest.contents).Length);
        game.ExpectError("Exception while encoding");
        Assert.Throws<InvalidDataException>(() => Property(Target.Player, "x", new byte[Room + 1]));
    }

    // The packet contains: its type, a tag, the length 1, "x", a tag, the number of arguments 1, the array's tag, a
    // tag, the length 1, a tag, and the number.
    [Theory]
    [InlineData(5, 127, "Tried to decoded")]
    [InlineData(11, 127, "Tried to decoded")]
    [InlineData(12, 14, "Tried to decoded")]
    [InlineData(17, 255, "Tried to decoded")]
    [InlineData(19, 99, "Unexpected hash")]
    public void A_damaged_packet_is_not_valid(int position, byte value, string error)
    {
        byte[] bytes = new VantorPacket(Target.Player, "x", [new[] { 1 }]).contents;
        // Positions 5, 11 and 17 are the highest bytes of the length of the name, the number of
        // arguments and the length of the array: 127 makes them huge, and 255 makes the last one
        // negative. Position 12 is the array's tag. Position 19 is the lowest byte of the number,
        // where 99 can be decoded without trouble, so only the hash shows the damage.
        bytes[position] = value;
        game.ExpectError(error);

        Assert.False(new VantorPacket(bytes).isValid);
    }

    [Fact]
    public void Only_marked_members_can_be_called_and_an_exception_in_one_does_not_stop_the_others()
    {
        var receiver = new Receiver();
        var network = SteamNetworkManager.Create(receiver);
        receiver.Receipts.StoreExpectedReceipt(ReceiptName.InitialisedZones);
        game.ExpectError("The receiver of packet Add failed");

        // Only 2 and 3 are added, which gives 5: the text in between fails and is logged, and the
        // call after them would set the sum to 0 if it ran. The int values also have to be
        // converted to float.
        Call("Add", 2);
        Call("Add", "two");
        Call("Add", 3);
        Call("Unmarked");
        Call("ReceiveReceipt", ReceiptName.InitialisedZones);
        network.Dispatch(Property(Target.Player, "level", 4));
        // The field has no mark, so this 0 must not replace the sum of 5.
        network.Dispatch(Property(Target.Player, "sum", 0f));

        Assert.Equal((5f, 4f), (receiver.sum, receiver.level));
        Assert.True(receiver.Receipts.HasReceivedReceipt(ReceiptName.InitialisedZones));

        void Call(string name, params object[] values) => network.Dispatch(new(Target.Player, name, values));
    }

    [Fact]
    public void A_packet_that_fits_no_receiver_or_two_says_why()
    {
        // There are two receivers of the same kind, so even the correct call in the last case is
        // answered by both and causes a warning. The texts are parts of the logged lines and must
        // match them letter for letter.
        var network = SteamNetworkManager.Create(new Receiver(), new Receiver());
        (VantorPacket packet, string warning)[] cases =
        [
            (new(Target.Player, "Nothing", []), "Packet Nothing wasn't processed by anything."),
            (new(Target.Player, "Unmarked", []), ": Method Unmarked was found but doesn't have the METHOD"),
            (new(Target.Player, "HasReceivedReceipt", [0]), "Sub Method HasReceivedReceipt was found but"),
            (new(Target.Player, "Add", [1, 2]), ": Method Add was found the parameter counts 1 and 2(recieved)"),
            (
                new(Target.Player, "ReceiveReceipt", []),
                "Sub Method ReceiveReceipt was found the parameter counts 1 and 0"
            ),
            (Property(Target.Player, "sum", 1f), ": Property sum was found but doesn't have the PROPERTY"),
            (new(Target.Player, "Add", [1]), "Packet was processed by multiple"),
        ];
        foreach (var (packet, warning) in cases)
        {
            // Each case gets its own watch, so that a warning from an earlier packet can't satisfy
            // the check.
            using var log = new LogWatch();
            network.Dispatch(packet);
            Assert.Contains(log.Warnings, line => line.Contains(warning));
        }
    }

    [Fact]
    public void Both_queues_return_their_packets_in_order_and_in_batches()
    {
        var queues = new VantorPacketManager();
        // 121 packets make two full batches of 60 and leave one packet in each queue, which the
        // counts below confirm.
        foreach (var packet in Enumerable.Range(0, 121).Select(number => Property(Target.Player, "x", number)))
        {
            queues.SendPacket(packet);
            queues.ReceiveAndValidatePacket(packet.contents, sender: 1);
        }

        foreach (var take in new[] { queues.GetUnprocessedSends, queues.GetUnprocessedReceives })
        foreach (int first in (int[])[0, 60])
            Assert.Equal(Enumerable.Range(first, 60).Cast<object>(), take()?.Select(packet => packet.propertyValue));
        Assert.Equal((1, 1), (queues.sendCount, queues.receiveCount));

        queues.Clear();
        // The second queue is asked only if the first returns null, so the result is null only if
        // both are empty.
        Assert.Null(queues.GetUnprocessedSends() ?? queues.GetUnprocessedReceives());
    }

    [Theory]
    [InlineData(0, "Casual - E", 1)]
    [InlineData(1199, "Casual - B", 1)]
    [InlineData(1500, "Normal - C", 3)]
    [InlineData(2999, "Mega Brutal - A", 6)]
    [InlineData(3150, "Ultra Mega Brutal 1", 6)]
    public void Each_rank_belongs_to_a_league(int rank, string league, int badge) =>
        Assert.Equal(
            (league, badge),
            (VersusManager.GetTierForRank(rank).GetIdent(), VersusManager.GetVersusBadgeLevel(rank))
        );

    [Fact]
    public void The_developer_commands_for_victory_and_defeat_change_the_stored_rank_and_streak()
    {
        MultiplayerController.DebugChangeVersusRank(wasWin: true, opponentRank: 1500);
        int won = Platform.GetStat(TrackedStats.VERSUS_RANK);
        Assert.Equal((true, 1), (won > 1500, Platform.GetStat(TrackedStats.VERSUS_WIN_STREAK)));

        MultiplayerController.DebugChangeVersusRank(wasWin: false, opponentRank: 1500);
        // Only the direction of the change in rank is checked, not its size. The streak has to
        // fall from 1 to 0.
        Assert.Equal(
            (true, 0),
            (Platform.GetStat(TrackedStats.VERSUS_RANK) < won, Platform.GetStat(TrackedStats.VERSUS_WIN_STREAK))
        );
    }

    [Fact]
    public void Every_stage_of_a_co_op_campaign_spends_its_points()
    {
        for (int seed = 0; seed < 200; seed++)
        {
            // Levels run from 1 to 9, while the generator counts from 0. At level 9, (9 - 1) / 2 =
            // 4 points go to insurgent or major map perks, and 9 / 2 = 4 to minor map perks or
            // zones.
            int level = seed % 9 + 1;
            var launch = new MultiplayerCoopLaunchDataGenerator(level - 1).GenerateLaunchData(
                seed,
                seed % 4,
                [],
                [.. Launcher.All]
            );
            int Count(PerkType kind) => launch.perks.Count(perk => perk.perktype == kind);
            // Up to three points can give the insurgents 3 or 4 zones each.
            int pointsForZones = level / 2 - Count(PerkType.MAP_MINOR);

            Assert.Equal((level - 1) / 2, Count(PerkType.REBEL) + Count(PerkType.MAP_MAJOR));
            Assert.InRange(Count(PerkType.MAP_MAJOR), 0, 1);
            // Two points for zones allow 6 to 8 of them, and four allow only 12, as the upper
            // limit counts three points at most. Without metadata the value is -1, which lies
            // below the range.
            Assert.InRange(
                launch.multiplayerMetadata?.rebel_precontrol ?? -1,
                3 * pointsForZones,
                4 * Math.Min(pointsForZones, 3)
            );
        }
    }

    sealed class Receiver : Component, IVantorPacketReceiver
    {
        public float sum;

        [NetworkReceiver(PROPERTY)]
        public float level = -1;

        public MultiplayerPacketReceiptManager Receipts { get; } = new();

        /// <summary>
        /// The empty slot makes sure that the search for sub-receivers passes over null and still
        /// finds the receipts.
        /// </summary>
        public IVantorSubPacketReceiver?[] NonMonoReceivers() => [null, Receipts];

        [NetworkReceiver(METHOD)]
        public void Add(float amount) => sum += amount;

        public void Unmarked() => sum = 0;
    }
}
