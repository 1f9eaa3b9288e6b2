/*
 * Puts a chosen number of made-up players with pets into the scene and keeps them moving through
 * the client's own handlers, without a server. The constructor creates them, Walk has to run once
 * before each frame, and Leave destroys them. Ids run on from FirstId, and a pet's actor id is its
 * owner's plus PetSeq. No position is stored: At works it out from the id and the shared frame
 * count.
 */
using System.Numerics;
using Client;
using tarvo;

namespace Bench;

/// <summary>Other players who walk around the hero with their pets and artifacts, as the area server tells of them.</summary>
internal sealed class Crowd
{
    /// <summary>
    /// With these values players start at 1,000,000 and pets at 2,000,000, so the two ranges stay
    /// apart for any crowd below a million.
    /// </summary>
    private const int FirstId = 1_000_000, PetSeq = 1_000_000, FirstPet = 430001;

    /// <summary>How often the server tells where someone is.</summary>
    private const int FramesBetweenMoves = 30;

    private static readonly int[] s_weapons = [891000, 892000, 893000, 894000, 895000];
    private static readonly int[] s_looks = [101, 201, 102, 202, 103, 203];

    /// <summary>
    /// One message is refilled for every move, which keeps the crowd's own garbage out of the
    /// measurement. Whoever keeps a reference to it sees the next player's values.
    /// </summary>
    private readonly SCPackageBody _move = new() { areaMove = new() { posNow = new(), speed = 500 } };
    private readonly Vector3 _center;
    private readonly int _count;
    private int _frame;

    public Crowd(Vector3 center, int count)
    {
        (_center, _count) = (center, count);
        for (var id = FirstId; id < FirstId + count; id++)
        {
            GameActorManager.ThisInstance.OnCreatePlayer(new(new UnitDetailInfo
            {
                rid = id,
                seq = id,
                pos = At(id, new()),
                model = new()
                {
                    rid = id,
                    name = $"Hero {id - FirstId}",
                    avatar = s_looks[id % 6],
                    weapon = s_weapons[id % 5],
                    level = 1 + (id % 60),
                    mount = new() { id = 101 + (id % 8), adv = 1 },
                    ware_wing_id = WingSys.GetWingKeyID(1 + (id % 2), 1 + (id % 5), 1),
                    shenqi = { Artifact(id, 1), Artifact(id, 2), Artifact(id, 3) },
                    fuwen_suit = 201 + (id % 9),
                },
                areaInfo = new()
                {
                    m_currentHP = 100,
                    m_max_hp_coef = 1,
                    m_atk_coef = 1,
                    m_property = new() { max_hp = 100, move_speed = 5000, move_speed_mul = 1000, attack_speed_mul = 1000 },
                },
            }));
            OnlinePetSys.Instance.CreateOnlinePet(new ScenePetData(
                new() { petID = new() { id = FirstPet + (id % 5) }, name = "Pet", level = 40, growth = 100, hp = 100, seq = id + PetSeq, pos = At(id, new()) },
                id, "Hero"));
        }
    }

    /// <summary>
    /// Asks for an active PlayerActor behind each id; pets are not checked.
    /// </summary>
    public bool IsWhole => Enumerable.Range(FirstId, _count).All(id => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true });

    /// <summary>Before each frame: some have news.</summary>
    public void Walk()
    {
        _frame++;
        for (var id = FirstId; id < FirstId + _count; id++)
        {
            // Adding the id spreads the news over the frames: player 1,000,000 reports in frames
            // 20, 50 and 80, the next one a frame earlier. With 60 players, two report in each
            // frame.
            if ((_frame + id) % FramesBetweenMoves == 0)
            {
                _move.areaMove.rid = id;
                At(id, _move.areaMove.posNow);
                SyncSys.Instance.OnPlayerMove(_move);
                if (ActorManager.Instance.GetActorByID(id + PetSeq) is SceneActor pet)
                {
                    // The pet sets out from where it is shown now and heads for its owner's
                    // present place, so it trails behind without a jump.
                    Possition from = new(pet.viewComponent.position, 0);
                    pet.m_ActorCommandComponent.SendCommand(new ReplicateMonsterMoveEvent(new()
                    {
                        seq = id + PetSeq,
                        posNow = from,
                        path = { At(id, new()) },
                        speed = 500
                    }));
                }
            }
        }
    }

    public void Leave()
    {
        for (var id = FirstId; id < FirstId + _count; id++)
        {
            ActorManager.Instance.Destroy(id + PetSeq, true);
            ActorManager.Instance.Destroy(id, true);
        }
    }

    private static SCWarArtifactClientInfoRsp Artifact(int id, int kind) => new() { type_id = kind, grade = 1 + (id % 2), star = 1 };

    /// <summary>Everyone goes round the middle at 5 m a second, in rings up to 22 m.</summary>
    private Possition At(int id, Possition place)
    {
        var radius = 4 + (id % 10 * 2);
        // The id sets the starting angle, and 5 / radius is the turn per second at 60 frames: on a
        // ring of 10 m that is 0.5 radians, or 2.5 m between two reports.
        var (sin, cos) = MathF.SinCos((id * 0.7f) + (_frame / 60f * 5 / radius));
        place.Set(_center + new Vector3(sin * radius, 0, cos * radius));
        // The tangent of the circle, which is the derivative of (sin, 0, cos), so that everyone
        // faces the way they walk.
        place.dir = TarvoTools.CompressMoveDir(new(cos, 0, -sin));
        return place;
    }
}
