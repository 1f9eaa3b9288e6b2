namespace tarvo;

public partial class CSActivityViewActState
{
    public CSActivityViewActState()
    {
    }

    /// <summary>The pushed state in the form that the records of entering players have.</summary>
    public CSActivityViewActState(SCActivityViewActState source)
    {
        stateId = source.stateId;
        skill = source.skill;
        damage = source.damage;
    }
}
