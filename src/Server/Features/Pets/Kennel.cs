namespace Server;

/// <summary>A role's pets.</summary>
[Stored("kennel")]
public sealed class Kennel
{
    public List<PetInfo> Pets = [];

    /// <summary>The pets that fight, in their order.</summary>
    public List<PetIDStruct> Team = [];

    public PetInfo? Find(PetIDStruct? id) => Pets.Find(pet => (pet.petID.id, pet.petID.idx) == (id?.id, id?.idx));

    public PetInfo Require(PetIDStruct? id) => Find(id).OrRefuse(CS_ERRNO.ERRNO_PET_IS_NOT_EXISTS);
}
