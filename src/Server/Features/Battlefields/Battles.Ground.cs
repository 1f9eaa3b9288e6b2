namespace Server;

// The fields of Jing: where the sides stand, who guards them, and how residents march.
internal sealed partial class Battles
{
    /// <summary>The constants of the guards' monsters, and where they stand: side 1 first.</summary>
    private static readonly (EnumConstants Constant, int Side, Vector3 Post)[] s_guards =
    [
        (EnumConstants.JingZhou_Team1NPC1Id, 1, Ground.At(-13, 50)), (EnumConstants.JingZhou_Team1NPC2Id, 1, Ground.At(13, 50)),
        (EnumConstants.JingZhou_Team2NPC1Id, 2, Ground.At(-13, -50)), (EnumConstants.JingZhou_Team2NPC2Id, 2, Ground.At(13, -50)),
    ];

    private static readonly (EnumConstants Constant, Vector3 Place)[] s_neutral =
    [
        (EnumConstants.JingZhou_Monster1Id, Ground.At(0, 0)), (EnumConstants.JingZhou_Monster2Id, Ground.At(28, 0)),
    ];

    /// <summary>When the monsters that belong to nobody come, by the kind of battle: constants of seconds, and which it is.</summary>
    private static readonly (int Constant, int Monster)[][] s_comings =
    [
        [(911821, 0), (911822, 0), (911823, 1), (911824, 1)],
        [(1240014, 0), (1240015, 0), (1240016, 1), (1240017, 1)],
    ];

    /// <summary>Where a side comes to the field, and rises.</summary>
    private Possition? GateOf(Room room, int side) =>
        world.Tables.Find<Restran>(room.Map.sceneTranID.ElementAtOrDefault(side == 1 ? 0 : 1)) is { } gate ? GuildGrounds.PlaceOf(gate) : null;

    private void SetGuards(Battle battle)
    {
        const float Leash = 14;
        foreach (var (constant, side, post) in s_guards)
        {
            CallMonster(battle, constant, post, new(side, Leash));
        }
    }

    private void CallMonsters(Battle battle, Ground ground)
    {
        const float Leash = 18;
        var comings = s_comings[Math.Clamp(battle.Kind, 0, 1)];
        while (ground.Came < comings.Length)
        {
            var (constant, which) = comings.OrderBy(coming => world.Constant(coming.Constant)).ElementAt(ground.Came);
            if (world.Now < battle.Begins + (int)world.Constant(constant))
            {
                return;
            }
            ground.Came++;
            // One that still stands does not come twice.
            if (!Troops.Of(battle.Room).Exists(monster => monster.Row.ID == (int)world.Constant(s_neutral[which].Constant)))
            {
                CallMonster(battle, s_neutral[which].Constant, s_neutral[which].Place, new(0, Leash));
                // The client's tables say what is told of it.
                PushToPlayers(battle.Room, CS_CMD.SC_AREA_CMD_TEAM_PVE_NEXT_BATCH, new() { teamPveNextBatch = new() { pass = which + 1 } });
            }
        }
    }

    private void CallMonster(Battle battle, EnumConstants constant, Vector3 place, Troops.Post post)
    {
        const int Difficulty = 1;
        if ((int)world.Constant(constant) is > 0 and var id)
        {
            var level = (int)battle.Fighters.Average(fighter => fighter.Member.level);
            world.Get<Troops>().Call(battle.Room, Math.Clamp(level, 1, 100), Difficulty, [(id, place)], prepare: monster =>
            {
                monster.Post = post;
                monster.IsFoe = visitor => post.Side == 0 || Ground.SideOf(visitor) != post.Side;
            });
        }
    }

    /// <summary>A resident waits in his camp, goes out by its gateway, and then for the enemy's guards and whoever comes nearer.</summary>
    private void TakeTheField(Battle battle, Battle.Fighter fighter, int number)
    {
        const float Lane = 8, Sight = 20;
        var (side, sign) = (fighter.Side, fighter.Side == 1 ? 1 : -1);
        var (lane, row) = ((number / 2 % 5) - 2, number / 10);
        var place = new Possition(Ground.At(lane * 3.5f, sign * (80 + (row * 3.5f))), sign > 0 ? ushort.MaxValue / 2 : 0);
        var front = Ground.At(lane * Lane, sign * -44);
        var middle = Ground.At(lane * Lane * 0.8f, sign * 4);
        Orders orders = new()
        {
            Sight = Sight,
            Strength = 0.4,
            RiseAfter = 6,
            RiseAt = place,
            Marks = self => Troops.Of(self.Room).Where(monster => monster.Post?.Side != side).Select(monster => (monster.Seq, monster.Place)),
            Goal = self => !self.Room.Part<Ground>().IsOpen ? null
                : Troops.Of(self.Room).Exists(monster => monster.Post?.Side == 3 - side) ? front : middle,
        };
        battle.Room.Part<Ground>().Marching.Add(() => orders.Way = [Ground.At(lane * 1.5f, sign * 75), Ground.At(lane * 1.5f, sign * 66)]);
        world.Get<Fighters>().Field(fighter.Role, battle.Room, place, orders);
    }

    /// <summary>What a room knows of its battle. The places are those of the map PVP_20v20_danren.</summary>
    internal sealed class Ground
    {
        /// <summary>Metres from the middle at which the camps begin.</summary>
        private const int Camps = 71;

        private static readonly Vector3 s_middle = new(177, 178, 172);

        public Battle? Battle;

        /// <summary>The camps are open.</summary>
        public bool IsOpen;

        /// <summary>The monsters that have come.</summary>
        public int Came;

        public readonly List<Action> Marching = [];

        /// <summary>A place measured from the middle.</summary>
        public static Vector3 At(float x, float z) => s_middle + new Vector3(x, 0, z);

        public static bool IsInCamp(Possition place) => Math.Abs(place.z - (s_middle.Z * 100)) > Camps * 100;

        public static int SideOf(Visitor visitor) => visitor.Part<Side>().Number;

        public static bool IsSafe(Visitor visitor) => IsInCamp(visitor.Position) || visitor.Room.Time < visitor.Part<Side>().SafeUntil;

        internal sealed class Side
        {
            public int Number;

            /// <summary>Until when nobody strikes him, by the room's time. Who rises is for a moment still where he fell.</summary>
            public double SafeUntil;
        }
    }
}
