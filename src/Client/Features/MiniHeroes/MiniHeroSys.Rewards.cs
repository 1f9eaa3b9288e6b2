namespace Client;

/// <summary>What the mini heroes bring home: gifts that wait for the player, and pictures.</summary>
public sealed partial class MiniHeroSys
{
    public void UpdateReward(SCTravelRewards rewards)
    {
        const int TitleText = 6200042, ReturnedText = 6200021;
        if (m_rewardDic.TryGetValue(rewards.guid, out var waiting))
        {
            if ((int)ConstantsData.GetValue(EnumConstants.EC_MostRewards) is > 0 and var most && waiting.Count >= most)
            {
                waiting.RemoveAt(0);
            }
            waiting.Add(rewards);
        }
        else
        {
            m_rewardDic[rewards.guid] = [rewards];
        }
        NoticeSys.Instance.AddNoticeItemByType(
            NoticeType.MiniHero, TextData.GetText(TitleText), $"{TimerSys.Instance.GetCurrentDate():HH:mm}",
            TextData.GetText(ReturnedText, GetMiniHeroByGuid(rewards.guid)?.name ?? ""));
    }

    public void HandleMiniHeroRewardUpdate(SCPackage msg)
    {
        if (msg.body?.travelRewards is { } rewards)
        {
            UpdateReward(rewards);
        }
        Events.AddEvent(Event.MiniHeroRewardUpdated);
    }

    public bool CheckMiniHeroHasRewards(long guid) => m_rewardDic.ContainsKey(guid);

    /// <summary>Tells the windows whose gifts come next, or that there are none left.</summary>
    public void CheckHasRewards()
    {
        if (m_rewardDic.Keys.Select(GetMiniHeroByGuid).FirstOrDefault(owned => owned != null) is { } next)
        {
            Events.AddEvent(Event.MIniHeroOpenRewardWindow, next);
            return;
        }
        Events.AddEvent(Event.MiniHeroNoReward);
        NoticeSys.Instance.ClearNoticeByType(NoticeType.MiniHero);
    }

    /// <summary>Says that a mini hero has brought something, and shows it then.</summary>
    public void OpenRewardCheckWindow(MiniHeroData data)
    {
        HandleErrorWindow.m_yesTextID = 6200049;
        HandleErrorWindow.m_contentStr = TextData.GetText(EnumText.ET_BroughtSomething,
            BaseUI.GetQualityColorByQuality(data.resData?.quality ?? 0) + data.name);
        HandleErrorWindow.m_okCallBack = (_, _) => BaseUI.OpenWindow(TarvoWindowEnum.MiniHeroRewardWindow, 0, data.miniHeroID?.guid ?? 0);
        HandleErrorWindow.OpenInTurn();
    }

    /// <param name="guid">Who brought it.</param>
    /// <param name="time">Which of its gifts.</param>
    /// <param name="cb">Runs in any case.</param>
    public void SendReqForGetRewards(long guid, long time, Action? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRAVEL_REWARDS_GET, new() { travelGetRewards = new() { guid = guid, time = time } },
        _ =>
        {
            HasGotReward(guid, time);
            cb?.Invoke();
        },
        true,
        refusal =>
        {
            // It was paid before, and the answer was lost: shown again, it would be refused again for ever.
            if (refusal.head?.errno == (int)CS_ERRNO.ERRNO_TRAVEL_NO_REWARD)
            {
                HasGotReward(guid, time);
            }
            cb?.Invoke();
        });

    public void HasGotReward(long guid, long time)
    {
        if (m_rewardDic.TryGetValue(guid, out var waiting) && waiting.FindIndex(reward => reward.time == time) is >= 0 and var place)
        {
            waiting.RemoveAt(place);
            if (waiting.Count == 0)
            {
                m_rewardDic.Remove(guid);
            }
        }
    }

    public void UpdateMiniHeroPicData(SCTravelCardInfo? data)
    {
        if (data != null)
        {
            GetMiniHeroByGuid(data.guid)?.TakePictures(data);
        }
    }

    /// <param name="picID">The picture.</param>
    /// <param name="miniHeroGuid">Whose it is.</param>
    /// <param name="isOneKey">As often as the pieces last.</param>
    /// <param name="cb">Runs when it is done.</param>
    public void SendPictureLevelUpReq(int picID, long miniHeroGuid, bool isOneKey, Action? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP, new() { travelPicLevelUp = new() { pic = picID, guid = miniHeroGuid, one_key = isOneKey } }, answer =>
        {
            if (answer.body?.travelCardInfo is { } card)
            {
                UpdateMiniHeroPicData(card);
                cb?.Invoke();
            }
        });

    private void OnPicturesStored(SCPackage push) => UpdateMiniHeroPicData(push.body?.travelCardInfo);

    private void OnPictureRaised(SCPackage push)
    {
        if (push.body?.travelCardInfo is { } card)
        {
            UpdateMiniHeroPicData(card);
            Events.AddEvent(Event.MiniHeroPicWindowRefresh, card.guid);
        }
    }
}
