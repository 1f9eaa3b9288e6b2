/*
 * Keeps the fighting pets read from the script, and the one that is out together with its actor.
 * Init loads the constants and registers handlers; the events for fight pet data then rebuild
 * m_fightPets or replace one entry. SetClientPet walks that list by m_currFightIndex, and
 * PetDeadHandle calls it to bring the next pet. OnlinePetSys writes the same m_PetActor and
 * m_petData on shared maps. Apart from this, a task that lets a pet grow is remembered until
 * Update can hand it to the script.
 */
namespace Client;

/// <summary>
/// The pets that fight for the hero. The script "PetSys" keeps the collection and talks to the server; this takes those who fight from it, and
/// brings them into maps where the hero is alone.
/// </summary>
[RegisterSystem(typeof(PetSys), isInitNeed: false)]
public sealed partial class PetSys : TCoreSystem<PetSys>, IInitializeable, IUpdateable, IResetable
{
    public const int HitConstant = 911731, DodgeConstant = 911732;

    private const string Script = "PetSys";
    private const int FirstBorderConstant = 911726, StandardConstant = 911729, PromptSecondsConstant = 911769;

    /// <summary>What is taken from a gift, and what it is then divided by.</summary>
    public static float Constant_a, Constant_b;

    /// <summary>How often in a hundred times a pet hits, and dodges.</summary>
    public static float PetHitValue = 100, PetDodgeValue = 10;

    public static int PetCollectID;

    /// <summary>
    /// Weights by attribute name, filled in Init. PetData reads them for its score, where a name
    /// that is missing here counts for nothing.
    /// </summary>
    public readonly TarvoDictionary<string, float> m_AttrbuteCof = new();
    public readonly List<PetData> m_fightPets = [];

    /// <summary>The last summon came from an egg that arrived in the bag. Scripts clear it.</summary>
    public bool m_isSummonFromBagChange;

    private readonly List<float> m_aptitudeCof = [];
    private float standardAptitude = 1500;
    /// <summary>
    /// A task id of 0 means that no prompt is waiting, and a time of 0 that the waiting prompt does
    /// not expire.
    /// </summary>
    private int m_ispetUpTaskId, m_petUpTime, m_currFightIndex;
    private PetPushInfo? m_petUpInfo;
    private PetData? _m_petData;
    private KeptActor<NPCActor> _pet;
    private int _PetReviveTime = 150;
    private bool _petUpShow, isFirst = true;

    /// <summary>Null once it has left the scene.</summary>
    public NPCActor? m_PetActor
    {
        get => _pet.Actor;
        set => _pet = new(value);
    }

    /// <summary>The one that is out now.</summary>
    public PetData? m_petData
    {
        get => _m_petData;
        set
        {
            // Pets are compared by their table id, not by seq, so swapping one for another of the
            // same kind raises no event. The field is set before the event, so handlers read the
            // new value.
            var isSame = _m_petData == null ? value == null : value != null && value.m_petCfg?.ID == _m_petData.m_petCfg?.ID;
            _m_petData = value;
            if (!isSame)
            {
                EventSys.Instance.AddEventNow(Event.CurPetChange);
            }
        }
    }

    public int PetReviveTime => _PetReviveTime;

    /// <summary>The tasks allow the prompt that a pet may grow.</summary>
    public bool PetUpShow { get => _petUpShow; set => _petUpShow = value; }

    private static LuaSystemRoot? Collection => LuaRootSys.Instance.GetLuaSystem(Script);

    public static string GetStageBg(int quality) => quality switch { 1 => "bg_pet_di3", 3 => "bg_pet_di1", 5 => "bg_pet_di2", _ => "bg_pet_di5" };

    /// <summary>Reads a pet from a table of the script.</summary>
    public static PetInfo GetPetInfo(Dictionary<string, object> table)
    {
        // A missing inner table is read as an empty one, which gives id 0 and idx 0 rather than an
        // exception.
        var id = Inner(table, "petID");
        PetInfo pet = new()
        {
            petID = new() { id = Number(id, "id"), idx = Number(id, "idx") },
            name = (string)table.GetValueOrDefault("name", ""),
            level = Number(table, "level"),
            exp = Number(table, "exp"),
            growth = Number(table, "growth"),
            dead_time = Number(table, "dead_time"),
        };
        pet.aptitude.AddRange(Inner(table, "aptitude").Values.Cast<Dictionary<string, object>>().Select(GetPetAptitude));
        // The numbers are boxed doubles, so they must be unboxed as double before they can become
        // int.
        pet.random_skills.AddRange(Inner(table, "random_skills").Values.Select(skill => (int)(double)skill));
        pet.inborn_skills.AddRange(Inner(table, "inborn_skills").Values.Select(skill => (int)(double)skill));
        return pet;
    }

    public void Init()
    {
        (Constant_a, Constant_b) = (ConstantsData.GetValue(PetStrength.OffsetConstant), ConstantsData.GetValue(PetStrength.DivisorConstant));
        (PetHitValue, PetDodgeValue) = (ConstantsData.GetValue(HitConstant) / 10, ConstantsData.GetValue(DodgeConstant) / 10);
        // Add is used below, so the old weights have to go first if Init runs again.
        m_AttrbuteCof.Clear();
        Array.ForEach(PetStrength.Weights, weight => m_AttrbuteCof.Add(weight.Name, ConstantsData.GetValue(weight.Constant)));
        _PetReviveTime = ConstantsData.GetIntValue(PetStrength.ReviveConstant);
        m_aptitudeCof.Clear();
        // Reads three constants with consecutive ids, given in thousandths: 800 becomes a border
        // of 0.8.
        m_aptitudeCof.AddRange(Enumerable.Range(FirstBorderConstant, 3).Select(id => ConstantsData.GetValue(id) / 1000));
        standardAptitude = ConstantsData.GetValue(StandardConstant);
        var events = EventSys.Instance;
        events.AddHandler(Event.RefreshFightPetData, OnRefresh);
        events.AddHandler(Event.InitFightPetData, OnInit);
        events.AddHandler(Event.PetDead, PetDeadHandle);
        events.AddHandler(Event.PetSummon, OnSummon);
        events.AddHandler(Event.petUpPush, OnPetUpPush);
    }

    public void Update()
    {
        // Runs once after the start or a Reset, as soon as the main window is showing.
        if (isFirst && WrapSys.TarvoWindowMgr_IsInMainUI())
        {
            isFirst = false;
            RecallPrompt();
        }
        // A prompt without a time does not expire. With a limit of 60, one from 60 seconds ago
        // still passes and one from 61 seconds ago does not. The task stays set until
        // dealPetUpfunc has delivered it, so this is tried on later updates too.
        if (m_ispetUpTaskId > 0 && (m_petUpTime <= 0
            || TimerSys.Instance.GetCurrentDateTime() - m_petUpTime <= ConstantsData.GetIntValue(PromptSecondsConstant)))
        {
            dealPetUpfunc();
        }
    }

    /// <summary>
    /// The pet's data is cleared through the field and not the property, so a reset raises no
    /// CurPetChange.
    /// </summary>
    public void Reset()
    {
        m_fightPets.Clear();
        (m_PetActor, _m_petData, isFirst) = (null, null, true);
        m_ispetUpTaskId = 0;
        m_petUpTime = 0;
        m_petUpInfo = null;
        m_isSummonFromBagChange = false;
    }

    /// <summary>
    /// No pet at all counts as dead.
    /// </summary>
    public bool CheckPetDead(PetData? petData) => petData == null || CheckPetDead(petData.m_petInfo.dead_time);

    /// <summary>
    /// A dead_time of 0 means it has not died. With a revive time of 150, a pet that fell 149
    /// seconds ago is dead and one that fell 150 seconds ago is not.
    /// </summary>
    public bool CheckPetDead(int deadTime) => deadTime != 0 && TimerSys.Instance.GetCurrentDateTime() - deadTime < PetReviveTime;

    public bool CheckPetCanSummon(int petId) => WindowBaseLua.GetValueFrom<bool>(Script, "CheckPetCanSummon", localMethod: true, petId, false);

    public void PetSummonReq(int petId) => LuaRootSys.Instance.LuaMgr.CallLuaFunction("PetSys.PetSummonReq", petId, null);

    public void GetPetsInfo(Action? callback) => LuaRootSys.Instance.LuaMgr.CallLuaFunction("PetSys.SendPetNetReq", null, true);

    /// <summary>Brings the first pet into a map where the hero is alone, or else the next one.</summary>
    public void SetClientPet(bool refresh)
    {
        // Without a hero, or in the single horse race, the pet and the index both stay as they
        // are.
        if (ActorManager.Instance.GetHeroActor() is not { } hero || CannotShowPet())
        {
            return;
        }
        // With two pets, a refresh gives index 0 and the next call 1. The call after that finds
        // nothing at 2, which clears the pet and sets the index back to 0.
        m_currFightIndex = refresh ? 0 : m_currFightIndex + 1;
        var next = m_fightPets.ElementAtOrDefault(m_currFightIndex);
        // The old pet is removed only if it is the one recorded as out and the next is a different
        // one. Its buff event is sent first, while the actor still exists.
        if (m_PetActor is { attributeComponent.m_PetData: { } record } old && m_petData?.seq == old.m_SerialID && next?.seq != old.m_SerialID)
        {
            old.SendActorComponentEvent(new ActorAddPetBuffEvent(record, false));
            ActorManager.Instance.Destroy(old.m_SerialID, false);
        }
        if (next == null)
        {
            (m_PetActor, m_currFightIndex) = (null, 0);
            m_petData = null;
            return;
        }
        // The actor is set before the data, so that handlers of CurPetChange find the new one. The
        // buff event comes last and is skipped if there is no actor.
        m_PetActor = GameStateTool.InitPet(next, hero);
        m_petData = next;
        m_PetActor?.SendActorComponentEvent(new ActorAddPetBuffEvent(next, true));
    }

    public void checkPetCanUp(int taskId)
    {
        // Only the two pet tasks count, and only while PetUpShow is on. The time is set to 0, so
        // this prompt does not expire.
        if (PetUpShow && (taskId == ConstantsData.GetIntValue(EnumConstants.EC_FirstPetTask)
            || taskId == ConstantsData.GetIntValue(EnumConstants.EC_SecondPetTask)))
        {
            (m_ispetUpTaskId, m_petUpTime) = (taskId, 0);
        }
    }

    /// <summary>The quality of a gift, from 2 to 5. One that lies on a border has the lowest.</summary>
    public int GetAptitudeQua(int aptitude)
    {
        // With a standard of 1500 and borders 0.8, 1.0 and 1.2, a gift of 1650 gives 1.1, which is
        // above two borders: quality 4. A gift of 1500 gives exactly 1.0 and so quality 2.
        var ratio = aptitude / standardAptitude;
        return m_aptitudeCof.Contains(ratio) ? 2 : 2 + m_aptitudeCof.Count(border => ratio > border);
    }

    /// <summary>
    /// A missing key gives 0, and fractions are cut off. A value boxed as anything but a double
    /// throws.
    /// </summary>
    private static int Number(Dictionary<string, object> table, string key) => (int)(double)table.GetValueOrDefault(key, 0.0);

    private static Dictionary<string, object> Inner(Dictionary<string, object> table, string key) =>
        (Dictionary<string, object>?)table.GetValueOrDefault(key) ?? [];

    private static PetAptitude GetPetAptitude(Dictionary<string, object> table) =>
        new() { attributename = (string)table.GetValueOrDefault("attributename", ""), cur = Number(table, "cur"), max = Number(table, "max") };

    private static bool CannotShowPet() => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleHorseRace;

    private void InitDataFromLuaSystem(bool isFirstInit)
    {
        var tables = Collection?.GetLuaTableData("GetFightPetInfoList");
        // The entries are new objects while m_petData keeps the one it had, so compare pets by seq
        // and not by reference.
        m_fightPets.Clear();
        foreach (var table in (tables ?? []).Values.Cast<Dictionary<string, object>>())
        {
            PetData pet = new(GetPetInfo(table));
            // Taking the rid off m_uid leaves the key by which the script knows the pet. A 0
            // leaves the calculated score in place. Collection cannot be null here, as the loop
            // would have had no tables.
            if (Collection!.GetLuaDoubleData("GetFightPetFight", pet.m_uid - pet.m_carriaerRid) is not 0 and var fight)
            {
                pet.m_fight = (int)fight;
            }
            m_fightPets.Add(pet);
        }
    }

    private void UpdatePetByID(long key)
    {
        if (Collection?.GetLuaTableData("GetFightPetInfo", key) is not { } table)
        {
            return;
        }
        PetData pet = new(GetPetInfo(table));
        // A pet that is not in the list is ignored; only a full refresh adds one.
        var index = m_fightPets.FindIndex(listed => listed.seq == pet.seq);
        if (index < 0)
        {
            return;
        }
        // The levels must be compared before the entry is replaced below. A rise from 4 to 5 makes
        // the pet speak only if it is the one that is out.
        if (m_petData == null)
        {
            Log.Info($"m_petData is null {key}");
        }
        else if (pet.m_petInfo.level > m_fightPets[index].m_petInfo.level && pet.seq == m_petData.seq)
        {
            OnlinePetSys.Instance.ShowPetBubbleByType(OnlinePetSys.LevelUpLine);
        }
        m_fightPets[index] = pet;
    }

    private void PetUpPush(PetPushInfo push) => (m_petUpInfo, m_ispetUpTaskId, m_petUpTime) = (push.time != 0 ? push : null, push.task_id, push.time);

    /// <summary>Of the two tasks that make a pet grow, the later one that was done in an earlier session.</summary>
    private void RecallPrompt()
    {
        var (first, second) = (ConstantsData.GetIntValue(EnumConstants.EC_FirstPetTask), ConstantsData.GetIntValue(EnumConstants.EC_SecondPetTask));
        // The second task is asked first, so it wins when both are done. If the remembered push
        // was for another task, its time does not apply and 0 is used.
        if (TaskSys.Instance.GetTaskCommitTimes(second) > 0)
        {
            (m_ispetUpTaskId, m_petUpTime) = (second, m_petUpInfo != null && m_petUpInfo.task_id != second ? 0 : m_petUpTime);
        }
        else if (TaskSys.Instance.GetTaskCommitTimes(first) > 0)
        {
            m_ispetUpTaskId = first;
        }
    }

    private void dealPetUpfunc()
    {
        // Outside the main window or during a fight nothing is cleared, so the prompt waits. Once
        // delivered, task and time go back to 0 and it is not repeated.
        if (WrapSys.TarvoWindowMgr_IsInMainUI() && !PVPSys.Instance.m_IsInFight)
        {
            LuaRootSys.Instance.LuaMgr.CallLuaFunction("PetSys.petUpByCondition", null, new PetPushInfo { task_id = m_ispetUpTaskId, time = m_petUpTime });
            (m_ispetUpTaskId, m_petUpTime) = (0, 0);
        }
    }

    private void OnInit() => InitDataFromLuaSystem(isFirstInit: true);

    private void OnRefresh(long key)
    {
        // A key below 1 stands for the whole list.
        if (key >= 1)
        {
            UpdatePetByID(key);
        }
        else
        {
            InitDataFromLuaSystem(isFirstInit: false);
        }
    }

    private void OnSummon(int petId)
    {
        // Set before the request, so it already holds when the script's function runs.
        m_isSummonFromBagChange = true;
        PetSummonReq(petId);
    }

    private void OnPetUpPush(int task, int time) =>
        PetUpPush(new() { task_id = task, time = time });

    private void PetDeadHandle(long id)
    {
        // A pet described by a shared map's server is left out, since there OnlinePetSys brings
        // the heir. The id must match both the record and the living actor.
        if (m_petData is { m_isNetInfo: false } pet && pet.seq == id && m_PetActor?.m_SerialID == id)
        {
            SetClientPet(false);
        }
    }
}
