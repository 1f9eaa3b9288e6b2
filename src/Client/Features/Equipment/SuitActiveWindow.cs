namespace Client;

/// <summary>Celebrates a new suit: its eight pieces one after the other, then the hero changes into its look.</summary>
public sealed class SuitActiveWindow : ItemWindow
{
    private const int TitleText = 61456, DescriptionText = 61457;

    private static int Suit => EquipSys.Instance.GetEquipedMinStar(true, null);

    private static string Effect => CAccMgr.Instance.Sex == Sex.Male ? "fx_huanzhuang_nan" : "fx_huanzhuang_nv";

    protected internal override string[] GoOnButtons => ["btn_confirm"];

    protected override void Opened(int state)
    {
        StopRoutine(nameof(Suit));
        StartRoutine(Present(), nameof(Suit));
    }

    protected override void Closed(int state) => StopRoutine(nameof(Suit));

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_activate")
        {
            StopRoutine(nameof(Suit));
            StartRoutine(ChangeLook(), nameof(Suit));
        }
        else if (obj.Name == "btn_confirm")
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, true, true);
            EventSys.Instance.AddEvent(Event.UI_Msg_OnSuitActived);
            CloseSelf();
            if (Suit >= 1 && TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.taozhuang_star_ui_window))
            {
                ShutWindow(TarvoWindowEnum.taozhuang_star_ui_window);
            }
        }
    }

    private IEnumerator Present()
    {
        SetActive("SuitUIContent", true);
        Array.ForEach(["ModelContent", "btn_activate", "fx_huanzhuang_nan", "fx_huanzhuang_nv", "fx_reveal"], name => SetActive(name, false));
        PlayTweensInChildren(GetTrans("task_complete"), true);
        for (var pos = 1; pos <= EquipSys.ArmourSlots; pos++)
        {
            SetActive("EquipItem" + pos, false);
        }
        Write(Node, "title", "[b]" + TextData.GetText(TitleText, $"{Suit}"));
        Write(Node, "labelDes", TextData.GetText(DescriptionText, $"{Suit}", $"{Suit}"));
        yield return Wait.Seconds(1.1f);
        for (var pos = 1; pos <= EquipSys.ArmourSlots; pos++)
        {
            if (EquipSys.Instance.GetEquipedEquip((EquipPos)pos) is { m_tableData: { } row } piece)
            {
                var item = GetTrans("EquipItem" + pos);
                SetActive(item, true);
                PlayTweensInChildren(item, true);
                ShowItem(item, "icon", "qua", row);
                Write(item, "num", piece.m_strengthLv > 0 ? $"+{piece.m_realStrengthLv}" : "");
                WriteOrHide(item, "label_star", piece.m_awake > 0 ? GetEquipStarText(piece.m_awake) : null);
                yield return Wait.Seconds(0.1f);
            }
            SetActive("btn_activate", pos >= 2);
        }
    }

    private IEnumerator ChangeLook()
    {
        SetActive("SuitUIContent", false);
        SetActive("ModelContent", true);
        SetActive(Effect, true);
        PlayTweensInChildren(GetTrans(Effect), true);
        yield return Dress(Suit - 1, "huanzhuang_standby01", returnsToIdle: true);
        yield return Wait.Seconds(0.82f);
        AudioSys.Instance.PlayEffect("UI/UI_xingjitao");
        SetActive("fx_reveal", true);
        PlayTweensInChildren(GetTrans("fx_reveal"), true);
        yield return Dress(Suit, "huanzhuang_standby02", returnsToIdle: false);
    }

    /// <summary>The model comes some frames after it was asked for.</summary>
    private IEnumerator Dress(int star, string pose, bool returnsToIdle)
    {
        var stand = GetTrans("PlayerControl")!;
        ShowPeopleAndWing(CClothesSys.Instance.getCurSuitModelName(star, 0, CAccMgr.Instance.Sex));
        yield return Wait.Until(() => stand.Get<CDragRotate>() != null && stand.Get<Player3DView>() is not { IsLoading: true });
        CFuWenSys.Instance.CheckAndAddSelfFuWenDragBuffFx(stand);
        Array.ForEach(["weaponNodeRight", "weaponNodeLeft"], hand => stand.FindDeep(hand)?.SetActive(false));
        LookThrough(GetTrans(Effect, "heroCameraFx"), stand);
        var figure = stand.Get<CDragRotate>()!;
        figure.ClearAnim();
        figure.m_returnToIdle = returnsToIdle;
        figure.PlayerAnimation(pose, false);
    }
}
