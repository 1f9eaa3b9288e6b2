namespace Client;

public enum TaskStateType
{
    /// <summary>Not known.</summary>
    TST_Unknow = -1,

    /// <summary>The player may take it.</summary>
    TST_Unaccept = 0,

    TST_Accepted = 1,

    /// <summary>Done, and not handed in yet.</summary>
    TST_Finished = 2,
}
