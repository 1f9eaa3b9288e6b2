/*
 * Plays duels in the arena from the challenge in town to the result and back. Challenge enters a
 * hero, gives him a place on the ladder, picks the first rival and returns once the button for
 * yielding is there. The test then lets the duel end in its own way: by victory, defeat, running
 * out of time or a refused result. Leave closes a finished duel and makes sure that the hero is
 * alive in town again, so it may be called only when a result is showing.
 */
namespace Client.Tests;

public sealed class ArenaTests(ClientFixture client) : TownTests(client)
{
    private const int SuperArmour = 416024;

    /// <summary>
    /// A smaller number is the better place. The last row goes down from 18 to 25 and earns
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(25, 18, 41)]
    [InlineData(4, 1, 130)]
    [InlineData(2000, 998, 2)]
    [InlineData(18, 25, 0)]
    public void Each_place_earns_the_price_of_its_bracket(int from, int to, int award) => Assert.Equal(award, ArenaSys.Instance.RankUpAward(from, to));

    [Fact]
    public void A_win_takes_the_rivals_place_for_good()
    {
        Challenge("veteran", 20);
        // A pet that falls takes nobody's strength with it.
        var (buffs, pet) = (Hero!.GetActorComponent<ActorBuffComponent>()!, ActorManager.Instance.GetActorByType(ActorManager.NPCType)!.OfType<NPCActor>()
            .First(actor => actor.pointType == PointType.PT_Pet));
        Hero.SendActorComponentEvent(new ActorAddBuffEvent { m_buffId = SuperArmour, m_fromActor = Hero, m_targetActor = Hero });
        EventSys.Instance.AddEventNow(Event.ActorFallDown, null, pet);
        Assert.Contains(buffs.GetEffectBuffs(), buff => buff.m_id == SuperArmour);
        Until(() => Showing("victory") != null, 90);
        Assert.NotNull(Showing("record"));
        Until(() => TextOf("record").StartsWith("Place 20 → 13"));
        Leave();
        Until(() => Showing("own_place") != null && TextOf("own_place") == "Place 13");
        // Signing in again makes the client fetch its arena data anew, so the 13 has to come from
        // the server and not from what the client remembered.
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && ArenaSys.GetArenaData() != null);
        Assert.Equal((13, 4), (ArenaSys.GetArenaData()!.currRank, ArenaSys.GetArenaData()!.times));
        Open(TarvoWindowEnum.arena_record_ui_window);
        Until(() => TextOf("places") == "Place 20 → 13");
    }

    [Theory]
    [InlineData("falls")]
    [InlineData("yields")]
    [InlineData("runs out of time")]
    public void A_loss_leads_back_to_town(string how)
    {
        Challenge("adept", 5);
        if (how == "yields")
        {
            // Yielding is confirmed in a second window, and only its OK ends the duel.
            Press("btn_yield");
            Until(() => HandleErrorWindow.m_isOpen);
            ((HandleErrorWindow)TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_ui_window, "")!).HandleOK();
        }
        else if (how != "falls")
        {
            // Its clock stands while the game is paused.
            EventSys.Instance.AddEventNow(Event.GamePause, true);
            // 95 seconds pass while the game is paused and the duel must go on. The same 95 added
            // to the game time after the pause bring it to its end.
            Skip(TimeSpan.FromSeconds(95));
            Assert.NotNull(Showing("btn_yield"));
            EventSys.Instance.AddEventNow(Event.GamePause, false);
            PlayClock.GameTime += 95;
        }
        Until(() => Showing("defeat") != null, how == "falls" ? 60 : 3);
        // Reports a victory after the defeat is settled. It must change nothing: place 5 stays,
        // with a single record of status 2.
        ArenaSys.RequestChallengeFinish(true);
        Leave();
        Assert.Equal((5, 2), (ArenaSys.GetArenaData()!.currRank, Assert.Single(ArenaSys.GetArenaData()!.records).status));
    }

    [Fact]
    public void A_result_that_is_refused_leaves_a_way_out()
    {
        Challenge("adept", 5, isAtTheCave: true);
        // The result now names a rival the server did not pair him with, so it is refused.
        // Declining in the window that follows has to end the pause and lead to the main city,
        // even though he came from the cave.
        ArenaSys.GetChallengeOpponent()!.rid++;
        Until(() => HandleErrorWindow.m_isOpen, 60);
        (TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_ui_window, "") as HandleErrorWindow)!.HandleNO();
        Until(() => IsInTown && !SceneSys.Instance.GameIsPause && MapMgr.Instance.IsInMainCity());
    }

    [Fact]
    public void A_task_that_goes_on_by_itself_waits_for_the_end_of_the_duel()
    {
        Challenge("adept", 5, isOnATask: true);
        // Asked to run during the duel, the task must not lead him away: three seconds later he
        // can still yield. After leaving, it goes on by walking or talking.
        TaskSys.Instance.AutoRunTask(TaskSys.Instance.GetMainLine());
        _client.Frames(60, 0.05);
        Assert.NotNull(Showing("btn_yield"));
        Until(() => Showing("defeat") != null, 60);
        Leave();
        Until(() => Hero!.attributeComponent.IsNav || NoInputAutoSys.IsTalking);
    }

    private void Challenge(string hero, int place, bool isAtTheCave = false, bool isOnATask = false)
    {
        Enter(hero);
        if (isAtTheCave)
        {
            Gm("cave");
            // Being in town is not enough: the next change of map has to be permitted too, or the
            // challenge could not take him to the arena.
            Until(() => IsInTown && MapMgr.Instance is { CanSendMapReq: true } maps && maps.isDongkuWait());
        }
        // Whoever wants to see nobody in town still sees his rival.
        GameActorManager.ThisInstance.ShieldAllPlayer(ShieldType.ShieldAll);
        Gm($"ladder {place}");
        OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId((int)EnumFunctionID.ArenaSystem);
        Until(() => Showing("rival1/btn_fight") != null);
        Settle();
        if (isOnATask)
        {
            // Set before the fight begins, so that the duel starts with automatic tasks already
            // on.
            TaskSys.Instance.SetAutoTaskState(true);
            TaskSys.Instance.SetCurrentTask(TaskSys.Instance.GetMainLine().m_task);
        }
        Press("rival1/btn_fight");
        Until(() => Showing("btn_yield") != null);
        Settle();
        // Single also proves that the rival is the only other player there, and he is visible
        // although everyone was shielded above.
        Assert.False(Assert.Single(ActorManager.Instance.GetActorByType(ActorManager.PlayerType)!.OfType<PlayerActor>(), actor => !actor.m_IsHero).IsShield);
    }

    private void Leave()
    {
        Settle();
        Press("btn_leave");
        Until(() => IsInTown && !SceneSys.Instance.GameIsPause);
        Settle();
        // Holds after a defeat as well: whoever fell in the duel stands in town with health left.
        Assert.True(Hero!.attributeComponent.creatureData.m_currentHP > 0 && Hero.StateType != ActorStateType.Dead);
    }
}
