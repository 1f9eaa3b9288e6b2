namespace Client;

/// <summary>How the hero's artifact is refined, and when it strikes.</summary>
public partial class ShenqiControlSys
{
    private const int HeightConstant = 1270002, RefineFunction = 1065, MaterialType = (int)ITEM_TYPE.TYPE_FABAO_REFINE_MATERIAL;
    private const string RedPoint = "fabao_refine", RefineSound = "UI/UI_effect_1", AdvanceSound = "UI/UI_effect_2";

    private int? _max_fabao_refine_exp;
    private List<Item>? _list_bag_fabao_refine_material;

    /// <summary>Null until the server has told it.</summary>
    public Fabao? m_fabao { get; set; }

    /// <summary>How high above the artifact its attacks begin.</summary>
    public float m_fabao_attack_fx_hight { get; private set; }

    /// <summary>When the artifact last struck, by the game's clock.</summary>
    public float last_fabao_attack_time_stamp { get; set; }

    /// <summary>When the present round of strikes and the rest after it end, by the same clock.</summary>
    public float cur_attack_CD_stamp { get; set; }

    /// <summary>The target of the present round; 0 for none.</summary>
    public long last_lock_target_rid { get; set; }

    public bool m_is_shield_fabao_refine => !ConstantsData.CheckFunctionIsOn(RefineFunction);

    public bool m_is_open_fabao_refine => OpenFunctionAdvanceSys.Instance.CheckConditionFitById(RefineFunction);

    /// <summary>What the bag has to refine with.</summary>
    public List<Item> m_list_bag_fabao_refine_material
    {
        get
        {
            if (_list_bag_fabao_refine_material == null)
            {
                _list_bag_fabao_refine_material = PackSys.Instance.GetItemByType(MaterialType).FindAll(item => item.m_resItem.attr is [>= 1, _, ..]);
                _max_fabao_refine_exp = _list_bag_fabao_refine_material.Sum(item => item.m_resItem.attr[0]);
                EventSys.Instance.AddEvent(Event.FabaoRefine_BagMaterialChange);
            }
            return _list_bag_fabao_refine_material;
        }
    }

    /// <summary>Above 0 when there is anything to refine with.</summary>
    public int m_max_fabao_refine_exp
    {
        get
        {
            if (_max_fabao_refine_exp == null)
            {
                _max_fabao_refine_exp = 0;
                _ = m_list_bag_fabao_refine_material;
            }
            return _max_fabao_refine_exp.Value;
        }
    }

    /// <summary>The artifact strikes at its pace for as long as a round lasts, and rests. The hero's next hit begins another round.</summary>
    public void Update()
    {
        if (m_fabao is not { m_is_legal: true, m_has_ball: true } fabao)
        {
            return;
        }
        var now = GameRoot.m_gameTime;
        var begins = now > cur_attack_CD_stamp && cur_attack_CD_stamp < PVPSys.Instance.m_last_attack_time;
        if (now > last_fabao_attack_time_stamp + fabao.m_attack_interval && (begins || cur_attack_CD_stamp - now > fabao.m_attack_CD) && ActiveFabaoAttack())
        {
            last_fabao_attack_time_stamp = now;
            cur_attack_CD_stamp = now > cur_attack_CD_stamp ? now + fabao.m_attack_total_CD : cur_attack_CD_stamp;
        }
    }

    /// <summary>The key of its attack; empty without one.</summary>
    public string GetCurFabaoAttackComboKey() => m_fabao?.m_resFabaoBall?.comboKey ?? "";

    /// <summary>Lets the hero's artifact strike. A round keeps its target, unless that has become a friend.</summary>
    public bool ActiveFabaoAttack()
    {
        if (GameActorManager.ThisInstance.GetHeroPlayer() is not { actorAIComponent: { } mind } hero)
        {
            return false;
        }
        if (cur_attack_CD_stamp < GameRoot.m_gameTime)
        {
            var chosen = mind.GetCurTarget(false, -1, false);
            last_lock_target_rid = chosen?.m_SerialID ?? 0;
            return PlayFabaoAttack(hero, chosen);
        }
        var target = ActorManager.Instance.GetActorByID(last_lock_target_rid) as SceneActor;
        return PlayFabaoAttack(hero, target?.attributeComponent == null || (target is PlayerActor && target.attributeComponent.camp != CampType.RedCamp)
            ? null : target);
    }

    public bool PlayFabaoAttack(SceneActor? attacker, SceneActor? defender) =>
        attacker != null && defender != null && attacker.GetActorComponent<ActorStateMachineComponent>()?.GetActiveStateMachine() is { } machine
        && machine.GetActiveState() is { } state
        && (state.GetStateType() & (ActorStateType.Dead | ActorStateType.Fail)) == 0
        && machine.GetState(ActorStateType.Skill) is SkillState skill && skill.PlayHeroFabaoAttack(defender);

    public void SendFabaoRefine(List<CSItem>? items)
    {
        if (m_fabao is not { m_is_enough_exp: false } || items is not [_, ..])
        {
            return;
        }
        CSFabaoRefine wish = new();
        wish.items.AddRange(items);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FABAO_REFINE, new() { fabaoRefine = wish }, answer =>
        {
            if (answer.body?.fabaoRefineRsp is { } now)
            {
                HandleSetFabaoRefine(now);
                WrapSys.AudioSys_PlayEffect(RefineSound);
                EventSys.Instance.AddEventNow(Event.FabaoRefine_Refine, now.is_crit);
            }
        });
    }

    /// <summary>Takes the artifact to the next layer.</summary>
    public void SendFabaoAdvance()
    {
        if (m_fabao is not { m_can_advance: true })
        {
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FABAO_REFINE_BREAK, null, answer =>
        {
            if (answer.body?.fabaoRefineRsp is { } now)
            {
                HandleSetFabaoRefine(now);
                WrapSys.AudioSys_PlayEffect(AdvanceSound);
                EventSys.Instance.AddEvent(Event.FabaoRefine_Advance);
            }
        });
    }

    public void HandleSetFabaoRefine(SCFabaoRefineRsp rsp)
    {
        if (m_fabao is not { } before)
        {
            m_fabao = new(rsp);
        }
        else if ((before.m_layer, before.m_level) == (rsp.layer, rsp.level))
        {
            before.m_exp = rsp.exp;
        }
        else
        {
            if (before.m_layer == rsp.layer)
            {
                EventSys.Instance.AddEvent(Event.FabaoRefine_UpStar);
            }
            m_fabao = new(rsp);
            OpenFabaoSkillWindow(before.m_ball_level, m_fabao.m_ball_level);
        }
        RefreshFabaoRefineRedPoint();
    }

    /// <summary>What refining hangs on has changed: the material, or the power of the artifact.</summary>
    public void RefreshFabaoRefineRedPoint()
    {
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, RedPoint);
        EventSys.Instance.AddEvent(Event.FabaoRefine_Changed);
    }

    /// <summary>Presents what the artifact strikes with from now on.</summary>
    private static void OpenFabaoSkillWindow(int oldLevel, int newLevel)
    {
        const int Both = 1000;
        if (oldLevel != newLevel)
        {
            TarvoWindowMgr.Instance!.SetWindowStatus(
                oldLevel == 0 ? TarvoWindowEnum.fabaoskill_jihuo_ui_window : TarvoWindowEnum.fabaoskill_jinjie_ui_window, true, 0, "", true,
                (oldLevel * Both) + newLevel);
        }
    }

    private void InitFabaoAttack()
    {
        m_fabao = null;
        if (m_is_shield_fabao_refine)
        {
            return;
        }
        m_fabao_attack_fx_hight = ConstantsData.GetValue(HeightConstant);
        var places = TableLoader.Instance.All<ResFabaoRefine>();
        if (places.Length > 0)
        {
            (Fabao.MIN_REFINE_LAYER, Fabao.MAX_REFINE_LAYER) = (places.Min(row => row.ID.Layer), places.Max(row => row.ID.Layer));
            (Fabao.MIN_REFINE_LEVEL, Fabao.MAX_REFINE_LEVEL) = (places.Min(row => row.ID.Level), places.Max(row => row.ID.Level));
        }
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, RedPoint, () => m_fabao?.m_show_red_point == true);
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, AskForFabao);
        EventSys.Instance.AddHandler(Event.BagChange, OnBagChange);
    }

    private void ResetFabaoAttack()
    {
        (m_fabao, _max_fabao_refine_exp, _list_bag_fabao_refine_material) = (null, null, null);
        (last_fabao_attack_time_stamp, cur_attack_CD_stamp, last_lock_target_rid) = (0, 0, 0);
    }

    private void AskForFabao() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FABAO_REFINE_INFO, null, answer =>
    {
        if (answer.body?.fabaoRefineRsp is { } told)
        {
            HandleSetFabaoRefine(told);
        }
        RefreshFabaoRefineRedPoint();
    });

    private void OnBagChange(ITEM_TYPE? type)
    {
        if (type is null or ITEM_TYPE.TYPE_None or ITEM_TYPE.TYPE_FABAO_REFINE_MATERIAL)
        {
            (_max_fabao_refine_exp, _list_bag_fabao_refine_material) = (null, null);
            RefreshFabaoRefineRedPoint();
        }
    }
}
