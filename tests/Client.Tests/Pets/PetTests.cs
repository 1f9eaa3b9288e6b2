/*
 * Plays the pet system through a running client: every test signs in an account, and all but the
 * last then act through buttons, Gm commands or events and wait with Until for the outcome. Out
 * reads the pet that the singleton holds as its actor, while InScene counts the pets among the
 * scene's actors, so a pet left behind shows even when Out is right. The last test builds PetData
 * by hand and compares its figures.
 */
namespace Client.Tests;

public sealed class PetTests(ClientFixture client) : TownTests(client)
{
    private const int Fox = 430001, Dog = 430002, Fawn = 430003, FirstDungeon = 1010201;

    private static PetSys Pets => PetSys.Instance;

    /// <summary>
    /// Null covers no actor, no pet data and no configuration alike, so a wait for a certain ID
    /// simply goes on while the pet is being exchanged.
    /// </summary>
    private static int? Out => Pets.m_PetActor?.attributeComponent.m_PetData?.m_petCfg?.ID;

    private static List<NPCActor> InScene =>
        [.. ActorManager.Instance.GetActorByType(ActorManager.NPCType)!.OfType<NPCActor>().Where(actor => actor.attributeComponent.m_PetData != null)];

    [Fact]
    public void An_egg_hatches_and_the_pet_is_fed_and_kept()
    {
        Enter("adept");
        Gm("level 33");
        Until(() => Out == Fox && TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.cardGet_ui_window) is { m_open: true });
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.cardGet_ui_window, false);
        Until(() => Showing("chongwu_ico") != null && Showing("chongwuchuzhan") == null);
        Open(TarvoWindowEnum.chongwu_ui_window);
        Press("btn_feed_all");
        Until(() => Pets.m_petData!.m_petInfo.level == 33 && Pets.m_fightPets[0].m_petInfo.level == 33);
        var attack = Pets.m_PetActor!.attributeComponent.m_PetData!.GetAttribute("atk");
        Press("raise1");
        Until(() => Pets.m_PetActor.attributeComponent.m_PetData.GetAttribute("atk") > attack && TextOf("gift1/value") != $"{attack}");
        Assert.Single(InScene);

        // Fighting power is the witness for what was kept: it is noted before signing out and must
        // come back equal after the list has been emptied and filled again.
        var power = Pets.m_fightPets[0].m_fight;
        SignOut();
        Assert.Empty(Pets.m_fightPets);
        EnterAgain("adept");
        Until(() => Out == Fox && Pets.m_fightPets.Count == 1);
        Assert.Equal(power, Pets.m_fightPets[0].m_fight);

        // Who appears in the middle of a stretch gets up again.
        var pet = Pets.m_PetActor!;
        // The model goes while the actor stays, and the standby is asked for before a new model is
        // awaited. The loop must see standby first and idle second, so a pet that came back idle
        // at once would fail.
        ActorManager.Instance.DestroyOnlyModel(pet);
        pet.viewComponent.m_AnimationContext.playStandby(1, "standby");
        foreach (var state in (string[])["standby", "idle"])
        {
            Until(() => pet.m_IsActive && pet.viewComponent.m_AnimationContext.GetCurrentAnimatorStateInfo().Is(state), 6);
        }
    }

    [Fact]
    public void In_the_open_a_pet_is_sent_ahead_follows_falls_and_returns()
    {
        Enter("veteran");
        Until(() => Out == Fox && Pets.m_fightPets.Count == 3);
        Until(() => Pets.m_PetActor is { m_IsActive: true, IsShield: false });
        Press("chongwu_ico");
        Press("petItem_2");
        Until(() => Out == Fawn && TextOf("petItem_0/petName") == "Moon Fawn");

        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && MapMgr.Instance.m_ChangeMapEnd && Out == Fawn);
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE, new()
        {
            normalAttackDamage = new()
            {
                attackInfo = { new() { attackerID = 77,
                    attackItems = { new() { skill = new(), damages = { new() { targetRid = Pets.m_petData!.seq, hpChanged = int.MaxValue } } } } } },
            },
        }, canAbandon: true);
        // Sending the fawn ahead put it in slot 0, as its name in petItem_0 showed, so slot 0 is
        // the dead one while the fox steps in.
        Until(() => Out == Fox && Pets.CheckPetDead(Pets.m_fightPets[0]));
        Press("chongwu_ico");
        Assert.InRange(int.Parse(TextOf("petItem_0/labeRevive"), null), 50, 60);
        // The label starts at 60 at most, so a limit of 70 outlasts the wait for revival.
        Until(() => Out == Fawn && Showing("labeRevive") == null, 70);
        Assert.Single(InScene);

        Possition place = new();
        place.Set(Hero!.viewComponent.position + new System.Numerics.Vector3(0, 0, 60));
        MapMgr.Instance.LocalTrans(new(113, place));
        Until(() => System.Numerics.Vector3.Distance(Pets.m_PetActor!.viewComponent.position, Hero.viewComponent.position) < 8, 5);
    }

    [Fact]
    public void In_a_dungeon_they_fight_one_after_the_other()
    {
        Enter("veteran");
        Until(() => Pets.m_fightPets.Count == 3);
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(FirstDungeon, false), null, false);
        Until(() => MapMgr.Instance.isSingleFuben() && MapMgr.Instance.m_ChangeMapEnd && Out == Fox);
        _client.Frames(200, 0.05);
        var foe = Dummies.Stage(Dummies.Large, 2.5f)!;
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => Pets.m_PetActor!.StateType == ActorStateType.Skill);
        Hero.SendActorComponentEvent(new ActorAIEvent(false));
        ActorManager.Instance.Destroy(foe.m_SerialID, true);
        // Each entry is what remains after one more death: fox dead gives dog, dog dead gives
        // fawn, fawn dead gives null with nobody left in the scene.
        foreach (var next in (int?[])[Dog, Fawn, null])
        {
            Pets.m_PetActor!.SendStateEvent(new DeadEvent());
            Settle();
            Assert.Equal((next, next == null ? 0 : 1), (Out, InScene.Count));
        }
    }

    [Fact]
    public void Traits_strengthen_the_pet_and_its_master_while_it_is_out()
    {
        Enter("veteran");
        Until(() => Out == Fox && Pets.m_fightPets.Count == 3 && Gain(Pets.m_PetActor!, CreatureAttributeType.Crit) > 0);
        Assert.Equal(0, Gain(Hero!, CreatureAttributeType.PhysicalDefense));
        Press("chongwu_ico");
        Press("petItem_2");
        Until(() => Out == Fawn && Gain(Hero!, CreatureAttributeType.PhysicalDefense) > 1);
        BaseUI.OpenRenameWindow(101101);
        Settle();
        TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.renamecard_ui_window)!.Node.FindDeep("boxNum")!.Get<TextField>()!.Value = "Fawnfriend";
        Press("buttonOk");
        Until(() => Pets.m_PetActor!.attributeComponent.GetHeadName().Contains("Fawnfriend"));
        Gm("nopets");
        Until(() => Gain(Hero!, CreatureAttributeType.PhysicalDefense) < 1);

        // Counts the buff share alone, so the actor's own attributes don't hide what a trait adds.
        static double Gain(SceneActor actor, int type) =>
            actor.attributeComponent.creatureData.GetDoubleAttributeValue(type, CreatureAttributeValueType.BuffEffect);
    }

    [Fact]
    public void Attributes_and_grades_follow_from_the_gifts()
    {
        Enter("new");
        PetInfo info = new() { petID = new() { id = Fox }, level = 50, growth = 120, aptitude = { new() { attributename = "atk", cur = 2000 } } };
        // 1.5 x 272 is 408, and 1.2 x 408 is 489.6, which the cast cuts to 489.
        Assert.Equal((int)(1.2f * (1.5f * 272)), new PetSys.PetData(info).GetAttribute("atk"));
        info.level = 500;
        Assert.Equal(60 + 1530, new PetSys.PetData(info).m_fight);
        // A larger value need not rank higher: 1725 in second place gives 2 while 1600 in third
        // gives 3, so values and results must keep their order.
        Assert.Equal([2, 2, 3, 4, 5], ((int[])[1400, 1725, 1600, 1900, 2000]).Select(Pets.GetAptitudeQua));
    }
}
