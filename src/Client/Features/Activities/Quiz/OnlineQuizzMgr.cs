namespace Client;

/// <summary>A quiz that is under way: its questions, and what the couple has earned.</summary>
public sealed class OnlineQuizzMgr
{
    private const int RewardRows = 23, AgreedRatio = 981007;

    public readonly List<OnlineQuizz> quizzs = [];

    /// <summary>Counts by item.</summary>
    public readonly OrderedDictionary<int, int> rewards = [];

    public int curIndex, score;

    public bool InOlQuizz => quizzs.Count > 0;

    public OnlineQuizz? Current => quizzs.ElementAtOrDefault(curIndex);

    public void Initialize(IEnumerable<int> ids)
    {
        quizzs.Clear();
        rewards.Clear();
        quizzs.AddRange(ids.Select((id, i) => new OnlineQuizz(id, i + 1)));
        (curIndex, score) = (0, 0);
    }

    public void Initialize(MQAInfo info)
    {
        Initialize(info.questions.Select(question => question.qa_id));
        foreach (var (question, told) in quizzs.Zip(info.questions))
        {
            Answer(question, told.answers);
        }
        (curIndex, score) = (info.correct_num + info.wrong_num, info.correct_num);
    }

    /// <returns>True when that has completed the present question.</returns>
    public bool SetAnswer(SCMQAChoosePushRsp choices)
    {
        if (Current is { } other && other.quizzID != choices.qa_id)
        {
            Log.Error("OnlineQuizz Wrong QuizzID From Svr");
            return false;
        }
        return Current is { } question && !question.CheckDone() && Answer(question, choices.done_list);
    }

    private bool Answer(OnlineQuizz question, List<MQAanswer> answers)
    {
        foreach (var given in answers)
        {
            (given.rid == CAccMgr.Instance.RID ? (Action<int>)question.SetMyAnswer : question.SetOtherAnswer)(given.answer);
        }
        if (question.CheckDone())
        {
            score += question.CheckAnswer() ? 1 : 0;
            AddReward(question, answers.Take(2).Sum(given => given.level) / 2);
        }
        return question.CheckDone();
    }

    private void AddReward(OnlineQuizz question, int level)
    {
        var ratio = question.CheckAnswer() ? ConstantsData.GetValue(AgreedRatio) : 1;
        foreach (var item in TableLoader.Instance.Find<ResLevelReward>(new ResLevelRewardID { type = RewardRows, level = level })?.item ?? [])
        {
            rewards[item.id] = rewards.GetValueOrDefault(item.id) + (int)(ratio * item.num);
        }
    }
}
