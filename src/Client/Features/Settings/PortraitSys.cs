namespace Client;

/// <summary>Stands behind the player's own card, the settings, renaming and gift codes. Their windows only show, and call back.</summary>
[RegisterSystem(typeof(PortraitSys), isInitNeed: false)]
public sealed partial class PortraitSys : TCoreSystem<PortraitSys>, IInitializeable, IResetable
{
    private const string Off = "setOff", On = "setOn";

    private static readonly (PushMenuType Topic, int Text)[] s_topics = [(PushMenuType.Luxury, 103008), (PushMenuType.Yexiao, 103009),
        (PushMenuType.GuildBattle, 103011)];

    private Dictionary<PushMenuType, PushItemData> pushData = [];
    private List<PushItemData> list = [];

    public static void ResetPlayerPrefs() =>
        Array.ForEach(["key_Music", "key_Voice", "Luxury", "Yexiao", "WorldBoss", "GuildBattle"], key => Settings.Set(key, ""));

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, ResetPushData);
        EventSys.Instance.AddHandler(Event.UpdateOtherPlayerInfo, HandleUpdatePlayerInfo);
        EventSys.Instance.AddHandler(Event.RandChrName, show => show?.Invoke(
            AuthCharacter.GetRandChrName(CAccMgr.Instance.Sex == Sex.Female ? AuthCharacter.RandNameType.PlayerFemale
                : AuthCharacter.RandNameType.PlayerMale)));
    }

    public void Reset() { }

    public List<PushItemData> GetPushItemList() => list;

    /// <summary>Reads the topics' switches. The first is on unless something is stored, the others only then.</summary>
    public void ResetPushData()
    {
        var hasGuilds = CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.GongHuiSystem);
        pushData = s_topics.Where(each => hasGuilds || each.Topic != PushMenuType.GuildBattle).ToDictionary(
            each => each.Topic,
            each => new PushItemData(TextData.GetText(each.Text), Settings.GetText($"{each.Topic}").Length == 0 == (each.Topic == PushMenuType.Luxury)));
        SetPushTag();
        list = [.. pushData.Values];
    }

    /// <summary>Tells the push service what is not wanted.</summary>
    public void SetPushTag()
    {
        const int Vietnam = 300002;
        if (Version.Instance.GetCurrentSdkPlatform() != Vietnam || CAccMgr.Instance != null)
        {
            pushData.Values.Where(topic => !topic.m_isOn).ToList().ForEach(topic => CSDKData.DeleteXgPushTag(topic.m_name));
        }
    }

    /// <summary>Switches a topic of the list.</summary>
    public void OnScrollItemClicked(int i)
    {
        if (pushData.FirstOrDefault(each => each.Value == list.ElementAtOrDefault(i)) is { Key: var kind, Value: { } topic })
        {
            topic.m_isOn = !topic.m_isOn;
            Settings.Set($"{kind}", kind == PushMenuType.Luxury ? topic.m_isOn ? "" : Off : topic.m_isOn ? On : "");
            (topic.m_isOn ? CSDKData.SetXgPushTag : (Action<string>)CSDKData.DeleteXgPushTag)(topic.m_name);
        }
        GetPortraitSettingWindow()?.RefreshPortraitSettingWindow(list);
    }

    public void OnMusicBtnClicked(bool isPlay) => AudioSys.Instance.SetMusicMute(!isPlay);

    public void OnVoiceBtnClicked(bool isPlay) => AudioSys.Instance.SetEffectMute(!isPlay);

    public void OnShockBtnClicked(bool isPlay) => AudioSys.Instance.SetShock(!isPlay);

    /// <summary>Shadows follow the quality of the picture.</summary>
    public void OnShadowBtnClicked(bool isPlay) { }

    /// <summary>Somebody in sight may have a new name.</summary>
    private static void HandleUpdatePlayerInfo(SceneActor changed, SCAreaUpdateModelInfo update)
    {
        if (changed is { attributeComponent: { creatureData: { } creature } facts } actor && update is { model: { } model }
            && TextMarkup.Defuse(model.name ?? "") is var name && creature.m_name != name)
        {
            facts.scenePlayerData?.SetViewModelInfo(model);
            creature.m_name = name;
            EventSys.Instance.AddEvent(Event.UpdatePlayerInSceneLabel, actor.m_SerialID);
        }
    }
}
