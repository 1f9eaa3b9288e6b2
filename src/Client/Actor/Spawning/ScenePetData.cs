/*
 * Describes a pet by wrapping its battle info, with its owner's role and name, in a PetData from
 * which the owner and pet ID properties read. The constructor for a unit runs the other one first
 * and then overwrites the position it found.
 */
namespace Client;

/// <summary>Describes a pet that a player brings into a shared map.</summary>
public sealed class ScenePetData : SceneObjectData
{
    private const float BesideOwner = 2;
    private const float BesideDuellist = 1;

    /// <summary>
    /// The pet's own place is preferred to the unit's; the shift along x is 1 on a weapon king map
    /// and 2 elsewhere.
    /// </summary>
    public ScenePetData(UnitDetailInfo unit)
        : this(unit.petInfo, unit.rid, unit.model.name) =>
        m_pos = (unit.petInfo.pos ?? unit.pos).ToMetres() + new Vector3(MapMgr.Instance.IsWeaponKing() ? BesideDuellist : BesideOwner, 0, 0);

    public ScenePetData(BattlePetInfo pet, long carrRid, string carrName)
    {
        m_petData = new(pet, carrRid, carrName);
        m_ID = m_petData.seq;
        m_petName = pet.name;
        m_AddBuffList = pet.add_buffer_list;
        m_EffectBuffList = pet.effect_buffer_list;
        // Without a place of its own the pet stands 2 behind its owner, against his forward
        // direction; if he has no actor here, it stays at zero.
        m_pos = pet.pos is { } place ? place.ToMetres() + new Vector3(BesideOwner, 0, 0)
            : ActorManager.Instance.GetActorByID(carrRid) is SceneActor owner ? owner.viewComponent.position - (owner.viewComponent.forward * BesideOwner)
            : default;
    }

    public PetSys.PetData m_petData { get; }

    public string m_ownerName => m_petData.m_carriaerName;

    public int m_petID => m_petData.m_petInfo.petID.id;

    public string m_petName { get; }

    public bool m_isMyPet => m_petData.m_carriaerRid == CAccMgr.Instance.RID;
}
