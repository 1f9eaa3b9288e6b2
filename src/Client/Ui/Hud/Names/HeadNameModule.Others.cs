using tarvo;
using tarvo_resource;

namespace Client;

/// <summary>Labels beside those of actors: of passengers on a mount, of loot on the ground, and the bars of fighters in the arena.</summary>
public partial class HeadNameModule
{
    private readonly Dictionary<long, FieldActorHeadName> m_rtRiderNameLabels = [];
    private readonly Dictionary<long, MountRider> m_RiderInstData = [];
    private readonly Dictionary<int, InstanceObject> m_DropItemNameLabels = [];
    private readonly Dictionary<SceneActor, FieldActorHeadName> m_rtWeaponKingActorNameLabels = [];

    /// <summary>A passenger has no actor: his label is made from what the server said of him.</summary>
    public void AddRiderNameLabel(ScenePlayerData data)
    {
        if (!m_rtRiderNameLabels.TryGetValue(data.m_ID, out var record))
        {
            if (GetLabelObject(Template, "name_" + data.m_name) is not { } instance)
            {
                return;
            }
            m_rtRiderNameLabels[data.m_ID] = record = new() { m_instanceObj = instance };
            record.TakeNodes(instance.m_GameObject!);
        }
        SetRiderName(record, data);
    }

    public void AddRiderActorInst(MountRider rider) => m_RiderInstData[rider.rid] = rider;

    public void RemoveRiderActorInst(long rid) => m_RiderInstData.Remove(rid);

    /// <param name="owner">Whose passengers get off; all, if nobody is named.</param>
    public void RemoveAllRiderNameLabel(long? owner = null)
    {
        foreach (var (rid, record) in m_rtRiderNameLabels)
        {
            if (owner == null || !m_RiderInstData.TryGetValue(rid, out var seat) || seat.master_rid == owner)
            {
                record.Dispose();
                m_rtRiderNameLabels.Remove(rid);
                RemoveRiderActorInst(rid);
            }
        }
    }

    public void AddDropItemNameLabel(DropItem dropItem)
    {
        if (m_DropItemNameLabels.ContainsKey(dropItem.key))
        {
            Log.Error("The key is Already exist!! ---- 掉落物品尝试创建名字label");
        }
        else if (dropItem.Item is { } item && GetLabelObject("superText_dropItemName", $"name_{dropItem.key}") is { m_GameObject: { } label } instance)
        {
            m_DropItemNameLabels[dropItem.key] = instance;
            label.Position = dropItem.NamePosition;
            TarvoUITools.SetLabel(label.FindDeep("label"), ToLabelColors(BaseUI.GetQualityColorByQuality(item.quality, false) + item.name));
        }
    }

    public void RemoveDropItemNameLabel(int key)
    {
        if (m_DropItemNameLabels.Remove(key, out var instance))
        {
            instance.m_GameObject?.SetActive(false);
            instance.Destroy();
        }
    }

    public void AddOrUpdateWeaponKingCreatureHp(SceneActor actor, bool AddOrRemove)
    {
        if (!m_rtWeaponKingActorNameLabels.TryGetValue(actor, out var record))
        {
            if (GetLabelObject(Template, "weaponkingHp_" + actor.attributeComponent.creatureData.m_name) is not { } instance)
            {
                return;
            }
            m_rtWeaponKingActorNameLabels[actor] = record = new() { m_instanceObj = instance };
            record.Init(actor, instance.m_GameObject!, m_showtype);
            record.m_defalutShowName = false;
            SetName(record);
            HideMarks(record);
        }
        record.ShowHP = AddOrRemove;
        HandleWeaponKingHpState(actor, AddOrRemove);
    }

    public void HandleWeaponKingHpState(SceneActor actor, bool show)
    {
        if (m_rtWeaponKingActorNameLabels.TryGetValue(actor, out var record))
        {
            record.m_hpRootTrans?.SetActive(show);
            SetHP(record);
        }
    }

    public void RemoveWeaponKingNameLabel(SceneActor? actor, bool isAllRemove)
    {
        foreach (var (fighter, record) in m_rtWeaponKingActorNameLabels)
        {
            if (isAllRemove || fighter == actor)
            {
                record.Dispose();
                m_rtWeaponKingActorNameLabels.Remove(fighter);
            }
        }
    }

    internal static string ToLabelColors(string text) => SceneColor().Replace(text, "[$1]");

    private static void HideMarks(FieldActorHeadName record)
    {
        foreach (var name in (ReadOnlySpan<string>)["icon", "icon_qiecuo", "fx_jiantou_player", "fx_jiantou_box", "taskIcon", "teamFlag", "eren"])
        {
            record.m_nameTrans!.FindDeep(name)?.SetActive(false);
        }
    }

    private static void SetRiderName(FieldActorHeadName record, ScenePlayerData data)
    {
        const int Peaceful = 306;
        var colour = data.m_ID == CAccMgr.Instance.RID ? ""
            : PVPSys.Instance.GetEvilNameColor(data.m_PVPEvilID) switch { 2 => "<c=ff2e12>", 1 => "<c=ff6528>", _ => TextData.GetText(Peaceful) };
        (record.m_nameStrNoColor, record.m_nameStr) = (data.m_name, colour + TextMarkup.Defuse(data.m_name));
        record.m_label!.SetActive(true);
        HideMarks(record);
        var half = WriteName(
            record, string.IsNullOrEmpty(data.m_GuildName) ? record.m_nameStr : $"{record.m_nameStr}\n{TextMarkup.Defuse(data.m_GuildName)}",
            CPlayerTitleSys.GetResChengHaoByID(data.m_titleID));
        var rankWidth = SetRank(record.m_titleSTM, TableLoader.Instance.Find<ResChengHao>(data.m_touxianID), half);
        SetLimitBreak(record.m_limitBreak, data.m_limitBreakLevel, (int)(rankWidth + half));
        record.m_flagSTM!.SetActive(data.m_PVPEvilState == 1);
        record.m_flagSTM.Find("free")?.SetActive(true);
        record.m_flagSTM.LocalPosition = new(half, 0, 0);
        record.m_hpRootTrans!.SetActive(true);
        record.m_hpSTM!.Node.SetActive(TeamSys.Instance.CheckIsTeamMate(data.m_ID));
        TarvoUITools.LoadUISprite(record.m_hpSTM.Node.Find("front"), "friend_biood", false);
        TarvoUITools.LoadUISprite(record.m_hpSTM.Node.Find("bg"), "batman_biood_bg", false);
        record.m_hpSTM.Value = 1;
    }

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
        foreach (var id in (ReadOnlySpan<EEventType>)
        [
            EEventType.Mount_CreateRider, EEventType.Mount_CreateRiderInst, EEventType.Mount_RemoveRider, EEventType.DropItemName_Create,
            EEventType.DropItemName_Destroy, EEventType.WeaponKing_UpdateArenaHp, EEventType.WeaponKing_RemoveArenaHpItem, EEventType.ActorInst,
            EEventType.ActorUnInst, EEventType.UI_Msg_UpdateCreatureHP, EEventType.ActorInShowHpBar, EEventType.ActorOutShowHpBar,
        ])
        {
            EventSys.Instance.AddHandler(id, OnOthers);
        }
    }

    private void OnOthers(EEventType id, object? p1, object? p2)
    {
        switch (id, p1)
        {
            case (EEventType.Mount_CreateRider, ScenePlayerData data):
                AddRiderNameLabel(data);
                break;
            case (EEventType.Mount_CreateRiderInst, MountRider seat):
                AddRiderActorInst(seat);
                break;
            case (EEventType.Mount_RemoveRider, _):
                RemoveAllRiderNameLabel(p1 as long?);
                break;
            case (EEventType.DropItemName_Create, DropItem drop):
                AddDropItemNameLabel(drop);
                break;
            case (EEventType.DropItemName_Destroy, int key):
                RemoveDropItemNameLabel(key);
                break;
            case (EEventType.WeaponKing_UpdateArenaHp, SceneActor fighter):
                AddOrUpdateWeaponKingCreatureHp(fighter, p2 is true);
                break;
            case (EEventType.ActorInst, PlayerActor player) when MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_WeaponKingArena:
                AddOrUpdateWeaponKingCreatureHp(player, WeaponKingSys.Instance.DuelMgrModule.CheckIfShowDuelHp(player));
                break;
            case (EEventType.WeaponKing_RemoveArenaHpItem or EEventType.ActorUnInst, _):
                RemoveWeaponKingNameLabel(p1 as SceneActor, id != EEventType.ActorUnInst);
                break;
            case (EEventType.UI_Msg_UpdateCreatureHP, SceneActor hurt) when m_rtWeaponKingActorNameLabels.TryGetValue(hurt, out var record):
                SetHP(record);
                break;
            case (EEventType.ActorInShowHpBar or EEventType.ActorOutShowHpBar, SceneActor actor):
                HandleWeaponKingHpState(actor, id == EEventType.ActorInShowHpBar);
                break;
        }
    }

    private void PlaceOthers(Node camera)
    {
        var heads = m_parentInstance!;
        foreach (var (rid, seat) in m_RiderInstData)
        {
            if (m_rtRiderNameLabels.GetValueOrDefault(rid)?.m_nameTrans is { } label)
            {
                UpdateRiderNameLabelPos(label, seat);
                heads.FaceCamera(label, camera);
            }
        }
        foreach (var drop in m_DropItemNameLabels.Values)
        {
            if (drop.m_GameObject is { IsDestroyed: false } label)
            {
                heads.FaceCamera(label, camera);
            }
        }
        foreach (var (fighter, record) in m_rtWeaponKingActorNameLabels)
        {
            heads.SetCharacterNameLabel(fighter.viewComponent, record.m_nameTrans, camera, false, RiseOfSize * record.m_nameTrans!.LocalScale.X);
            heads.FaceCamera(record.m_nameTrans, camera);
        }
    }

    private static void UpdateRiderNameLabelPos(Node name, MountRider rider)
    {
        if (ActorManager.Instance.GetActorByID(rider.master_rid) is SceneActor { viewComponent: var view } owner
            && owner.GetActorComponent<ActorMountComponent>()?.m_curMountInfo is { } mount && view.GetTrans(rider.rootName) is { Children: [var anchor, ..] })
        {
            var height = anchor.Get<BoxCollider>() is { } box ? box.Center.Y + (box.Size.Y / 2) : owner.m_ActorController?.height ?? 0;
            name.Position = anchor.Position + new Vector3(0, ((height - mount.DownOffset) * anchor.LocalScale.Y) + 0.2f, 0);
        }
    }
}
