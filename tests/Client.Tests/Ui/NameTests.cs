namespace Client.Tests;

public sealed class NameTests(ClientFixture client) : TownTests(client)
{
    /// <summary>Also where a unit of the interface is no whole number of pixels.</summary>
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1600, 900)]
    [InlineData(1920, 1080)]
    public void The_name_of_who_stands_beside_the_hero_comes_to_rest_above_his(int width, int height)
    {
        var before = App.ScreenSize;
        App.Resize(width, height);
        try
        {
            Enter("veteran");
            using Peer other = new(_world.Server, "other");
            var id = other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide")).body!.accInfoRsp.rid;
            var place = Hero!.viewComponent.srvPosition;
            other.Enter(112, place.x + 30, place.z);
            Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true, viewComponent.LoadState: ActorLoadState.Ready });
            _client.Frames(300);
            var (name, own) = (NameOf("Yide"), NameOf(CAccMgr.Instance.Name));
            List<float> heights = [];
            for (var i = 0; i < 60; i++)
            {
                _client.Frames();
                heights.Add(name.Position.Y - own.Position.Y);
            }
            // A pixel is more than a centimetre there.
            Assert.True(heights.Min() > 0.1f, $"{heights.Min()}");
            Assert.InRange(heights.Max() - heights.Min(), 0, 0.002f);
        }
        finally
        {
            App.Resize((int)before.X, (int)before.Y);
        }
    }

    private static Node NameOf(string hero) => Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(node => node.GetAllBelow<Label>(withInactive: false))
        .Single(label => label.Node.Name == "name" && label.Text?.Contains(hero) == true && !label.Text.Contains($"{hero}'") && label.Node.Parent?.Parent?.Name == "plate").Node;
}
