/*
 * Checks pets from two sides: hatching, feeding and teaming on the logic service, then moving and
 * falling in a shared map on the area service. In the first test the local functions each wrap one
 * request and give back its error, and every step builds on the level, pets and food that the
 * earlier steps left in the role. The second test sends all its orders first and only then
 * compares what each of the two players was pushed.
 */
using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class PetTests : IDisposable
{
    private const int Fox = 430001, Dog = 430002, Bone = 430011, Mushroom = 430013;

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test sees the pets or the maps
    /// of another.
    /// </summary>
    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void What_is_not_owned_or_paid_for_is_refused()
    {
        var player = _server.Join(hero: StagedHero.Adept);
        player.Gm("pet 1");
        Assert.Equal(ERRNO_PET_LEVEL_BIGGER_THAN_ROLE, Hatch(Fox));
        player.Gm("level 38");
        // The elements run from left to right: this leaves two foxes, copies 1 and 2, and one dog.
        // A third fox is then refused.
        Assert.Equal([COMMON_SUCCESS, COMMON_SUCCESS, COMMON_SUCCESS], (CS_ERRNO[])[Hatch(Fox), Hatch(Fox), Hatch(Dog)]);
        Assert.NotEqual(COMMON_SUCCESS, Hatch(Fox));

        // The dog was hatched once, so its copy 2 does not exist.
        Assert.Equal(ERRNO_PET_IS_NOT_EXISTS, Team(Id(Dog, 2)));
        Assert.Equal(ERRNO_PET_ALREADY_IN_TEAM, Team(Id(Fox), Id(Fox)));
        Assert.Equal(ERRNO_PET_SAME_SERIES_IN_TEAM, Team(Id(Fox), Id(Fox, 2)));
        Assert.NotEqual(COMMON_SUCCESS, Feed(Mushroom));

        // All that it can eat: up to its master's level, and no bone more.
        player.Gm($"item {Bone} 100");
        var bones = player.Count(Bone);
        Assert.Equal([COMMON_SUCCESS, ERRNO_PET_LEVEL_BIGGER_THAN_ROLE], (CS_ERRNO[])[Feed(Bone), Feed(Bone)]);
        // One feeding goes up to the master's level 38 and eats 18 bones. The second is refused
        // and eats nothing, as the count is taken after both.
        Assert.Equal((38, bones - 18), (player.Heard(SC_LOGIC_CMD_PET_LEVEL_PUSH).Single().petLevelPush.level, player.Count(Bone)));

        var power = player.With(role => role.Attributes.Fight);
        // No arguments make an empty team, which is a valid wish. The power must fall by 500 to
        // 2000, which shows that a pet had counted until now.
        Assert.Equal(COMMON_SUCCESS, Team());
        Assert.InRange(power - player.With(role => role.Attributes.Fight), 500, 2000);

        CS_ERRNO Hatch(int kind) => player.Try(CS_LOGIC_CMD_PET_SUMMON_REQ, new() { petSummon = new() { petID = kind } });

        CS_ERRNO Feed(int food) => player.Try(CS_LOGIC_CMD_PET_FEED_REQ, new() { petFeedReq = new() { pet = Id(Fox), feed_id = food, add_max_exp = true } });

        CS_ERRNO Team(params PetIDStruct[] pets)
        {
            CSPetChangeTeam wish = new();
            wish.team.AddRange(pets);
            return player.Try(CS_LOGIC_CMD_PET_CHANGE_TEAM_REQ, new() { petChangeTeam = wish });
        }
    }

    [Fact]
    public void Others_see_a_pet_move_fall_and_return_and_cannot_drive_it()
    {
        var (owner, other) = (_server.Join("Owner", StagedHero.Veteran), _server.Join("Other"));
        owner.Enter();
        // The number of the pet as a unit on the map; it names the pet both in the move and as the
        // target of the blow.
        var unit = other.Enter().Single(one => one.rid == owner.Id).petInfo.seq;
        CSPackageBody move = new() { areaPetMove = new() { seq = unit, cur_pos = new(), target_pos = new() { x = 300 }, speed = 500 } };
        CSPackageBody blow = new()
        {
            normalAttackDamage = new()
            {
                attackInfo = { new() { attackerID = 77, attackItems = { new() { damages = { new() { targetRid = unit, hpChanged = int.MaxValue } } } } } }
            },
        };
        // The stranger tries first, then the owner. The answers are ignored, because the pushes
        // below tell whose order counted.
        foreach (var player in (Peer[])[other, owner])
        {
            player.Area.Try(CS_AREA_CMD_PET_MOVE, move);
            player.Area.Try(CS_AREA_CMD_NORMAL_ATTACK_DAMAGE, blow);
        }
        _server.Skip(TimeSpan.FromMinutes(2));

        // Two moves were sent but one push came, and none reached the owner: the stranger's order
        // moved nothing, and the owner is not told of his own.
        Assert.Single(other.Area.Heard(SC_AREA_CMD_PET_MOVE_PUSH));
        Assert.Empty(owner.Area.Heard(SC_AREA_CMD_PET_MOVE_PUSH));
        // When the fox falls the dog takes its place, and within the two minutes skipped the fox
        // is back. Order matters here.
        Assert.Equal([Dog, Fox], other.Area.Heard(SC_AREA_CMD_PET_BATTLE_CHANGE_PUSH).Select(push => push.areaPetChangePush.petInfo.petID.id));
    }

    private static PetIDStruct Id(int kind, int copy = 1) => new() { id = kind, idx = copy };
}
