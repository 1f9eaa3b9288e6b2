/*
 * Checks what a map asks to have loaded before it is entered. The provider is given a map with one
 * unknown and one known monster and fills a collector, whose two lists are then compared.
 */
using tools.MapData;
using static Client.PreloadCollector;

namespace Client.Tests;

public sealed class PreloadTests
{
    [Fact]
    public void A_map_makes_its_monsters_ready_and_passes_over_unknown_ones()
    {
        // The unknown id is logged and skipped; the known one after it must still be collected.
        Logged.Expect("-1not found");
        const int Merchant = 5002;
        MapMonsterPreloadProvider provider = new();
        ReqMap map = new();
        map.m_mapItemList.Add(new() { m_pointType = (int)PointType.PT_Monster, m_id = -1 });
        map.m_mapItemList.Add(new() { m_pointType = (int)PointType.PT_Monster, m_id = Merchant });
        PreloadResourceCollector found = new();
        provider.SetReqMap(map);
        provider.Collect(found, new());
        var model = Assert.Single(found.GetPreWarmItemList());
        Assert.Contains("npc_shangren", model.resPath);
        // One placed monster asks for eight ready instances.
        Assert.Equal((PreWarmType.ActorModel, 8), (model.type, model.num));
        Assert.Equal(model.resPath, Assert.Single(found.GetPreloadItemList()).resPath);
    }
}
