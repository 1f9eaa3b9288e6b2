namespace Client.Tests;

public sealed class ArtifactTests(ClientFixture client) : TownTests(client)
{
    private const int FirstDungeon = 1010201, Cinnabar = 430802, Lantern = 8400;

    private static ShenqiControlSys Artifacts => ShenqiControlSys.Instance;

    private static ActorShenqiControllerComponent? Holder => Hero?.GetActorComponent<ActorShenqiControllerComponent>();

    private static List<Node> Seals => [.. Scenes.Kept.Roots.Where(node => node.Active && node.Name.StartsWith("seal_", StringComparison.Ordinal))];

    [Fact]
    public void The_seal_floats_beside_its_owner_and_strikes_what_he_fights()
    {
        Enter("veteran");
        Until(() => Holder?.GetShenqiTrans() is { } seal && (seal.Position - Hero!.viewComponent.position).Length() < 4);
        FashionSys.ShowHeroShenqiFashion(Lantern);
        Until(() => Holder?.GetShenqiTrans()?.Name.StartsWith("lantern", StringComparison.Ordinal) == true);
        FashionSys.Instance.DemountHeroShenqiFashion();
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(FirstDungeon, false), null, false);
        Until(() => MapMgr.Instance.isSingleFuben() && MapMgr.Instance.m_ChangeMapEnd && Holder?.GetShenqiTrans() != null);
        _client.Frames(200, 0.05);
        var foe = Dummies.Stage(Dummies.Large, 2.5f)!;
        var health = foe.attributeComponent.creatureData.m_currentHP;
        PVPSys.Instance.m_last_attack_time = GameRoot.m_gameTime;
        Until(() => Artifacts.last_lock_target_rid == foe.m_SerialID);
        Until(() => foe.attributeComponent.creatureData.m_currentHP < health);
        Assert.Single(Seals);
        SignOut();
        Assert.Equal((null, 0), (Artifacts.m_fabao, Seals.Count));
    }

    [Fact]
    public void Refining_moves_the_record_and_teaches_it_to_strike()
    {
        Enter("adept");
        Gm("level 55");
        Until(() => Artifacts.GetHeroFabaoData() is { grade: 1, star: 1 } && Holder?.GetShenqiTrans() != null);
        Gm($"item {Cinnabar} 3");
        Open(TarvoWindowEnum.fabao_jinglian_ui_window);
        Press("btn_feed_all");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.fabaoskill_jihuo_ui_window));
        Assert.Equal((1, true), (Artifacts.m_fabao!.m_ball_level, Artifacts.m_fabao.m_level > 1));
        Assert.Equal("Y1", Artifacts.GetCurFabaoAttackComboKey());
    }

    [Fact]
    public void What_the_seal_gains_shows_where_it_is_refined()
    {
        const int Coin = 100001;
        Enter("veteran");
        Gm($"item {Coin} 1000");
        Open(TarvoWindowEnum.fabao_jinglian_ui_window);
        var (power, star) = (TextOf("power"), DailySys.Instance.yuxiInfo!.yuxiStar);
        Press("btn_seal");
        while (DailySys.Instance.yuxiInfo.yuxiStar == star)
        {
            Press("btn_step");
        }
        Press(Key.Escape);
        Until(() => TextOf("power") == TextData.GetText(4030802, $"{Artifacts.m_fabao!.m_score}"));
        Assert.NotEqual(power, TextOf("power"));
    }

    [Fact]
    public void A_whole_star_is_bought_once_and_for_the_artifact_that_was_chosen()
    {
        const int Dust = 100061, Shield = 1, Censer = 2;
        Enter("veteran");
        Gm($"item {Dust} 1000");
        var window = Open("artifact_ui_window", Shield);
        var (button, stars) = (Showing("btn_star")!, Stars());
        window.HandleWidgetClick(button);
        window.HandleWidgetClick(button);
        Until(() => Stars() > stars);
        _client.Frames(60);
        Assert.Equal(stars + 1, Stars());
        window.HandleWidgetClick(button);
        Open("artifact_ui_window", Censer);
        var censer = TextOf("progress/label");
        Settle();
        Assert.Equal(censer, TextOf("progress/label"));

        static int Stars() => Enumerable.Range(1, 5).Count(star => Showing($"star{star}")!.Get<Sprite>()!.SpriteName == "star");
    }

    [Theory]
    [InlineData("artifact_ui_window", "btn_infuse")]
    [InlineData("fabao_jinglian_ui_window", "btn_feed")]
    public void Luck_is_told(string window, string button)
    {
        const int Dust = 100061, Ash = 430801;
        Enter("veteran");
        Gm($"item {Dust} 1000");
        Gm($"item {Ash} 100");
        Open(window, 1);
        HandleErrTipsWindow.m_contentStr = "";
        Until(() =>
        {
            Press(button);
            return HandleErrTipsWindow.m_contentStr.Contains(" the effect", StringComparison.Ordinal);
        });
    }

    [Fact]
    public void The_chain_of_refining_runs_from_layer_to_layer()
    {
        Enter("new");
        Fabao place = new(2, 1, 0), last = new(4, 10, 0), full = new(2, 10, 9999);
        Assert.Equal((110, 202, null, true), (place.m_last_fabao!.m_ID, place.m_next_fabao!.m_ID, new Fabao(1, 1, 0).m_last_fabao, last.m_is_max_level));
        Assert.Equal((true, false), (full.m_need_advance, new Fabao(2, 9, 9999).m_need_advance));
        Assert.Equal((false, 0, false), (new Fabao(9, 1, 50).m_is_legal, new Fabao(9, 1, 50).m_total_exp, new Fabao(9, 1, 50).m_show_red_point));
        Assert.Equal(0, place.m_attack_interval);
        _ = place.m_resFabaoBall;
        Assert.Equal((1.2f, 4.5f, 10.5f), (place.m_attack_interval, place.m_attack_duration_time, place.m_attack_total_CD), new Near());
    }

    [Fact]
    public void Of_the_others_only_the_finest_are_seen()
    {
        Enter("new");
        Artifacts.Show_Shenqi_Num = 2;
        foreach (var (id, grade, star) in ((long, int, int)[])[(71, 5, 2), (72, 4, 9), (73, 5, 3)])
        {
            Artifacts.AddToShenqiShowStateDic(id, new(0, new SCWarArtifactClientInfoRsp(3, grade, star), false, true));
        }
        Assert.Equal([71, 73], Artifacts.ShowAllShenqi.Where(entry => entry.Value.isShow).Select(entry => entry.Key));
        Artifacts.RemoveFromShenqiShowStateDic(73);
        Assert.Equal([71, 72], Artifacts.ShowAllShenqi.Where(entry => entry.Value.isShow).Select(entry => entry.Key));
        Artifacts.SetVar();
    }

    private sealed class Near : IEqualityComparer<(float, float, float)>
    {
        public bool Equals((float, float, float) a, (float, float, float) b) =>
            Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) + Math.Abs(a.Item3 - b.Item3) < 0.001f;

        public int GetHashCode((float, float, float) times) => 0;
    }
}
