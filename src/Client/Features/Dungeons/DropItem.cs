/*
 * Shows one piece of loot from the moment it drops until it reaches the hero. The constructor
 * picks the resting place and asks the pool for an effect, which InitFX puts in place. Update
 * first waits for the effect's node and for the delay, then adds an arc and a growing pull to the
 * position on each call. It returns false on arrival or when no instance is held, and the owner
 * must then call Dispose to give the instance back.
 */
namespace Client;

/// <summary>A piece of loot: it lies for a moment, then flies to the hero in an arc.</summary>
public sealed class DropItem : IDisposable
{
    private const int Scatter = 901172, NameHeight = 901160, LyingHeight = 901174, LeastDelay = 901162, MostDelay = 901179, Pull = 901163, PullGain = 901164;
    private const int Lift = 901178, LeastHeight = 901165, MostHeight = 901180, GoalHeight = 901176, Reach = 901177;

    /// <summary>
    /// Shared by all items, so each takes its own key; the event that removes a name carries only
    /// that key.
    /// </summary>
    private static int DropItemSeq;

    private readonly Vector3 m_baseBornPosition;
    private readonly bool _isListed;
    private readonly float fx_vertical_accl, _sideways = MathF.Sin(Dice.Shared.Range(0, 45));
    private float fx_delayTime = Between(LeastDelay, MostDelay), fx_followhero_vec = ConstantsData.GetValue(Pull),
        fx_vertical_vec = ConstantsData.GetValue(Lift);
    private InstanceObject? m_fxInstance;

    public DropItem(CSItem item, Vector3 from, bool isListed)
    {
        _isListed = isListed;
        (ID, Num, Item) = (item.id, item.num, TableLoader.Instance.Find<ResItem>(item.id));
        m_baseBornPosition = TarvoTools.GetPosInRange(from, ConstantsData.GetValue(Scatter), TarvoTools.AxleType.y);
        // A start speed v comes to rest at height h under an acceleration of -v² / 2h: a speed of
        // 6 and a height of 2 give -9.
        fx_vertical_accl = -fx_vertical_vec * fx_vertical_vec / (2 * Between(LeastHeight, MostHeight));
        // Without a table row neither name nor effect is made, and the first Update returns false.
        if (Item != null)
        {
            EventSys.Instance.AddEventNow(Event.DropItemName_Create, this);
            m_fxInstance = Pool.CreateInstance(EffectOf(Item.quality), (instance, _, _, _, _) => InitFX(instance), this, false);
        }
    }

    public int key { get; } = DropItemSeq++;

    public int ID { get; }

    public int Num { get; }

    public ResItem? Item { get; }

    public Vector3 NamePosition => m_baseBornPosition + Up(NameHeight);

    private static InstancePool<InstanceObject> Pool => GameActorManager.ThisInstance.OtherInstancePool;

    /// <summary>False when there is nothing left to show.</summary>
    public bool Update()
    {
        if (m_fxInstance?.m_GameObject is not { } node)
        {
            // An instance that has no node yet keeps the item alive; no instance at all ends it.
            return m_fxInstance != null;
        }
        // Read before the delay is lowered, so the name is removed only in the call that crosses
        // zero: 0.02 less 0.05 crosses it, and the next call no longer counts as lying.
        var wasLying = fx_delayTime > 0;
        if ((fx_delayTime -= Clock.Delta) > 0)
        {
            return true;
        }
        if (wasLying)
        {
            EventSys.Instance.AddEventNow(Event.DropItemName_Destroy, key);
        }
        var feet = ActorManager.Instance.GetHeroPos();
        var goal = feet + Up(GoalHeight);
        var way = goal - node.Position;
        if (way.Length() <= ConstantsData.GetValue(Reach))
        {
            HandlePickUp();
            return false;
        }
        fx_followhero_vec += ConstantsData.GetValue(PullGain) * Clock.Delta;
        fx_vertical_vec += fx_vertical_accl * Clock.Delta;
        // The arc applies only while the item is more than 0.1 above the hero's feet; below that
        // the pull alone moves it.
        if (node.Position.Y - feet.Y > 0.1f)
        {
            // The cross product is level and at right angles to the way to the hero, so the item
            // swings aside. It shares the vertical speed, so the swing turns back when the item
            // begins to fall.
            node.Position += (Vector3.UnitY + (_sideways * Within(Vector3.Cross(Vector3.UnitY, way), 1))) * fx_vertical_vec * Clock.Delta;
        }
        // The way is measured anew after the arc, and the step is cut to what remains, so the item
        // can't fly past its goal.
        node.Position += Within(goal - node.Position, fx_followhero_vec * Clock.Delta);
        return true;
    }

    public void Dispose()
    {
        // An item cleared while it still lies has not yet had its name removed by Update.
        EventSys.Instance?.AddEventNow(Event.DropItemName_Destroy, key);
        m_fxInstance?.m_GameObject?.SetActive(false);
        Pool.DestroyInstance(m_fxInstance);
        m_fxInstance = null;
    }

    private static Vector3 Within(Vector3 way, float length) => way.Length() > length ? Vector3.Normalize(way) * length : way;

    private static Vector3 Up(int constant) => Vector3.UnitY * ConstantsData.GetValue(constant);

    private static float Between(int least, int most) => Dice.Shared.Range(ConstantsData.GetValue(least), ConstantsData.GetValue(most));

    private static string EffectOf(int quality) => ResourcePathConst.SKILL_ITEM_PATH + quality switch
    {
        1 or 2 => "fx_daoju_lv",
        3 or 4 => "fx_daoju_lan",
        5 or 6 => "fx_daoju_zi",
        >= 7 and <= 9 => "fx_daoju_cheng",
        >= 10 and <= 12 => "fx_daoju_hong",
        _ => "fx_daoju_bai",
    } + ".prefab";

    private void InitFX(InstanceObject? instance)
    {
        if (instance?.m_GameObject is not { } node)
        {
            Log.Error("Can't not Instance a FX... 在DropItemSys的DropItem特效实例化函数 InitFX 回调里");
            return;
        }
        node.SetParent(null);
        (node.Position, node.Rotation) = (m_baseBornPosition + Up(LyingHeight), Quaternion.Identity);
        node.SetActive(true);
    }

    private void HandlePickUp()
    {
        var hero = ActorManager.Instance.GetHeroActor();
        hero?.SendActorComponentEvent(new AddFxEvent { fxName = "fx_daoju_shiqu", lifeTime = 1, isFollow = true });
        // Coins from ordinary monsters are not listed and give no hint. Without a hero the
        // comparison with null holds, so a listed item is still told.
        if (_isListed && hero?.StateType != (int)ActorStateType.UnControl)
        {
            HandleTaskHintWindow.AddTipsItem(new(ID, Num, 0, true));
            HandleTaskHintWindow.Show();
        }
    }
}
