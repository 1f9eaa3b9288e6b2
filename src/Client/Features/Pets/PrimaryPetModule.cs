using static tarvo.enPworldMapType;

namespace Client;

/// <summary>On the main screen: the pet that is out, with its health, and the list from which another is sent ahead.</summary>
public sealed class PrimaryPetModule : ModuleRoot
{
    private const string Slot = "petItem_";
    private const int Function = 50, FromLevelText = 2610693, PowerText = 2609059, InFightText = 2610616, RestingText = 2610619;
    private const float BannerSeconds = 2.6f;

    private static readonly int[] open_level = [911745, 911746, 911747, 911748, 911749];

    private readonly List<Node> _slots = [];

    /// <summary>When the pet in each slot fell, while its countdown runs.</summary>
    private readonly Dictionary<Node, int> m_petFightCovers = [];

    private List<PetSys.PetData>? m_fightPets;
    private Node? _lineup, _icon, _health, _banner;
    private float m_lastUpdateTime;

    private static PetSys Pets => PetSys.Instance;

    private static enPworldMapType Map => MapMgr.Instance.CurrentMapType;

    private static bool IsLevel =>
        Map is enPworldMapType_SingleFuben or enPworldMapType_Mystery or enPworldMapType_GuoGuanZhanJiang or enPworldMapType_SingleClimbeTower;

    public override void Click(Node obj)
    {
        if (Map == enPworldMapType_OnlienFuben)
        {
            ShowTips(EnumText.ET_NotChangedHere);
        }
        else if (Map is enPworldMapType_MainCity or enPworldMapType_Mine or enPworldMapType_GuildLord)
        {
            Click(obj.Name);
        }
    }

    protected override void CreateModule()
    {
        base.CreateModule();
        var button = GetTrans("chongwu_ico");
        _lineup = GetTrans("zhenrong");
        _icon = GetTrans(button, "icon");
        _health = GetTrans(button, "petSlider");
        _banner = GetTrans("chongwuchuzhan");
        _slots.Clear();
        _slots.AddRange(open_level.Select((_, index) => GetTrans(_lineup, Slot + index)).OfType<Node>());
        var events = EventSys.Instance;
        events.AddHandler(Event.CurPetChange, OnPetChange);
        events.AddHandler(Event.PlayerLevelUp, ShowOrHide);
        events.AddHandler(Event.UI_Msg_taskBtnState, OnTaskPanel);
        events.AddHandler(Event.UI_Msg_UpdateCreatureHP, OnHealth);
        events.AddHandler(Event.RefreshFightPetData, OnPetsChanged);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (!isOpen)
        {
            return;
        }
        ShowOrHide();
        // Where a panel of tasks is in its way, it stands beside the lineup.
        const float Aside = 208;
        if (Node.Parent is { } corner)
        {
            corner.LocalPosition = corner.LocalPosition with { X = IsLevel ? 0 : Aside };
        }
        Node.LocalPosition = Map switch
        {
            _ when QiecuoSys.Instance.QiecuoState == TarvoQiecuoState.Preparing => new(65, -206, 0),
            // Mates are listed there.
            enPworldMapType_PVP when PrimaryTaskModule.CheckIs3v3() => new(188.2f, -225.5f, 0),
            enPworldMapType_GuoGuanZhanJiang or enPworldMapType_SingleClimbeTower or enPworldMapType_SinglePlot
                or enPworldMapType_PVP => new(65, -206, 0),
            enPworldMapType_MainCity or enPworldMapType_Mine or enPworldMapType_GuildLord or enPworldMapType_GuildCityBattle or enPworldMapType_OnlienFuben
                or enPworldMapType_AcrossBoss or enPworldMapType_WeaponKingWaiting or enPworldMapType_WeaponKingTangle or enPworldMapType_WeaponKingArena
                or enPworldMapType_SingleJingZhou => new(188.2f, -225.5f, 0),
            _ => new(325, -206, 0),
        };
    }

    protected override void OnFrame()
    {
        m_lastUpdateTime += Clock.Delta;
        if (m_lastUpdateTime >= 1)
        {
            m_lastUpdateTime = 0;
            CountDown();
            // One that rises a level comes anew, and whole: on a slow line a while after the news.
            RefreshHealth();
        }
        base.OnFrame();
    }

    private void Click(string name)
    {
        switch (name)
        {
            case "zhenrong":
                SetActive(_lineup, false);
                break;
            case "chongwu_ico":
                OpenLineup();
                break;
            case "btn_petTeam":
                OpenWindow(TarvoWindowEnum.luaWindow, name: "chongwu_shangzhen_ui_window");
                SetActive(_lineup, false);
                break;
            case [.. Slot, > '0' and <= '9' and var digit] when m_fightPets?.ElementAtOrDefault(digit - '0') is { } pet:
                SendAhead(pet);
                break;
        }
    }

    private static void SendAhead(PetSys.PetData pet)
    {
        if (PVPSys.Instance.m_IsInFight)
        {
            ShowTips(InFightText);
        }
        else if (Pets.CheckPetDead(pet))
        {
            ShowTips(RestingText);
        }
        else
        {
            LuaRootSys.Instance.LuaMgr.CallLuaFunction("PetSys.PetSetTeamToFirst", pet.m_petInfo.petID.id, pet.m_petInfo.petID.idx);
        }
    }

    private void ShowOrHide()
    {
        var isShown = CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(Function)
            && Map is not (enPworldMapType_JingzhouWaiting or enPworldMapType_Jingzhou or enPworldMapType_HorseRace or enPworldMapType_SingleHorseRace);
        SetActive(Node, isShown);
        if (isShown)
        {
            SetActive(_lineup, false);
            RefreshButton();
        }
    }

    private void RefreshButton()
    {
        var pet = Pets.m_petData;
        SetActive(_icon, pet != null);
        SetActive(_health, pet != null);
        if (pet != null)
        {
            SetSprite(_icon, pet.m_petCfg?.head);
            RefreshHealth();
        }
    }

    private void RefreshHealth()
    {
        if (Pets.m_PetActor?.attributeComponent.creatureData is MonsterData data)
        {
            SetSlider(_health, (float)data.m_currentHP / data.m_maxHP);
        }
    }

    private void OpenLineup()
    {
        if (_lineup is { Active: false })
        {
            SetActive(_lineup, true);
            SetTweenActive(_lineup);
        }
        // Those who rest come first; among their like, all keep their order.
        m_fightPets = [.. Pets.m_fightPets.OrderByDescending(pet => Pets.CheckPetDead(pet))];
        m_petFightCovers.Clear();
        foreach (var (index, slot) in _slots.Index())
        {
            RefreshSlot(slot, index);
        }
    }

    private void RefreshSlot(Node slot, int index)
    {
        var need = ConstantsData.GetIntValue(open_level[index]);
        var isOpen = CAccMgr.Instance.Level >= need;
        var pet = isOpen ? m_fightPets?.ElementAtOrDefault(index) : null;
        Array.ForEach(["ico_pic", "square_qulity", "petName", "zdl"], name => SetActive(GetTrans(slot, name), pet != null));
        SetActive(GetTrans(slot, "labeRevive1"), !isOpen);
        SetLabel(GetTrans(slot, "labeRevive1"), TextData.GetText(FromLevelText, $"{need}"));
        if (pet != null)
        {
            SetSprite(GetTrans(slot, "ico_pic"), pet.m_petCfg?.head);
            SetQulity(GetTrans(slot, "square_qulity"), pet.m_petCfg?.quality ?? 0);
            SetLabel(GetTrans(slot, "petName"), pet.m_petInfo.name);
            SetLabel(GetTrans(slot, "zdl"), TextData.GetText(PowerText, $"{pet.m_fight}"));
        }
        RefreshCover(slot, pet?.m_petInfo.dead_time ?? 0);
        SetActive(GetTrans(slot, "desTxt"), isOpen && pet == null);
    }

    private void RefreshCover(Node slot, int deadTime)
    {
        var left = Pets.PetReviveTime - (TimerSys.Instance.GetCurrentDateTime() - deadTime);
        SetActive(GetTrans(slot, "reviveCover"), left > 0);
        SetActive(GetTrans(slot, "labeRevive"), left > 0);
        if (left > 0)
        {
            SetLabel(GetTrans(slot, "labeRevive"), $"{left}");
            SetFillSprite(GetTrans(slot, "reviveCover"), (float)left / Pets.PetReviveTime);
            m_petFightCovers[slot] = deadTime;
        }
        else
        {
            m_petFightCovers.Remove(slot);
        }
    }

    private void CountDown()
    {
        if (_lineup is { OwnActive: true } && m_petFightCovers.Count > 0)
        {
            foreach (var (slot, deadTime) in m_petFightCovers.ToArray())
            {
                RefreshCover(slot, deadTime);
            }
        }
    }

    private void OnPetChange()
    {
        RefreshButton();
        if (Pets.m_petData is { } pet && _banner != null)
        {
            SetActive(_banner, true);
            SetLabel(GetTrans(_banner, "num"), pet.m_petInfo.name);
            AutoSetPosAndSize(_banner);
            PlayTweenCallBack(_banner, () => TimerSys.Instance.AddTimerEventByLeftTime(TakeBannerBack, BannerSeconds), includeChidren: true);
        }
    }

    private void TakeBannerBack()
    {
        if (_banner is { IsDestroyed: false })
        {
            // Behind another window no tween runs, and it would still stand there when that closes.
            PlayTweenCallBack(_banner, () => SetActive(_banner, false), isForward: false, includeChidren: true);
        }
    }

    private void OnHealth(SceneActor hurt)
    {
        if (hurt.m_SerialID == Pets.m_petData?.seq)
        {
            RefreshHealth();
        }
    }

    private void OnPetsChanged()
    {
        if (_lineup is { Active: true })
        {
            OpenLineup();
        }
    }

    private void OnTaskPanel(bool isOpen)
    {
        if (Map == enPworldMapType_SingleFuben)
        {
            PlayTweenCallBack(Node, () => Node.LocalPosition = new(isOpen ? 325 : 62, -206, 0), isForward: !isOpen);
        }
    }
}
