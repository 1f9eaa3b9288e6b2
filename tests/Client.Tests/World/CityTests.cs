using System.Diagnostics;
using System.Numerics;
using Engine;
using tarvo;

namespace Client.Tests;

public sealed class CityTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void HeroEntersTheTownAndMeetsItsPeople()
    {
        Enter("Liu Bei", "Xuande");
        Assert.Equal((112, enPworldMapType.enPworldMapType_MainCity), (MapMgr.Instance.CurrentMapID, MapMgr.Instance.CurrentMapType));
        Assert.Equal("zhucheng", Scenes.Active.Name);
        Assert.NotNull(SceneSys.Instance.propManager!.GetSceneTableData(1002));
    }

    [Fact]
    public void GateLeadsToTheFieldsAndBackWhileOthersSeeIt()
    {
        Enter("Liu Bei", "Xuande");
        using Peer other = new(_world.Server, "Zhang Fei");
        other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide"));
        using Peer otherThere = new(_world.Server, "Zhang Fei", isArea: true);
        var there = otherThere.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = new() { x = 300, z = -3000 } } });
        Assert.Equal(["Yide", "Xuande"], there.body!.battleEnter.units.Select(unit => unit.model.name));
        var id = there.body.battleEnter.units[0].rid;
        Play(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { name: "Yide" });

        Play(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11301, null);
        Play(() => Scenes.Active.Name == "yewai" && Hero != null && HandleLoadingWindow.m_loadingOver);
        Assert.Equal(113, MapMgr.Instance.CurrentMapID);
        Assert.InRange(Hero!.viewComponent.position.Z, -126, -122);
        Assert.Null(ActorManager.Instance.GetActorByID(id));
        Assert.NotNull(SceneSys.Instance.propManager!.GetSceneTableData(1101));
        Assert.Equal((int)CS_CMD.CS_AREA_QUIT_PUSH, otherThere.Receive().head!.cmd);

        Play(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11202, null);
        Play(() => Scenes.Active.Name == "zhucheng" && ActorManager.Instance.GetActorByID(id) != null && HandleLoadingWindow.m_loadingOver);
    }

    [Fact]
    public void HeroAndAnotherSeeEachOtherWalk()
    {
        Enter("Guan Yu", "Yunchang");
        using Peer other = new(_world.Server, "Zhang Fei");
        var id = other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide")).body!.accInfoRsp.rid;
        using Peer area = new(_world.Server, "Zhang Fei", isArea: true);
        Play(() => Hero!.m_IsActive && Hero.StateType == ActorStateType.Idle);
        var start = Hero!.viewComponent.position;

        area.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = At(start + new Vector3(3, 0, 0)) } });
        Play(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true });
        var guest = (PlayerActor)ActorManager.Instance.GetActorByID(id)!;
        Assert.Equal("Yide", guest.attributeComponent.creatureData.m_name);

        // The guest walks off to the side while the hero goes the other way.
        area.Ask(CS_CMD.CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = At(start + new Vector3(3, 0, 0)), speed = 500 } });
        Walk(Vector3.UnitZ, 1);
        Play(() => Hero.StateType == ActorStateType.Idle);
        Assert.InRange(Hero.viewComponent.position.Z - start.Z, 4, 7);
        Assert.InRange(guest.viewComponent.position.X - start.X, 7, 11);

        area.Ask(CS_CMD.CS_AREA_CMD_QUIT);
        var moves = area.Pushes.Where(push => push.body?.areaMove != null).Select(push => push.body!.areaMove).ToList();
        Assert.Equal((500, 0), (moves[0].speed, moves[^1].speed));
        Assert.Equal(Hero.viewComponent.position.Z, moves[^1].posNow.ToMetres().Z, 0.2f);
        Play(() => ActorManager.Instance.GetActorByID(id) == null);
    }

    private static Possition At(Vector3 place)
    {
        Possition at = new() { dir = TarvoTools.CompressMoveDir(Vector3.UnitX) };
        at.Set(place);
        return at;
    }

    private void Walk(Vector3 direction, double seconds)
    {
        var clock = Stopwatch.StartNew();
        Play(() =>
        {
            Hero!.m_ActorController!.Move(direction);
            return clock.Elapsed.TotalSeconds > seconds;
        });
    }
}
