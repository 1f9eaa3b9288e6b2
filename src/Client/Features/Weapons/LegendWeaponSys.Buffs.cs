namespace Client;

/// <summary>The buffs that legend weapons give the hero. One of them can turn his weapon into the legend itself for a while.</summary>
public partial class LegendWeaponSys
{
    private bool _mInWeaponMogrify;
    private float _mStartTime = -1, _mEndTime = -1;

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    /// <summary>Gives the hero the buff of the legend behind his main weapon, if he owns it, and those of his skills.</summary>
    public void AddBuff()
    {
        if (GetResByWeaponSet(EquipSys.Instance.GetCurMainWeaponSet()) is not { } row || Hero is not { } hero)
        {
            return;
        }
        var soul = (int)(LuaRootSys.Instance.GetLuaSystem("LegendWeaponSoulSys")?.GetLuaDoubleData("GetCurrWearWeaponSoul", (double)row.ID) ?? 0);
        if (CheckIsActive(row.ID))
        {
            Give((soul > 0 ? TableLoader.Instance.Find<ResQilingwaiguan>(soul)?.buffID : null) ?? row.buffID, BuffCauseType.LegendWeapon);
        }
        foreach (var buff in LegendWeaponSkillList.SelectMany(id => TableLoader.Instance.Find<LegendWeaponSkill>(id)?.buff.Take(2) ?? []))
        {
            Give(buff, BuffCauseType.None);
        }

        void Give(int buff, BuffCauseType cause) =>
            hero.SendActorComponentEvent(new ActorAddBuffEvent { m_fromActor = hero, m_targetActor = hero, m_buffId = buff, m_causeType = cause });
    }

    public void RemoveBuff() => Hero?.SendActorComponentEvent(new ActorRemoveBuffByType(BuffCauseType.LegendWeapon));

    public tarvo_resource.LegendWeapon? GetResByWeaponSet(int set) =>
        Array.Find(TableLoader.Instance.All<tarvo_resource.LegendWeapon>(), row => row.set == set);

    /// <param name="startTime">By the game's clock; -1 when it has ended.</param>
    public void SetMogrifyState(bool state, float startTime, float endTime)
    {
        (_mInWeaponMogrify, _mStartTime, _mEndTime) = (state, startTime, endTime);
        EventSys.Instance?.AddEvent(Event.WeaponMogrifyState);
    }

    public bool InWeaponMogrify() => _mInWeaponMogrify;

    public float GetMogrifyStartTime() => _mStartTime;

    public float GetMogryfiEndTime() => _mEndTime;

    public void HandleChangeWeaponStart() => RemoveBuff();

    public void HandleChangeWeaponEnd() => AddBuff();

    /// <summary>Gives the hero what his weapons do now.</summary>
    public void RenewBuff()
    {
        RemoveBuff();
        AddBuff();
    }
}
