/*
 * Turns the deaths of monsters into loot effects, using the list the server sent.
 * InitDataFromServer stores that list and its gold entry, and DropItemSysStart begins to listen
 * for deaths; a death counts only when both have been done and gold is known. Update then drives
 * the live items and disposes of finished ones. Reset stops listening and forgets everything, so
 * both calls are needed again afterwards.
 */
namespace Client;

/// <summary>Shows the loot that the server has chosen for a level: coins from its monsters, and everything from its last boss. It pays nothing.</summary>
[RegisterSystem(typeof(DropItemSys), isInitNeed: false)]
public sealed class DropItemSys : TCoreSystem<DropItemSys>, IInitializeable, IUpdateable, IResetable
{
    private const int CommonChance = 901157, EliteChance = 901158, BossChance = 901159;

    private readonly List<CSItem> m_bossDropItemList = [];
    private readonly List<DropItem> m_DropItemList = [];
    private CSItem? m_normalDropItem;
    private bool m_hasInit, m_isStart;

    public bool IsRunnig => m_hasInit && m_isStart && m_normalDropItem != null;

    public void Init() { }

    public void Release() => Reset();

    public void Reset()
    {
        EventSys.Instance?.RemoveHandleByEventType(Event.SceneMonsterDeath, HandleMonsterDeadAndDrop);
        m_bossDropItemList.Clear();
        m_DropItemList.ForEach(drop => drop.Dispose());
        m_DropItemList.Clear();
        (m_normalDropItem, m_hasInit, m_isStart) = (null, false, false);
    }

    public void Update()
    {
        for (var i = 0; i < m_DropItemList.Count; i++)
        {
            if (!m_DropItemList[i].Update())
            {
                m_DropItemList[i].Dispose();
                // The next item moves into this index, so the index steps back; otherwise that
                // item would miss this update.
                m_DropItemList.RemoveAt(i--);
            }
        }
    }

    public void InitDataFromServer(SCPackage? msg, DropItemInitMode mode)
    {
        if (mode == DropItemInitMode.none)
        {
            return;
        }
        // A message without the expected body gives null, which leaves the system not ready.
        var items = mode == DropItemInitMode.singleFuben ? msg?.body?.pworldStartRsp?.mapDropItem : msg?.body?.teamPveRewardsDrop?.rewards;
        m_hasInit = items != null;
        if (items != null)
        {
            m_bossDropItemList.Clear();
            m_bossDropItemList.AddRange(items);
            // The last gold entry wins; a list without gold keeps the entry held before.
            m_normalDropItem = items.FindLast(item => item.id == ItemIds.Gold) ?? m_normalDropItem;
        }
    }

    public void DropItemSysStart()
    {
        EventSys.Instance.AddHandler(Event.SceneMonsterDeath, HandleMonsterDeadAndDrop);
        m_isStart = true;
    }

    public void DropItemSysEnd() => Reset();

    /// <summary>
    /// A copy, so a caller that changes it leaves the stored loot alone.
    /// </summary>
    public List<CSItem> GetRewards() => [.. m_bossDropItemList];

    /// <summary>
    /// The last boss drops the whole list. Any other monster rolls from 1 against its chance times
    /// 100: a chance of 0.25 lets 25 pass and 26 fail. Qualities below 3 use the common chance, 3
    /// and 4 the elite one, higher ones that of bosses.
    /// </summary>
    private void HandleMonsterDeadAndDrop(SceneActor dead)
    {
        if (!IsRunnig || dead is not NPCActor actor)
        {
            return;
        }
        if (actor.attributeComponent.creatureData is not MonsterData monster)
        {
            Log.Error("In HandleMonsterDeadAndDrop() .. data == null");
        }
        else if (monster.m_isLastBoss)
        {
            m_DropItemList.AddRange(m_bossDropItemList.Select(item => new DropItem(item, actor.viewComponent.position, isListed: true)));
        }
        else if (Dice.Shared.Range(1,
            101) <= ConstantsData.GetValue(monster.m_quality switch { < 3 => CommonChance, < 5 => EliteChance, _ => BossChance }) * 100)
        {
            // These coins belong to the gold that the last boss leaves: only there it is told how much comes.
            m_DropItemList.Add(new(m_normalDropItem!, actor.viewComponent.position, isListed: false));
        }
    }
}
