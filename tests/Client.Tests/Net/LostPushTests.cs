namespace Client.Tests;

/// <summary>What the server pushes about goods, levels and places reaches the real client, also over a line that breaks.</summary>
public sealed class LostPushTests(ClientFixture client) : TownTests(client)
{
    private const int WelcomeGift = 414900, Ore = 414101;

    [Fact]
    public void GiftOpenedIntoACutLineIsThereOnce()
    {
        Enter("new");
        Until(() => AwardItemSys.Instance.GetOwnAwardItemNum(WelcomeGift) == 1);
        _world.LogicPlug.FromServer = _ => null;
        AwardItemSys.Instance.SendOpenPackage(WelcomeGift);
        Until(() => _world.Server.Run(world => world.Online[0].Count(Ore)) == 9);
        _world.LogicPlug.Repair();
        Until(() => PackSys.Instance.GetSPItemCountByID(Ore) > 0 && AwardItemSys.Instance.GetOwnAwardItemNum(WelcomeGift) == 0);
        _client.Frames(60);
        Assert.Equal((9, 9), (PackSys.Instance.GetSPItemCountByID(Ore), _world.Server.Run(world => world.Online[0].Count(Ore))));
    }

    [Fact]
    public void CommandsChangeLevelPowerMapAndClock()
    {
        Enter("new");
        Gm("level 12");
        var fight = _world.Server.Run(world => world.Online[0].Attributes.Fight);
        Until(() => CAccMgr.Instance.Level == 12 && ActorManager.Instance.GetHeroActor()?.attributeComponent.scenePlayerData?.m_fight == fight);
        // The client asks for a map once a second at the most.
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown);
        Gm("clock 3d");
        Until(() => Math.Abs(TimerSys.Instance.GetCurrentDateTime() - _world.Server.Run(world => world.Now)) < 2);
    }
}
