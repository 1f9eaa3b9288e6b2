namespace Client;

/// <summary>Lets activities exclude each other without knowing any: their owners register rules, and whatever is about to start asks here.</summary>
[RegisterSystem(typeof(MutexSys), isInitNeed: false)]
public sealed class MutexSys : TCoreSystem<MutexSys>
{
    private readonly List<MutexRule> m_blockMutexs = [], m_promptMutexs = [], m_exitMutexs = [];

    public void RegisterMutexRule(MutexRule rule) => (rule.m_mutexBehaviour switch
    {
        MutexBehaviour.Block => m_blockMutexs,
        MutexBehaviour.Prompt => m_promptMutexs,
        MutexBehaviour.Exit => m_exitMutexs,
        _ => null,
    })?.Add(rule);

    public void UnRegisterMutexRule(MutexRule rule)
    {
        m_blockMutexs.Remove(rule);
        m_promptMutexs.Remove(rule);
        m_exitMutexs.Remove(rule);
    }

    /// <summary>Starts an activity once all that excludes it has been left: within this call when there is nothing, never when it is refused.</summary>
    public void ResolveSysMutex(MutexFlag flag, Action start) => GameRoot.StartMonoCoroutine(StartResolveMutexRule(flag, start));

    public IEnumerator StartResolveMutexRule(MutexFlag flag, Action finish)
    {
        if (m_blockMutexs.Find(rule => rule.m_conflict(flag)) is { } block)
        {
            BaseUI.ShowTips(block.m_hintText);
            yield break;
        }
        foreach (var rules in (List<MutexRule>[])[m_promptMutexs, m_exitMutexs])
        {
            // Rules may come and go while this waits.
            for (var i = 0; i < rules.Count; i++)
            {
                var rule = rules[i];
                if (!rule.m_conflict(flag))
                {
                    continue;
                }
                if (rules == m_promptMutexs)
                {
                    var (hero, waits) = (CAccMgr.Instance.RID, false);
                    while (HandleErrorWindow.m_isOpen || !HandleLoadingWindow.m_loadingOver)
                    {
                        waits = true;
                        yield return null;
                    }
                    if (hero != CAccMgr.Instance.RID)
                    {
                        yield break;
                    }
                    if (waits && !rule.m_conflict(flag))
                    {
                        // What stood in the way has gone meanwhile.
                        continue;
                    }
                    bool? agrees = null;
                    HandleErrorWindow.Ask(rule.m_hintText, () => agrees = true, () => agrees = false, TextData.GetText(EnumText.ET_OneMoment));
                    // A box that is closed unanswered is a no.
                    while (agrees == null && TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.error_ui_window)?.IsWindowActive == true)
                    {
                        yield return null;
                    }
                    if (agrees != true)
                    {
                        yield break;
                    }
                }
                bool? hasLeft = rule.m_exit == null ? true : null;
                rule.m_exit?.Invoke(result => hasLeft = result);
                while (hasLeft == null)
                {
                    yield return null;
                }
                if (hasLeft == false)
                {
                    yield break;
                }
            }
        }
        finish();
    }
}
