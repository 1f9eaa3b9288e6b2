namespace Client;

/// <summary>A question of the couple's quiz.</summary>
/// <param name="degree">Its place in the series, from 1.</param>
public sealed record OnlineQuizz(int quizzID, int degree)
{
    private const int None = -1;

    public int mAnswer { get; private set; } = None;

    public int oAnswer { get; private set; } = None;

    public OnlineQuizzState state => (OnlineQuizzState)((IfMeAnswerd() ? 1 : 0) + (oAnswer != None ? 2 : 0));

    public void SetMyAnswer(int answer) => mAnswer = answer;

    public void SetOtherAnswer(int answer) => oAnswer = answer;

    public bool IfMeAnswerd() => mAnswer != None;

    public bool CheckDone() => state == OnlineQuizzState.bothAnswerd;

    public bool CheckAnswer() => CheckDone() && mAnswer == oAnswer;
}
