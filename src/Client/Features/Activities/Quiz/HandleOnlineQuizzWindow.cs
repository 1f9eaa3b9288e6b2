namespace Client;

/// <summary>The couple's present question, who chose what, and what they have earned.</summary>
public sealed class HandleOnlineQuizzWindow : WindowRoot
{
    private const string Answer = "answer";

    private OnlineQuizz? m_quizz;

    private static OnlineQuizzSys Quiz => OnlineQuizzSys.Instance;

    protected override void Opened(int state) => Fill();

    public override void Click(Node obj)
    {
        if (obj.Name == "closebtn")
        {
            CloseSelf();
        }
        else if (TarvoUITools.NumberAfter(obj, Answer) is { } index)
        {
            Quiz.RequestDoQuizz(index, OnlineQuizzSys.GetCurOnlineTask(), () => SetActive(GetTrans(obj, "select"), true));
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.OLQuizz_End, () => IfOpen(() => CloseSelf()));
        EventSys.Instance.AddHandler(Event.OLQuizz_NextQuizz, OnNews);
        EventSys.Instance.AddHandler(Event.OLQuizz_UpdateAnswer, OnNews);
    }

    private void OnNews() => IfOpen(Fill);

    private void Fill()
    {
        const int NumberText = 1601004, CountText = 2650062;
        var (m_totalCount, rewards) = (Quiz.GetQuizzCount(), Quiz.GetRewards());
        var m_res = (m_quizz = Quiz.GetCurQuizz()) == null ? null : TableLoader.Instance.Find<ResOnlineQuizz>(m_quizz.quizzID);
        SetLabel(GetTrans("background", "label"), TextData.GetText(OnlineQuizzSys.TitleText));
        SetLabel(GetTrans("answer_num", "label2"), TextData.GetText(NumberText, $"{m_quizz?.degree ?? 0}", $"{m_totalCount}"));
        SetLabel(GetTrans("question", "label "), m_res?.question);
        foreach (var (i, slot) in GetTrans("allAnswers")!.Children.Index())
        {
            slot.SetActive(i < m_res?.answer.Count);
            SetLabel(GetTrans(slot, "label"), m_res?.answer.ElementAtOrDefault(i));
            SetActive(GetTrans(slot, "select"), i == m_quizz?.mAnswer);
            SetActive(GetTrans(slot, "right"), i == m_quizz?.mAnswer && m_quizz.CheckDone());
            SetActive(GetTrans(slot, "wrong"), i == m_quizz?.oAnswer && m_quizz.CheckDone() && !m_quizz.CheckAnswer());
        }
        SetLabel(GetTrans("answerState"), TextData.GetText(m_quizz?.state switch
        {
            OnlineQuizzState.mAnswerd => 2650030,
            OnlineQuizzState.oAnswerd => 2650033,
            OnlineQuizzState.bothAnswerd => m_quizz.CheckAnswer() ? 2650031 : 2650032,
            _ => 2650029,
        }));
        SetLabel(GetTrans("check_num"), $"{(m_totalCount == 0 ? 0 : Quiz.GetQuizzScore() * 100 / m_totalCount)}%");
        // Beside the prizes, or in the middle as long as there are none.
        GetTrans("score")?.LocalPosition = new(rewards.Count == 0 ? 0 : -280, -176, 0);
        foreach (var (i, slot) in GetTrans("allReward")!.Children.Index())
        {
            slot.SetActive(i < rewards.Count);
            if (i < rewards.Count && GetResItem(rewards[i].id) is { } item)
            {
                SetSprite(GetTrans(slot, "ico"), item.icon);
                SetItemQulity(GetTrans(slot, "level"), item, true);
                SetLabel(GetTrans(slot, "lab"), item.name);
                SetLabel(GetTrans(slot, "num"), TextData.GetText(CountText, $"{rewards[i].num}"));
            }
        }
    }
}
