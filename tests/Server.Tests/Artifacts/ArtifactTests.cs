using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class ArtifactTests : IDisposable
{
    private const int Ash = 430801, PhoenixAsh = 430803, Dust = 100061;

    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void Artifacts_come_at_their_level_and_are_refined_as_far_as_their_power_goes()
    {
        var player = _server.Join(hero: StagedHero.Adept);
        player.Gm($"item {PhoenixAsh} 30");
        Assert.Equal((ERRNO_LEVEL_LESS, 0), (Refine(PhoenixAsh, 1), Shown().Count));
        player.Gm("level 55");
        Assert.Equal([(1, 1, 1), (2, 1, 1), (3, 1, 1)], Shown().Select(artifact => (artifact.type_id, artifact.grade, artifact.star)));
        Assert.NotEqual(COMMON_SUCCESS, Refine(Dust, 1));

        // A layer takes no more than it has room for, and the next one asks for power.
        var ash = player.Count(PhoenixAsh);
        Assert.Equal(COMMON_SUCCESS, Refine(PhoenixAsh, 30));
        Assert.InRange(ash - player.Count(PhoenixAsh), 1, 4);
        var told = player.Do(CS_LOGIC_CMD_FABAO_REFINE_INFO, new()).fabaoRefineRsp;
        Assert.Equal((1, 10, 260), (told.layer, told.level, told.exp));
        Assert.Equal((ERROR_FABAO_REFINE_IS_MAX_LAYER, ERROR_FABAO_REFINE_SCORE_LESS), (Refine(Ash, 1), player.Try(CS_LOGIC_CMD_FABAO_REFINE_BREAK, new())));

        player.Gm($"item {Dust} 1000");
        while (Shown()[0] is { grade: 1, star: 1 })
        {
            player.Do(CS_LOGIC_CMD_WARARTIFACT_ENHANCE, new() { warArtifactEnhanceReq = new() { type_id = 1 } });
        }
        Assert.Equal((1, 2, 0u), (Shown()[0].grade, Shown()[0].star, Shown()[0].experience));

        CS_ERRNO Refine(int item, int count)
        {
            CSFabaoRefine wish = new();
            wish.items.Add(new CSItem(item, count));
            return player.Try(CS_LOGIC_CMD_FABAO_REFINE, new() { fabaoRefine = wish });
        }

        List<SCWarArtifactClientInfoRsp> Shown() => player.With(role => role.Show().model.shenqi);
    }
}
