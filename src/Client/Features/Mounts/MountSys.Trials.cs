namespace Client;

/// <summary>Mounts that the server lends for a while.</summary>
public partial class MountSys
{
    /// <summary>What the trial's window shows.</summary>
    public MountID m_tryoutMountID = new();

    private Routine? m_waitForTown;

    public void HandleTryoutMount(SCPackage msg)
    {
        if (msg.body?.mountSampleAvailablePush?.mounts is [var species, ..])
        {
            ShowInTown(new(species, 1), HandleTryoutWindow.Offer);
        }
    }

    /// <param name="mountId">The species.</param>
    /// <param name="func">Runs whatever the server says.</param>
    public void SummonTryoutMount(int mountId, Action? func) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MOUNT_SUMMON, new() { mountSummon = new() { mountid = mountId, is_sample = true } },
        answer =>
        {
            if (answer.body?.singleMountInfo is { } mount)
            {
                m_ownMounts.Add(mount);
                Welcome(mount);
                SwitchEach(entry => entry.id == mountId, true);
                SwitchAllShangZhenMounts(false, mountId);
            }
            func?.Invoke();
        },
        () => func?.Invoke());

    public void HandleTryoutMountTimeout(SCPackage msg)
    {
        if (msg.body?.mountSampleExpirePush is not { } trial)
        {
            return;
        }
        ClearTryoutMount(msg);
        EventSys.Instance.AddEvent(Event.Mount_timeout, true);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.mount_ui_window, false);
        ShowInTown(new(trial.mount_id, trial.mount_level), HandleTryoutWindow.Expired);
    }

    public void ClearTryoutMount(SCPackage msg)
    {
        if (msg.body?.mountSampleExpirePush is not { } trial)
        {
            return;
        }
        m_ownMounts.RemoveAll(mount => mount.id == trial.mount_id);
        ReloadMountDataList();
        if (GetMountForId_Level(trial.mount_id, trial.mount_level)?.skillID == SkillID)
        {
            SkillID = 0;
        }
        InitShangZhenMounts();
        SwitchAllShangZhenMounts(true, 0);
        if (m_activeMount?.id == trial.mount_id)
        {
            ChangeRideState(false, true, null);
        }
    }

    public IEnumerator OpenTryoutMountTimeOutWindow(MountID mountId) => OpenInTown(mountId, HandleTryoutWindow.Expired);

    public void ShowInTown(MountID mountId, int state)
    {
        GameRoot.StopMonoCoroutine(m_waitForTown);
        m_waitForTown = GameRoot.StartMonoCoroutine(OpenInTown(mountId, state));
    }

    /// <summary>Nobody is asked in the middle of a fight, a drill or a lesson, or behind the loading picture.</summary>
    private IEnumerator OpenInTown(MountID mountId, int state)
    {
        // The window may be about to close.
        yield return null;
        while (!HandleLoadingWindow.m_loadingOver || (!MapMgr.Instance.IsInMainCity() && !MapMgr.Instance.IsInGuildLord())
            || GuildSys.Instance.IsInXiwu() || NewPlayerGuideSys.Instance.IsExecutingGuide())
        {
            yield return Wait.Seconds(1);
        }
        m_tryoutMountID = mountId;
        BaseUI.OpenWindow(TarvoWindowEnum.tryout_ui_window, state);
    }
}
