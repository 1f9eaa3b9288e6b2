namespace Client;

/// <summary>
/// How far the player has come. The server keeps it as one text of pairs, each with a comma behind each number: the guide, and 0 when it is
/// done, else the entry that ran last. "-1" stands for a player who wants none.
/// </summary>
public sealed partial class NewPlayerGuideSys
{
    private const int StoreKey = 2;
    private const string WantsNone = "-1";

    private readonly Dictionary<int, List<ResGuide>> m_tableDatas = [];
    private readonly List<int> m_finishedGuides = [];

    /// <summary>Guides that never began.</summary>
    private readonly List<int> m_unFinishedGuides = [];

    /// <summary>The guide that is taken up again, with the steps that are shown once more.</summary>
    private readonly Dictionary<int, List<NewPlayerGuideModule>> m_preSteps = [];

    /// <summary>What the server has answered for, and what was sent since.</summary>
    private string? m_syncData, _sent;

    /// <summary>The end of a guide is being stored.</summary>
    private bool m_isWaitSrv;
    private bool m_isWaitAddItem;
    private bool m_hasLoadAb;

    /// <param name="answer">Holds the text.</param>
    /// <param name="isPull">The player has just signed in.</param>
    public void OnPullGuideDataSuc(SCPackage answer, bool isPull)
    {
        var text = answer.body?.clientstoreGetRsp?.value ?? "";
        (m_syncData, _sent) = (text, null);
        if (text == WantsNone)
        {
            return;
        }
        InitGuideTableData();
        m_finishedGuides.Clear();
        m_unFinishedGuides.Clear();
        m_preSteps.Clear();
        var numbers = text.Split(',');
        foreach (var module in m_tableDatas.Keys.Where(module => isPull || module != GetCurModule() || m_curGuide == null))
        {
            if (EntryOf(numbers, module) is not { } entry)
            {
                AddUnFinishedGuide(module);
            }
            else if (entry == 0 || IsPreStepEnd(new(entry, module)))
            {
                AddFinishedGuide(module);
            }
            else
            {
                SetPreSteps(new(entry, module));
            }
        }
        if (isPull)
        {
            CheckGuideByLevel(SetCanBeTriggeredData);
            EventSys.Instance.AddEvent(Event.NewPlayerSysInitFinished);
        }
        else
        {
            SetCanBeTriggeredData();
        }
    }

    public void OnPullGuideDataFailed() { }

    public void InitGuideTableData()
    {
        foreach (var row in TableLoader.Instance.All<ResGuide>().Where(row => row.ID.ID >= 0))
        {
            if (!m_tableDatas.TryGetValue(row.ID.ModuleID, out var rows))
            {
                m_tableDatas.Add(row.ID.ModuleID, rows = []);
            }
            AddOnce(rows, row);
        }
    }

    /// <summary>The player can't be taken up again where he left.</summary>
    public bool IsPreStepEnd(ResGuideID ID)
    {
        foreach (var piece in GetGuide(ID)?.preStep.Split(',') ?? [])
        {
            if (piece == "" || int.TryParse(piece, out var step) && step == 0)
            {
                return true;
            }
            if (int.TryParse(piece, out _))
            {
                return false;
            }
        }
        return false;
    }

    /// <summary>Keeps the steps to show once more before the guide goes on. Only one guide is taken up again.</summary>
    public void SetPreSteps(ResGuideID rgID)
    {
        if (GetGuide(rgID) is not { preStep: not "" and var text })
        {
            return;
        }
        List<NewPlayerGuideModule> chain = [];
        var before = 0;
        foreach (var piece in text.Split(','))
        {
            NewPlayerGuideModule entry = new();
            if (int.TryParse(piece, out var step) && entry.Init(GetPreStepModule(rgID.ModuleID, step), before))
            {
                before = entry.GetCurStep()!.GetExecuteID();
                chain.Add(entry);
            }
        }
        m_preSteps.Clear();
        m_preSteps.Add(rgID.ModuleID, chain);
    }

    public static ResGuideID? GetPreStepModule(int moduleID, int stepID) =>
        TableLoader.Instance.All<ResGuide>().FirstOrDefault(row => row.ID.ModuleID == moduleID && row.step == stepID)?.ID;

    public ResGuide? GetGuide(ResGuideID ID) => m_tableDatas.GetValueOrDefault(ID.ModuleID)?.Find(row => row.ID.Equals(ID));

    /// <summary>The first entry of a guide.</summary>
    public ResGuide? GetGuide(int moduleID) => GetGuide(new ResGuideID(1, moduleID));

    public int GetMaxModuleStepID(int moduleID) => m_tableDatas.GetValueOrDefault(moduleID)?.Max(row => row.ID.ID) ?? 0;

    public int GetLastStepOfModule(int moduleID) => GetMaxModuleStepID(moduleID);

    public bool CheckIsLastStepInModule(ResGuideID ID) => ID.ID >= (m_tableDatas.GetValueOrDefault(ID.ModuleID)?.Count ?? 0);

    public bool CheckNeedLoop(ResGuideID resGuideID) => GetGuide(resGuideID)?.loop == 1;

    public bool CanStepFinishModule(ResGuideID rgi) => GetGuide(rgi)?.preStep == "0";

    public void AddFinishedGuide(int moduleID) => AddOnce(m_finishedGuides, moduleID);

    public void AddUnFinishedGuide(int moduleID) => AddOnce(m_unFinishedGuides, moduleID);

    public void RemoveUnFinishedGuide(int moduleID) => m_unFinishedGuides.Remove(moduleID);

    /// <summary>Stores how far a guide has come. Until its last entry is stored, nothing else begins.</summary>
    public void PushGuideData(ResGuideID? ID, bool isFinishModule)
    {
        if (ID is not { ID: >= 1 } || CheckNeedLoop(ID) || m_syncData == WantsNone)
        {
            return;
        }
        m_isWaitSrv |= CheckIsLastStepInModule(ID);
        var text = _sent = WithEntry(_sent ?? m_syncData ?? "", ID, isFinishModule);
        CClientStore.Instance.CSClientSet(StoreKey, text, answer => OnPushGuideDataSuc(answer, ID, text), OnPushGuideDataFailed, op: new(false, -1, 8000));
    }

    /// <summary>Stores several guides as done.</summary>
    /// <param name="modules">Their numbers.</param>
    /// <param name="action">Runs at once when there are none.</param>
    public void PushGuideData(List<int> modules, Action action)
    {
        if (modules.Count == 0 || m_syncData == WantsNone)
        {
            action();
            return;
        }
        var text = _sent = (_sent ?? m_syncData) + string.Concat(modules.Where(module => !CheckNeedLoop(new(1, module))).Select(module => $"{module},0,"));
        CClientStore.Instance.CSClientSet(
            StoreKey, text,
            _ => OnPullGuideDataSuc(new() { body = new() { clientstoreGetRsp = new() { value = text } } }, false),
            OnPushGuideDataFailed, op: new(false, -1, 8000));
    }

    public void OnPushGuideDataSuc(SCPackage msg, ResGuideID guideID, string syncData)
    {
        if (m_syncData != WantsNone)
        {
            (m_syncData, _sent) = (syncData, _sent == syncData ? null : _sent);
        }
        SetCanBeTriggeredData();
        m_isWaitSrv = false;
    }

    public void OnPushGuideDataFailed() => (m_isWaitSrv, _sent) = (false, null);

    /// <summary>The player wants no guides, now and for ever.</summary>
    public void Skip() => CClientStore.Instance.CSClientSet(StoreKey, WantsNone, _ =>
    {
        LeaveGuide();
        m_syncData = WantsNone;
        m_needTriggerType.Clear();
        m_guides.Clear();
        m_unFinishedGuides.Clear();
        m_preSteps.Clear();
    }, op: new(true, -1, 8000));

    /// <summary>Asks for what the step hands out.</summary>
    public void AddItem(NewPlayerGuideStep step)
    {
        m_isWaitAddItem = true;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_GUIDE_REWARD,
            new() { guideRewardReq = new() { module = step.GetGuideID().ModuleID, id = step.GetGuideID().ID, step = step.GetExecuteID() } },
            _ => m_isWaitAddItem = false, () => m_isWaitAddItem = false, needPopErrWindow: false);
    }

    private static int? EntryOf(string[] numbers, int module)
    {
        for (var i = 0; i + 1 < numbers.Length; i += 2)
        {
            if (int.TryParse(numbers[i], out var found) && found == module && int.TryParse(numbers[i + 1], out var entry))
            {
                return entry;
            }
        }
        return null;
    }

    private string WithEntry(string text, ResGuideID ID, bool isFinishModule)
    {
        var numbers = text.Split(',');
        for (var i = 0; i + 1 < numbers.Length; i += 2)
        {
            if (int.TryParse(numbers[i], out var module) && module == ID.ModuleID)
            {
                numbers[i + 1] = isFinishModule ? "0" : $"{ID.ID}";
                return string.Concat(numbers.Where(number => number != "").Select(number => number + ","));
            }
        }
        // Who leaves in the middle of a guide's only entry has not seen it all.
        var isOver = ID.ID == GetMaxModuleStepID(ID.ModuleID) && (isFinishModule || IsPreStepEnd(ID));
        return $"{text}{ID.ModuleID},{(isOver ? 0 : ID.ID)},";
    }
}
