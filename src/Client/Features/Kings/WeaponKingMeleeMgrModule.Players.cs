namespace Client;

// Camps, the felled and the risen.
public sealed partial class WeaponKingMeleeMgrModule
{
    private const int NoKiller = -1;

    private static enPworldMapType Melee => enPworldMapType.enPworldMapType_WeaponKingTangle;

    /// <summary>Those in the room that the hero has entered. While they wait, nobody belongs to a camp.</summary>
    public void InitPlayersCampInfo(List<WeaponOfKingGroupMemberItem>? players, bool isInWaitingTime)
    {
        const int InPlay = 1;
        foreach (var member in players ?? [])
        {
            if (Find(member.rid) is not { } player)
            {
                player = new() { rid = member.rid, icon = BaseUI.GetHeadByAvatar_Static(member.avatar, false), name = member.name ?? "" };
                m_playerInfoList.Add(player);
            }
            player.campType = isInWaitingTime ? CampType.None : (CampType)member.team;
            if (isInWaitingTime || member.state == InPlay)
            {
                HandlePlayerRevive(member.rid, true, false);
            }
            else
            {
                HandlePlayerDead(member.rid, NoKiller, member.next_revive);
            }
            m_Hero = player.rid == CAccMgr.Instance.RID ? player : m_Hero;
        }
        PVPSys.Instance.RefreshPVPCamp();
    }

    public void UpdatePlayersCampInfo(List<WeaponOfKingGroupMemberItem> players)
    {
        foreach (var member in players)
        {
            if (Find(member.rid) is { } player)
            {
                player.campType = (CampType)member.team;
                m_Hero = player.rid == CAccMgr.Instance.RID ? player : m_Hero;
            }
        }
        PVPSys.Instance.RefreshPVPCamp();
        EventSys.Instance.AddEventNow(Event.WeaponKing_SwitchCamp);
    }

    public void HandleKillPeople(SCWeaponOfKingUpdatePush? push)
    {
        foreach (var item in push?.list ?? [])
        {
            if (item.killer_rid is not 0 and var killer)
            {
                HandlePlayerDead(item.rid, killer, item.next_revive);
            }
        }
    }

    public void HandlePlayerDead(long rid, long killer_rid, int ReviveDstTime)
    {
        if (InSight(rid) is { } actor)
        {
            foreach (var buff in m_DeadBuffList)
            {
                actor.SendActorComponentEvent(new ActorAddLoclBuffEvent(
                    new() { m_fromActor = actor, m_targetActor = actor, m_buffId = buff, m_causeType = BuffCauseType.Other }));
            }
            EventSys.Instance.AddEventNow(Event.ActorNameShowOrHide, actor, false);
            EventSys.Instance.AddEventNow(Event.ActorOutShowHpBar, actor);
        }
        SetPlayerDeadOrAlive(rid, true);
        if (killer_rid != NoKiller)
        {
            SendDeadInfoNotify(rid, killer_rid);
        }
        if (ReviveDstTime != 0 && rid == CAccMgr.Instance.RID)
        {
            MeleeHeroReviveTime = ReviveDstTime;
        }
    }

    public void HandlePlayerRevive(long rid, bool isReconnect, bool needRecoverHP)
    {
        if (InSight(rid) is { } actor)
        {
            if (!isReconnect && needRecoverHP)
            {
                ReviveSys.Instance.SetReviveState(actor, false);
            }
            RemoveDeadBuffs(actor);
            if (CheckIfPlayerDead(rid))
            {
                PlayReviveFx(actor);
            }
            EventSys.Instance.AddEventNow(Event.ActorNameShowOrHide, actor, true);
            EventSys.Instance.AddEventNow(CheckIsEnemy(rid) ? Event.ActorInShowHpBar : Event.ActorOutShowHpBar, actor);
        }
        SetPlayerDeadOrAlive(rid, false);
        if (rid == CAccMgr.Instance.RID)
        {
            MeleeHeroReviveTime = 0;
        }
    }

    public void RemoveAllActorMeleeBuff() => m_playerInfoList.ForEach(player => RemoveActorMeleeBuffByRID(player.rid));

    public void RemoveActorMeleeBuffByRID(long rid)
    {
        if (InSight(rid) is { } actor)
        {
            ReviveSys.Instance.SetReviveState(actor, false);
            RemoveDeadBuffs(actor);
        }
    }

    private static SceneActor? InSight(long rid) => ActorManager.Instance?.GetActorByID(rid) as SceneActor;

    private static void PlayReviveFx(SceneActor actor)
    {
        actor.SendActorComponentEvent(new AddFxEvent { fxName = "fx_juese_shengji", lifeTime = 2, isFollow = true });
        if (actor.m_IsHero)
        {
            AudioSys.Instance.PlayEffect("UI/UI_reborn", default, 1);
        }
    }

    private void RemoveDeadBuffs(SceneActor actor) => m_DeadBuffList.ForEach(buff => actor.SendActorComponentEvent(new ActorRemoveBuffEvent(buff)));

    private void SetPlayerDeadOrAlive(long rid, bool isDead)
    {
        if (Find(rid) is not { } player)
        {
            return;
        }
        player.meleeState = isDead ? MeleeState.Invincible : MeleeState.Normal;
        if (rid == CAccMgr.Instance.RID)
        {
            EnableOrDisableSkill(isDead);
            if (isDead)
            {
                ActorManager.Instance.GetHeroActor()?.attributeComponent.SetHealth(1);
            }
        }
        EventSys.Instance.AddEventNow(Event.UI_WeaponKing_Refresh_MeleeStateChange);
    }

    private static void EnableOrDisableSkill(bool isForbidden)
    {
        if (isForbidden)
        {
            Array.ForEach(s_fightKeys, key => FightInput.Instance?.RegisterForbiddenSkill(Melee, key));
        }
        else
        {
            FightInput.Instance?.UnRegisterAllForbiddenSkill(Melee);
        }
    }

    private void SendDeadInfoNotify(long dead_rid, long killer_rid)
    {
        if (Find(dead_rid) is { } felled && Find(killer_rid) is { } killer)
        {
            EventSys.Instance.AddEventNow(Event.UI_WeaponKing_Refresh_MeleeKillOrGetKilled, new DeadInfoNotify(felled, killer));
        }
    }

    private void HandleActorInServerSight(SceneActor? actor)
    {
        // Who fell there fights in the duels like everybody else.
        if (MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_WeaponKingTangle
            || actor is not { m_IsHero: false } || Find(actor.m_SerialID) is not { } player)
        {
            return;
        }
        if (player.meleeState == MeleeState.Invincible)
        {
            HandlePlayerDead(player.rid, NoKiller, 0);
        }
        else
        {
            HandlePlayerRevive(player.rid, true, false);
        }
    }
}
