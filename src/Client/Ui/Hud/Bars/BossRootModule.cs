/*
 * Draws the boss's bar, the bar of an NPC and the heading of the guild challenge, mostly in answer
 * to events. ShowHPBar picks one of two node trees and caches its sprites, and until it has done
 * so ChangeHPSlider does nothing. ChangeHPSlider sets the solid fill at once and leaves a target
 * in m_HpLightDesValue, which UpdateHP approaches frame by frame while the window is open.
 * CollapseStart, StartRage and CollapseEnd share one timer that delays the glow.
 */
namespace Client;

/// <summary>The bar of the boss in sight, in seven bands of colour, with the gauge of his armour; and that of somebody who is to be kept alive.</summary>
public sealed class BossRootModule : ModuleRoot
{
    /// <summary>
    /// A hair more than 1/7, which keeps a full bar in the top band: 1 / 0.14286 is about 6.9999
    /// and is cut to 6. With a value just below 1/7 it would be 7 and ask for an eighth sprite.
    /// </summary>
    private const float Band = 0.14286f;

    private Node? m_RootHpTran;
    private Sprite? m_TopHpSprit, m_BGHpSprit, m_HpValueLightSprit;
    private string m_HpSpriteName = "";
    /// <summary>
    /// A colour index of -1 means that no band is drawn yet, so the next ChangeHPSlider loads its
    /// sprites.
    /// </summary>
    private int m_bengkuiFxSeq, m_OldHpColorIndex = -1;
    private float m_HpLightDesValue = 1, m_OldHPPercent = 1;
    private Vector3? _usualPlace;

    private static bool IsInGuildLand => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildLord;

    /// <summary>The guild's challenge, while it runs here.</summary>
    private static LuaSystemRoot? Challenge =>
        IsInGuildLand && LuaRootSys.Instance?.GetLuaSystem("ZhujiuSys") is { } script && script.GetLuaData("m_IsChallenging") is true ? script : null;

    /// <summary>
    /// Asking to show nobody leaves the present bar alone. Other calls first hide both bars and
    /// cancel the glow, so nothing carries over from the last boss; they end there when hiding, or
    /// when the actor has no MonsterData.
    /// </summary>
    public void ShowHPBar(bool show, SceneActor? actor)
    {
        if (show && actor == null)
        {
            return;
        }
        SetActive("HPBar", false);
        SetActive("wildbossHPBar", false);
        SetActive("HPSlider_bg", false);
        CollapseEnd();
        if (!show || actor!.attributeComponent.creatureData is not MonsterData boss)
        {
            return;
        }
        var isWild = MapMgr.Instance.CheckIsPublicMap();
        (m_RootHpTran, m_HpSpriteName) = isWild ? (GetTrans("wildbossHPBar"), "bosshp") : (GetTrans("HPBar"), "progress bar_fight_");
        (m_TopHpSprit, m_BGHpSprit, m_HpValueLightSprit) = (Part("HP"), Part("HP2"), Part("HpValueLight"));
        // The two bars use different sprite names, so the old band is forgotten; otherwise a new
        // boss in the same band would skip the loading.
        m_OldHpColorIndex = -1;
        MakeRoomForScore();
        SetActive(m_RootHpTran, true);
        SetActive("HPSlider_bg", !isWild);
        SetActive(GetTrans("wildbossHPBar", "time"), Challenge != null);
        SetActive(GetTrans(m_RootHpTran, "BengkuiSlider"), boss.m_maxPABodyValue > 0);
        ChangeBengKuiSlider(boss.m_maxPABodyValue > 0 ? boss.m_currentPABodyValue / boss.m_maxPABodyValue : 0);
        InitBossHeader(actor);

        Sprite? Part(string name) => GetTrans(m_RootHpTran, name)?.Get<Sprite>();
    }

    public void InitBossHeader(SceneActor actor)
    {
        ShowName(actor);
        ChangeHPSlider(actor.attributeComponent.HPRatio);
        // ChangeHPSlider has just put the light at 1 for the new band. Pulling it to the target
        // keeps a fresh bar from opening with a loss that nobody dealt.
        m_HpValueLightSprit?.FillAmount = m_HpLightDesValue;
    }

    /// <summary>
    /// Splits the health into a band and a fill within it. For 0.5 the quotient 3.4999 gives band
    /// 3: sprite 4 lies over sprite 3, the fill is about 0.5 and the label reads 50%.
    /// </summary>
    public void ChangeHPSlider(float HPPercent)
    {
        if (m_TopHpSprit == null || m_BGHpSprit == null)
        {
            return;
        }
        // Above 0.999 counts as full, and a tiny rest is raised to 0.01 so that a living boss
        // keeps a visible sliver; zero and below give 0.
        var share = HPPercent > 0.999f ? 1 : HPPercent > 0 ? Math.Max(HPPercent, 0.01f) : 0;
        var band = (int)(share / Band);
        if (band != m_OldHpColorIndex)
        {
            m_OldHpColorIndex = band;
            LoadUISprite(m_TopHpSprit.Node, m_HpSpriteName + (band + 1));
            LoadUISprite(m_BGHpSprit.Node, m_HpSpriteName + Math.Max(band, 1));
            SetActive(m_BGHpSprit.Node, band > 0);
            m_HpValueLightSprit?.FillAmount = 1;
        }
        m_TopHpSprit.FillAmount = m_HpLightDesValue = (float)(share - ((double)band * Band)) / Band;
        // Healing leaves no trail: the light jumps to the new fill, replacing the 1 set above if
        // the band has risen.
        if (share > m_OldHPPercent)
        {
            m_HpValueLightSprit?.FillAmount = m_HpLightDesValue;
        }
        SetLabel(GetTrans(m_RootHpTran, "num"), $"{(share > 0 ? Math.Max((int)(share * 100), 1) : 0)}%");
        m_OldHPPercent = share;
    }

    public void ChangeBengKuiSlider(float PAValuePercent) => SetSlider(TryGetTrans(m_RootHpTran, "BengkuiSlider"), PAValuePercent);

    /// <summary>The light part of the bar follows what was lost.</summary>
    public void UpdateHP()
    {
        // Each frame closes Delta * 8 of the gap, about 13% at 60 frames a second. The cap of 1
        // keeps a long frame from overshooting, and the threshold ends an approach that would
        // otherwise creep on.
        if (m_HpValueLightSprit is { } light && Math.Abs(light.FillAmount - m_HpLightDesValue) > 0.0005f)
        {
            light.FillAmount = float.Lerp(light.FillAmount, m_HpLightDesValue, Math.Min(Clock.Delta * 8, 1));
        }
    }

    public void CollapseStart()
    {
        SetActive("label_enemy", true);
        StartRage();
    }

    public void StartRage()
    {
        // Just one timer may be pending: CollapseEnd knows the latest number alone, and an older
        // timer would light the glow after the end.
        TimerSys.Instance.RemoveTimerEvt(m_bengkuiFxSeq);
        m_bengkuiFxSeq = TimerSys.Instance.AddTimerEventByLeftTime(() => SetActive("fx_bossbenkui", true),
            ConstantsData.GetValue(EnumConstants.EC_SlowSeconds));
    }

    public void CollapseEnd()
    {
        // A boss who falls at once must leave no glow behind.
        TimerSys.Instance.RemoveTimerEvt(m_bengkuiFxSeq);
        m_bengkuiFxSeq = -1;
        SetActive("fx_bossbenkui", false);
        SetActive("label_enemy", false);
    }

    public void EndRage() => CollapseEnd();

    public void ShowNPCHPBar(SceneActor npc, bool show)
    {
        SetActive("NpcHPBar", show);
        if (show)
        {
            UpdateNPCHP(npc);
        }
    }

    public void UpdateNPCHP(SceneActor npc)
    {
        if (npc.attributeComponent is { creatureData: MonsterData data, HPRatio: var share })
        {
            var bar = GetTrans("NpcHPBar");
            // An empty m_head switches the bar off again, even right after ShowNPCHPBar switched
            // it on.
            SetActive(bar, data.m_head.Length > 0);
            LoadUISprite(GetTrans(bar, "Npchead"), data.m_head);
            SetSlider(bar, share);
            SetLabel(GetTrans(bar, "label"), $"{(int)(share * 100)}%");
        }
    }

    public void ShowZhujiuUI(bool isShow)
    {
        const int HardText = 189332, EasyText = 189333;
        if (!IsInGuildLand)
        {
            SetActive("guanqia", false);
        }
        else if (Challenge is { } challenge)
        {
            SetActive("guanqia", isShow);
            SetLabel(GetTrans("levelName"),
                $"{TextData.GetText(EnumText.ET_StageOf, [$"{challenge.GetLuaData("m_ChallengingLevel")}"])} {challenge.GetLuaStringData("GetLevelName")}");
            SetLabel(GetTrans("levelDifficult"), TextData.GetText(challenge.GetLuaBoolData("GetLevelDifficult") ? HardText : EasyText));
        }
    }

    protected override void CreateModule()
    {
        m_bengkuiFxSeq = -1;
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_ShowBossHP, ShowHPBar);
        events.AddHandler(Event.UI_Msg_UpdateBossHP, OnBossHealth);
        events.AddHandler(Event.UI_Msg_UpdateBossPAValue, ChangeBengKuiSlider);
        events.AddHandler(Event.BossCollapseStart, CollapseStart);
        events.AddHandler(Event.BossCollapseEnd, CollapseEnd);
        events.AddHandler(Event.StartRage, StartRage);
        events.AddHandler(Event.EndRage, CollapseEnd);
        events.AddHandler(Event.ViolentFX, OnViolent);
        events.AddHandler(Event.UI_Msg_ShowNPCHP, ShowNPCHPBar);
        events.AddHandler(Event.UI_Msg_UpdateNPCHP, UpdateNPCHP);
        events.AddHandler(Event.UI_Msg_ShowZhuJiuGuanqia, ShowZhujiuUI);
        events.AddHandler(Event.UI_Msg_ZhuJiuPrimaryIcon, ShowZhujiuUI);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        // Closing passes no boss, which hides the bar; opening takes the first of the current
        // list, or none.
        var boss = isOpen ? SceneSys.Instance?.m_CurrentBossList.FirstOrDefault() : null;
        ShowHPBar(boss != null, boss);
        SetActive("bosskuangbao", false);
        if (isOpen)
        {
            windowRoot!.RegisterUpdate(UpdateHP);
            ShowZhujiuUI(Challenge != null);
        }
        else
        {
            windowRoot!.UnRegisterUpdate(UpdateHP);
            SetActive("guanqia", false);
        }
    }

    /// <summary>In the battle of Jing the score stands where bosses have their bars elsewhere.</summary>
    private void MakeRoomForScore()
    {
        const float Score = 134;
        if (GetTrans("BossHPanimationRoot")?.Parent is { } root)
        {
            // Offsets are taken from the first position seen, so they don't add up: after two
            // calls in that battle the bar stands 134 lower, not 268. The parent is moved because
            // PlayHeadModule sets the node itself back to zero after a jolt.
            _usualPlace ??= root.LocalPosition;
            root.LocalPosition = _usualPlace.Value - (Vector3.UnitY * (MapMgr.Instance.isNotSingleJingZhouBattle() ? Score : 0));
        }
    }

    private void ShowName(SceneActor actor)
    {
        SetLabel(TryGetTrans(m_RootHpTran, "bossName"), actor.attributeComponent.creatureData.m_name);
        SetLabel(TryGetTrans(m_RootHpTran, "bossLV"), TextData.GetText(EnumText.ET_LevelWord) + actor.attributeComponent.level);
    }

    private void OnBossHealth(float share, SceneActor? boss)
    {
        ChangeHPSlider(share);
        if (boss != null)
        {
            ShowName(boss);
        }
    }

    private void OnViolent(SceneActor? boss, bool? isViolent)
    {
        // Null carries no news, and the sign stays as it is.
        if (isViolent is { } isOn)
        {
            SetActive("bosskuangbao", isOn);
        }
    }
}
