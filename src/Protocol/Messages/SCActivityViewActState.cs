namespace tarvo;

public partial class SCActivityViewActState
{
    public SCActivityViewActState()
    {
    }

    /// <summary>A kept state as a push for the given role.</summary>
    public SCActivityViewActState(CSActivityViewActState source, int rid)
    {
        this.rid = rid;
        stateId = source.stateId;
        skill = source.skill;
        damage = source.damage;
    }
}
