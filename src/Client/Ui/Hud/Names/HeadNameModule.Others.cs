/*
 * Keeps three sets of pooled labels apart from those of ordinary actors: passengers by player
 * number, loot by item key and arena fighters by the actor object. HearOfOthers ties adding,
 * updating and removing to events, and GetLabelObject makes the instance for each kind. A handle
 * leaves its dictionary whenever it returns to its pool, so those found there can be read without
 * a check. PlaceOthers serves loot and fighters in each frame, while CameraLateUpdate places
 * passengers itself with UpdateRiderNameLabelPos.
 */
namespace Client;

/// <summary>Labels beside those of actors: of passengers on a mount, of loot on the ground, and the bars of fighters in the arena.</summary>
public partial class HeadNameModule
{
    private readonly Dictionary<long, ObjectPoolRef<FieldRiderHeadName>> m_rtRiderNameLabels = [];
    /// <summary>
    /// Seats arrive by an event of their own, apart from the names. A passenger's label is placed
    /// only when both dictionaries know his number.
    /// </summary>
    private readonly Dictionary<long, MountRider> m_RiderInstData = [];
    private readonly Dictionary<int, ObjectPoolRef<FieldDropItemName>> m_DropItemNameLabels = [];

    /// <summary>The names by their actor: its number changes when it becomes another player.</summary>
    private readonly Dictionary<SceneActor, ObjectPoolRef<FieldActorHeadName>> m_rtWeaponKingActorNameLabels = new(ReferenceEqualityComparer.Instance);
    private readonly ObjectsPool<FieldRiderHeadName> m_riderNamePool = new(5);
    private readonly ObjectsPool<FieldDropItemName> m_DropItemNamePool = new(20);
    private readonly ObjectsPool<FieldActorHeadName> m_WeaponKingNamePool = new(16);

    /// <summary>
    /// Called again for a known passenger, it rewrites the label he has. If no instance can be
    /// made, nothing is stored, so a later call can try again.
    /// </summary>
    public void AddRiderNameLabel(ScenePlayerData data)
    {
        if (!m_rtRiderNameLabels.TryGetValue(data.m_ID, out var handle))
        {
            if (GetLabelObject(Template, "name_" + data.m_name) is not { } instance)
            {
                return;
            }
            m_rtRiderNameLabels[data.m_ID] = handle = new(m_riderNamePool);
            handle.FetchFromPool()!.Init(instance);
        }
        handle.Value!.Active = true;
        handle.Value.SetName(data);
    }

    public void AddRiderActorInst(MountRider rider) => m_RiderInstData[rider.rid] = rider;

    public void RemoveRiderActorInst(long rid) => m_RiderInstData.Remove(rid);

    /// <param name="owner">Whose passengers get off; all, if nobody is named.</param>
    public void RemoveAllRiderNameLabel(long? owner = null)
    {
        // Removing entries from a Dictionary while walking through it is allowed in current .NET;
        // adding some would break the loop.
        foreach (var (rid, handle) in m_rtRiderNameLabels)
        {
            // A passenger whose seat is unknown goes too, whoever the owner is, since nobody can
            // be named as his driver.
            if (owner == null || !m_RiderInstData.TryGetValue(rid, out var seat) || seat.master_rid == owner)
            {
                handle.ReturnToPool();
                m_rtRiderNameLabels.Remove(rid);
                RemoveRiderActorInst(rid);
            }
        }
    }

    public void AddDropItemNameLabel(DropItem dropItem)
    {
        // A second item with the same key is only logged, and the first label stays.
        if (m_DropItemNameLabels.ContainsKey(dropItem.key))
        {
            Log.Error("The key is Already exist!! ---- 掉落物品尝试创建名字label");
        }
        else if (dropItem.Item is { } item && GetLabelObject("superText_dropItemName", $"name_{dropItem.key}") is { } instance)
        {
            var record = (m_DropItemNameLabels[dropItem.key] = new(m_DropItemNamePool)).FetchFromPool()!;
            record.Init(instance);
            // Loot is placed once here; later frames only turn and scale its label.
            record.SetPosition(dropItem.NamePosition);
            record.SetName(item);
        }
    }

    public void RemoveDropItemNameLabel(int key)
    {
        if (m_DropItemNameLabels.Remove(key, out var handle))
        {
            handle.ReturnToPool();
        }
    }

    /// <summary>A label that shows nothing but the bar.</summary>
    public FieldActorHeadName? AddWeaponKingNameLabel(SceneActor actor)
    {
        if (GetLabelObject(Template, "weaponkingHp_" + actor.attributeComponent.creatureData.m_name) is not { } instance)
        {
            return null;
        }
        var record = (m_rtWeaponKingActorNameLabels[actor] = new(m_WeaponKingNamePool)).FetchFromPool()!;
        record.m_instanceObj = instance;
        record.Init(actor, instance.m_GameObject!, m_showtype);
        // With the name switched off, SetName hides label, title, flag and badge and returns
        // early; HideMarks then clears the remaining marks, which leaves the bar.
        record.m_defalutShowName = false;
        SetName(record);
        HideMarks(record);
        return record;
    }

    /// <summary>
    /// Makes the bar if the fighter has none, even when it is to be hidden. ShowHP is set first,
    /// because the redraw that follows reads it.
    /// </summary>
    public void AddOrUpdateWeaponKingCreatureHp(SceneActor actor, bool AddOrRemove)
    {
        (BarOf(actor) ?? AddWeaponKingNameLabel(actor))?.ShowHP = AddOrRemove;
        HandleWeaponKingHpState(actor, AddOrRemove);
    }

    /// <summary>
    /// Hears of each actor that appears, but acts only on players in the arena; the duel then
    /// decides whether the bar is seen.
    /// </summary>
    public void AddWeaponKingDuelHp(SceneActor actor)
    {
        if (actor is PlayerActor player && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_WeaponKingArena)
        {
            AddOrUpdateWeaponKingCreatureHp(player, WeaponKingSys.Instance.DuelMgrModule.CheckIfShowDuelHp(player));
        }
    }

    /// <summary>
    /// Actors without an arena bar are passed over, so the common health event can be tied to it
    /// directly.
    /// </summary>
    public void UpdateWeaponKingHp(SceneActor actor)
    {
        if (BarOf(actor) is { } record)
        {
            SetHP(record);
        }
    }

    /// <summary>
    /// Switches the root of the bar without changing ShowHP, so SetHP may still keep the bar itself
    /// hidden.
    /// </summary>
    public void HandleWeaponKingHpState(SceneActor actor, bool show)
    {
        BarOf(actor)?.m_hpRootTrans?.SetActive(show);
        UpdateWeaponKingHp(actor);
    }

    /// <summary>
    /// With isAllRemove the actor is ignored and may be null; otherwise only his label goes.
    /// </summary>
    public void RemoveWeaponKingNameLabel(SceneActor? actor, bool isAllRemove)
    {
        foreach (var (fighter, handle) in m_rtWeaponKingActorNameLabels)
        {
            if (isAllRemove || fighter == actor)
            {
                handle.ReturnToPool();
                m_rtWeaponKingActorNameLabels.Remove(fighter);
            }
        }
    }

    /// <summary>
    /// Turns "&lt;c=ff2e12&gt;Name" into "[ff2e12]Name"; text without such tags comes back
    /// unchanged.
    /// </summary>
    internal static string ToLabelColors(string text) => SceneColor().Replace(text, "[$1]");

    /// <summary>
    /// The record must have its root already. Marks that the template lacks are skipped.
    /// </summary>
    internal static void HideMarks(FieldActorHeadName record)
    {
        foreach (var name in (ReadOnlySpan<string>)["icon", "icon_qiecuo", "fx_jiantou_player", "fx_jiantou_box", "taskIcon", "teamFlag", "eren"])
        {
            record.m_nameTrans!.FindDeep(name)?.SetActive(false);
        }
    }

    private FieldActorHeadName? BarOf(SceneActor actor) => m_rtWeaponKingActorNameLabels.GetValueOrDefault(actor)?.Value;

    /// <summary>
    /// Gives null if the parent is missing or no instance with a node comes back, and callers then
    /// add no label. The template needs at least one child, since the first is switched on here and
    /// scaled in CameraLateUpdate.
    /// </summary>
    private InstanceObject? GetLabelObject(string template, string name)
    {
        var path = ResourceMgr.GetRessTypePath(RessType.RT_FightUIItem, template);
        if (m_parentInstance is not { } parent
            || GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(path, null, null, null, true, null) is not { m_GameObject: { } node } instance)
        {
            return null;
        }
        node.Name = name;
        node.SetParent(parent.m_nameRoot, false);
        node.SetLayer(parent.m_nameRoot.Layer, true);
        node.SetActive(true);
        node.Children[0].SetActive(true);
        return instance;
    }

    private void HearOfOthers()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.Mount_CreateRider, AddRiderNameLabel);
        events.AddHandler(Event.Mount_CreateRiderInst, AddRiderActorInst);
        events.AddHandler(Event.Mount_RemoveRider, RemoveAllRiderNameLabel);
        events.AddHandler(Event.DropItemName_Create, AddDropItemNameLabel);
        events.AddHandler(Event.DropItemName_Destroy, RemoveDropItemNameLabel);
        events.AddHandler(Event.WeaponKing_UpdateArenaHp, AddOrUpdateWeaponKingCreatureHp);
        // The event names no fighter, so all bars are cleared.
        events.AddHandler(Event.WeaponKing_RemoveArenaHpItem, () => RemoveWeaponKingNameLabel(null, true));
        events.AddHandler(Event.ActorInst, AddWeaponKingDuelHp);
        events.AddHandler(Event.ActorUnInst, actor => RemoveWeaponKingNameLabel(actor, false));
        events.AddHandler(Event.ActorDestroy, actor => RemoveWeaponKingNameLabel(actor, false));
        events.AddHandler(Event.UI_Msg_UpdateCreatureHP, UpdateWeaponKingHp);
        events.AddHandler(Event.ActorInShowHpBar, actor => HandleWeaponKingHpState(actor, true));
        events.AddHandler(Event.ActorOutShowHpBar, actor => HandleWeaponKingHpState(actor, false));
    }

    private void PlaceOthers(Node camera)
    {
        foreach (var drop in m_DropItemNameLabels.Values)
        {
            drop.Value!.SetNameLableScale(camera);
        }
        foreach (var (fighter, handle) in m_rtWeaponKingActorNameLabels)
        {
            var label = handle.Value!.m_nameTrans!;
            // Fighters move, so their labels are placed anew in each frame. The rise is taken from
            // the label's scale before SetNameLableScale is called for this frame.
            m_parentInstance!.SetCharacterNameLabel(fighter.viewComponent, label, camera, false, RiseOfSize * label.LocalScale.X);
            handle.Value.SetNameLableScale(camera);
        }
    }

    /// <returns>Whether the mount is there.</returns>
    private static bool UpdateRiderNameLabelPos(Node name, MountRider rider)
    {
        // Without the driver, his mount or a child under the seat's node there is no place to
        // take, and the caller leaves the label out for this frame.
        if (ActorManager.Instance.GetActorByID(rider.master_rid) is not SceneActor { viewComponent: var view } owner
            || owner.GetActorComponent<ActorMountComponent>()?.m_curMountInfo is not { } mount
            || view.GetTrans(rider.rootName) is not { Children: [var anchor, ..] })
        {
            return false;
        }
        // The top of the collider counts, or else the driver's height, or 0. A box centred at 1
        // and 2 high gives 2; with a DownOffset of 0.5 and a scale of 1 the name stands 1.5 + 0.2
        // = 1.7 above the anchor.
        var height = anchor.Get<BoxCollider>() is { } box ? box.Center.Y + (box.Size.Y / 2) : owner.m_ActorController?.height ?? 0;
        name.Position = anchor.Position + new Vector3(0, ((height - mount.DownOffset) * anchor.LocalScale.Y) + 0.2f, 0);
        return true;
    }
}
