/*
 * Presents one NPC for a few seconds. Opened takes his ID from the window's state, ShowNpc fills
 * in the texts, the country banner and the model, and UpdatePerSecond counts the time. A click on
 * the background, the close button and the end of the countdown all lead to End, which closes the
 * window and runs CallBack. That field is static and is not cleared here, so it must be set, or
 * set to null, before each opening.
 */
namespace Client;

/// <summary>Somebody's entrance into the story, for some seconds. Its state is who.</summary>
public sealed class NpcShowingUIWindow : WindowRoot
{
    private const int SecondsConstant = 501321;
    private const float UsualScale = 3, UsualHeight = -4;

    /// <summary>What follows it; the opener sets it first.</summary>
    public static Action? CallBack;

    private Node? m_nameTrans, m_secondNameTrans, m_secondNameRootTrans, m_describeTrans, m_countryRootTrans, m_card3dVoewTrans;
    private int m_npcId;
    private int m_countDown;

    protected internal override string[] GoOnButtons => ["bg_blk"];

    protected override int SpecialDepth => 1300;

    protected override bool IsFullCoverage => true;

    protected override void Opened(int state)
    {
        m_npcId = state;
        (m_nameTrans, m_secondNameTrans, m_secondNameRootTrans) = (GetTrans("name_root", "name"), GetTrans("name_root", "name03"),
            GetTrans("name_root", "name02"));
        (m_describeTrans, m_countryRootTrans, m_card3dVoewTrans) = (GetTrans("describe_label"), GetTrans("country_root"), GetTrans("card3dview"));
        ShowNpc();
        // One less than the constant, because UpdatePerSecond compares before it subtracts: with 3
        // it starts at 2, passes 2 and 1, and ends on the third tick at 0. A constant of 1 or less
        // ends on the first tick.
        m_countDown = ConstantsData.GetIntValue(SecondsConstant) - 1;
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            End();
        }
    }

    public override void HandleClickBtnClose() => End();

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (m_countDown-- < 1)
        {
            End();
        }
    }

    private void End()
    {
        // Keeps CallBack from running for a window that is no longer open. The window is closed
        // first, so that whatever follows does not start beneath it.
        if (m_open)
        {
            CloseSelf();
            CallBack?.Invoke();
        }
    }

    private void ShowNpc()
    {
        if (GetTrans("appearance")?.Get<Animator>() is { } entrance)
        {
            entrance.Enabled = true;
            entrance.Play("NpcAnimation");
        }
        // An unknown NPC leaves the texts untouched and gets neither model nor sound, but the
        // countdown still runs, as Opened sets it afterwards.
        if (TableLoader.Instance.Find<ResNPC>(m_npcId) is not { } row)
        {
            return;
        }
        SetLabel(m_nameTrans, row.name);
        SetLabel(m_secondNameTrans, row.secondName);
        SetActive(m_secondNameRootTrans, row.secondName.Length > 0);
        SetLabel(m_describeTrans, row.description);
        ShowCountry(row.country);
        // The row's numbers are used only as a pair: scale 2 with height 0 gives 3 and -4, not 2
        // and -4.
        var (scale, height) = row is { showingHeight: not 0, showingScale: > 0 } ? (row.showingScale, row.showingHeight) : (UsualScale, UsualHeight);
        if (m_card3dVoewTrans is { } stage)
        {
            Card3DView.AddTo(stage).InitNpc(m_npcId, this, GetTrans(stage, "cardTexture"), GetTrans(stage, "cardpersonRoot"), new(0, height, 0), scale);
        }
        AudioSys.Instance.PlayEffect("UI/UI_npc_appear");
    }

    private void ShowCountry(int country)
    {
        if (GetTrans(m_countryRootTrans, "bg_npcshuw_wei") is not { } banner || GetTrans(m_countryRootTrans, "country_wu") is not { } label)
        {
            return;
        }
        // The last case serves country 1 and any number without a case of its own.
        var (cloth, abroad, home, ink, alpha) = country switch
        {
            0 => ("edbd6a", 7900025, 3108, "4a2a10", 189),
            2 => ("ea5454", 7900024, 3107, "8f4243", 255),
            3 => ("4eda93", 7900023, 3106, "447b5f", 189),
            _ => ("6a86ed", 7900022, 3105, "5a66a7", 154),
        };
        SetColor(banner, HexToColor(cloth));
        // The Korean channel takes the home text even when it counts as oversea.
        SetLabel(label, TextData.GetText(Version.Instance.CheckIsOversea() && !Version.Instance.CheckIsKoreaChannel() ? abroad : home));
        // Alpha is given out of 255, so 189 becomes about 0.74.
        SetLabelColor(label, HexToColor(ink) with { A = alpha / 255f });
    }
}
