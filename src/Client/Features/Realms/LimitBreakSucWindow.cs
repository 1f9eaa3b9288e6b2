namespace Client;

/// <summary>The hero in his new realm, and what it gives him.</summary>
public sealed class LimitBreakSucWindow : WindowRoot
{
    private int m_stage;
    private Node? m_player_Trans, m_TitleTrans, m_AttTrans, m_DesTrans, m_playerRot, fx_huanzhuang_nv, fx_huanzhuang_nan;

    protected override void Opened(int state)
    {
        m_stage = LimitBreakSys.Instance.m_LimitBreakData?.stage ?? 0;
        InitWindowDetail();
        ShowBreakEffect();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_certain")
        {
            OpenWindow(TarvoWindowEnum.LimitBreakUnlockFuncWindow, 0, m_stage);
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitTrans();
    }

    private void InitTrans()
    {
        (m_TitleTrans, m_AttTrans, m_DesTrans) = (GetTrans("pojingchenggong", "title"), GetTrans("pojingchenggong", "shuxing"),
            GetTrans("pojingchenggong", "bianshen"));
        m_playerRot = GetTrans("playerroot");
        (m_player_Trans, fx_huanzhuang_nv, fx_huanzhuang_nan) = (m_playerRot?.Find("PlayerControl"), m_playerRot?.Find("fx_huanzhuang_nv"),
            m_playerRot?.Find("fx_huanzhuang_nan"));
    }

    private void InitWindowDetail()
    {
        if (LimitBreakSys.Instance.GetBreakStateCfgByState(m_stage) is not { } realm)
        {
            return;
        }
        StopRoutines();
        StartRoutine(refreshPlayerModel());
        SetLabel(GetTrans(m_TitleTrans, "name"), realm.stateName);
        SetSprite(GetTrans(m_TitleTrans, "icon"), realm.stateIcon);
        SetAttrArea(GetTrans(m_AttTrans, "Attr")!, realm.attr);
        SetLabel(GetTrans(m_DesTrans, "label"), realm.bianshenDescribe);
    }

    private void SetAttrArea(Node area, List<AttributeStruct> bonuses)
    {
        for (var i = 0; i < area.ChildCount; i++)
        {
            var line = area.Find($"label_{i + 1}");
            SetActive(line, i < bonuses.Count);
            if (i < bonuses.Count)
            {
                SetLabel(GetTrans(line, "label"), WrapSys.GetAttrNameByType(bonuses[i].type));
                SetLabel(GetTrans(line, "label1"), LimitBreakSys.BonusOf(bonuses[i]));
            }
        }
    }

    private void ShowBreakEffect()
    {
        if (m_stage is 1 or 2)
        {
            SetActive("fx_pojing_lan", m_stage == 1);
            SetActive("fx_pojing_ zi", m_stage == 2);
        }
    }

    /// <summary>He stands there with empty hands.</summary>
    private System.Collections.IEnumerator refreshPlayerModel()
    {
        ShowPeopleAndWing(FashionSys.Instance.getCurShowClothesName());
        SetActive(fx_huanzhuang_nan, CAccMgr.Instance.Sex == Sex.Male);
        SetActive(fx_huanzhuang_nv, CAccMgr.Instance.Sex != Sex.Male);
        CDragRotate? turner;
        while ((turner = m_playerRot?.GetBelow<CDragRotate>()) == null)
        {
            yield return null;
        }
        LookThrough(GetTrans(CAccMgr.Instance.Sex == Sex.Male ? fx_huanzhuang_nan : fx_huanzhuang_nv, "heroCameraFx"), m_player_Trans);
        CFuWenSys.Instance.CheckAndAddSelfFuWenDragBuffFx(m_player_Trans?.FindDeep("Player"));
        turner.ClearAnim();
        turner.m_returnToIdle = false;
        turner.PlayerAnimation("huanzhuang_standby02", false);
    }
}
