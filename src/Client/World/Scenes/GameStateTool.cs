/*
 * Builds monsters, called generals and pets and hands them to GameActorManager. Describe turns
 * monster data and a map item into creation parameters, and the public methods add what their kind
 * needs. HandCallCard makes up a map item at the caller's place, so a general is created the same
 * way as a map monster, and then links the two fighters. Pets have no map item, so InitPet fills
 * the parameters itself.
 */
using tools.MapData;

namespace Client;

/// <summary>Makes the creatures that only this client knows.</summary>
public sealed partial class GameStateTool
{
    /// <summary>The type of monsters that nothing hurts.</summary>
    private const int Untouchable = 3;

    /// <summary>Creates one at the place of an item, at once.</summary>
    public static NPCActor? InitNewMonsterCommom(
        MonsterData monsterData, ReqMapItem reqMapItem, bool isHide, int index, CampType camp, SceneActor? parent, bool isIgnoreDamage,
        bool isCardQuaLeap)
    {
        const float LeapSeconds = 3;
        // Monsters of the untouchable type ignore damage whatever the caller asks for.
        var param = Describe(monsterData, reqMapItem, reqMapItem.m_id, camp, parent, isIgnoreDamage || monsterData.m_type == Untouchable);
        (param.m_visionField, param.m_chaseField) = (reqMapItem.m_visionField, reqMapItem.m_chaseField);
        (param.m_collectTypeId, param.m_collectBreakTimes) = (reqMapItem.m_collectTypeId, reqMapItem.m_collectBreakTimes);
        // Has to be set before CreateMonster, like the fields above, since the actor is made from
        // param.
        param.m_petData = monsterData.m_petData;
        var actor = GameActorManager.ThisInstance.CreateMonster(param);
        if (isCardQuaLeap)
        {
            actor?.SendActorComponentEvent(new AddFxEvent { fxName = "fx_wujiang_zhibian_scene", lifeTime = LeapSeconds, isFollow = true });
        }
        return actor;
    }

    /// <summary>
    /// Takes the prefab and serial number from the ID that OnThisFloor gives, so a monster swapped
    /// for this floor appears as its replacement. Whether damage is ignored is up to the caller
    /// alone.
    /// </summary>
    public static NPCActor? InitNewTowerMonsterCommom(
        MonsterData monsterData, ReqMapItem reqMapItem, bool isHide, int index, CampType camp, SceneActor? parent, bool isIgnoreDamage) =>
        GameActorManager.ThisInstance.CreateMonster(Describe(monsterData, reqMapItem, OnThisFloor(reqMapItem.m_id), camp, parent, isIgnoreDamage));

    /// <summary>
    /// Does nothing if the card is not among the enabled ones.
    /// </summary>
    public static void HandCallCard(int card_id, SceneActor? fromCreature, float lifeTime)
    {
        if (CCardSys.Instance.GetEnableCardByID(card_id) is { } card)
        {
            HandCallCard(card, fromCreature, lifeTime);
        }
    }

    /// <summary>Calls a general to the side of a fighter. Nothing hurts him.</summary>
    public static void HandCallCard(CCardSys.CCard m_calledCard, SceneActor? fromCreature, float lifeTime)
    {
        const int Follows = 0, IsFollowed = 1;
        if (fromCreature == null)
        {
            return;
        }
        var (place, turn, caller) = (fromCreature.viewComponent.position, fromCreature.viewComponent.EulerAngle, fromCreature.attributeComponent);
        // Gives the general the caller's position and rotation, in the form that
        // InitNewMonsterCommom expects.
        ReqMapItem item = new()
        {
            m_id = m_calledCard.m_monsterID,
            m_pointType = (int)PointType.PT_CardCreature,
            m_position = new() { x = place.X, y = place.Y, z = place.Z },
            m_rotation = new() { x = turn.X, y = turn.Y, z = turn.Z },
        };
        // The general gets the level of the player's account, whoever the caller is.
        MonsterData data = new(item.m_id, CAccMgr.Instance.Level, m_calledCard);
        // The leap effect plays only for cards with a positive m_leapTime_Suc. If no actor comes
        // back, neither side is told of a link.
        if (InitNewMonsterCommom(data, item, false, 0, caller.camp, fromCreature, true, m_calledCard.m_leapTime_Suc > 0) is not { } general)
        {
            return;
        }
        // The link has two halves with the same lifetime: this one tells the general whom he
        // follows, the one below tells the caller who follows him.
        general.SendActorComponentEvent(new ActorFollowerEvent(Follows, m_calledCard, fromCreature, lifeTime));
        // Hands over the caller's total as it is at this moment; this method does not pass on
        // later changes.
        general.attributeComponent.creatureData.SetValue(
            CreatureAttributeType.CardBuffDamage, CreatureAttributeValueType.BuffEffect,
            caller.creatureData.GetDoubleTotal(CreatureAttributeType.CardBuffDamage));
        fromCreature.SendActorComponentEvent(new ActorFollowerEvent(IsFollowed, m_calledCard, general, lifeTime));
        CCardSys.Instance.HandleCallCardCreature(m_calledCard, lifeTime, general);
    }

    public static NPCActor? InitPet(PetSys.PetData petData, SceneActor fromCreature)
    {
        MonsterData data = new(petData) { m_name = petData.m_petInfo.name };
        // The pet appears 2 units along the world's X axis, whichever way its owner faces. It
        // shares the owner's camp and uses its own seq as serial number; without a configuration
        // the prefab ID is 0.
        return GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_monsterData = data,
            m_Position = fromCreature.viewComponent.position + new Vector3(2, 0, 0),
            m_Rotation = fromCreature.viewComponent.EulerAngle,
            m_Scale = new(data.m_modelScale),
            m_PrefabID = (uint)(petData.m_petCfg?.monsterid ?? 0),
            m_pointType = PointType.PT_Pet,
            m_campType = fromCreature.attributeComponent.camp,
            m_parent = fromCreature,
            m_SerialID = petData.seq,
            m_petData = data.m_petData,
        });
    }

    /// <summary>
    /// The scale comes from the data and not from the item, so a caller that wants the item's scale
    /// must multiply it in beforehand. The id is separate from item.m_id because the tower swaps
    /// monsters.
    /// </summary>
    private static CreateMonsterParam Describe(MonsterData data, ReqMapItem item, int id, CampType camp, SceneActor? parent, bool isIgnoreDamage) => new()
    {
        m_monsterData = data,
        m_Position = item.m_position.GetVector3(),
        m_Rotation = item.m_rotation.GetVector3(),
        m_Scale = new(data.m_modelScale),
        m_PrefabID = (uint)id,
        m_campType = camp,
        m_pointType = (PointType)item.m_pointType,
        m_SerialID = SceneSys.Instance.GetSerailID(id),
        m_parent = parent,
        m_willChat = item.m_willChat == 1,
        m_chatTriggerTypes = item.m_chatTriggerTypes,
        m_isIgnoreDamage = isIgnoreDamage,
    };
}
