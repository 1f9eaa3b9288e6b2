namespace Client;

/// <summary>What the dialogue with a townsman tells the scripts of a quiz.</summary>
public static partial class WrapSys
{
    private const int QuizTaskConstant = 905003;

    /// <summary>The task that all tasks of the quiz belong to.</summary>
    public static int QuizzSys_CompetitionId => ConstantsData.GetIntValue(QuizTaskConstant);

    public static TaskStatus? QuizzSys_taskstatus { get; set; }

    public static int QuizzSys_taskID { get; set; }
}
