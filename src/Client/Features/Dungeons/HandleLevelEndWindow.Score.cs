/*
 * Rates a victory with one to three stars and reveals them as a ratio grows. It also takes the
 * results of activities and team revivals, which it turns into a defeat, a notice, or a return to
 * the fight according to the level's state. The remaining methods keep the timing of text and
 * number effects for whoever draws them.
 */
using static Client.GameState.ELevelStateType;

namespace Client;

/// <summary>The score of a victory, and what the window offers to the ends of other fights.</summary>
public sealed partial class HandleLevelEndWindow
{
    private static readonly string[] s_scoreStars = ["Star_one", "Star_two", "Star_three"];

    /// <summary>
    /// True until the star has been shown, so a repeated ratio doesn't play its animation again.
    /// </summary>
    private readonly bool[] m_showStarFlag = [true, true, true];
    private readonly List<int> m_levelDropListAdd = [];
    /// <summary>
    /// ShowFail sets the letter count to 8, so the first call of GetGraduallyText after it gives up
    /// to nine letters.
    /// </summary>
    private int m_levelScore, m_showTextNum;

    public enum LevelEndWindowType
    {
        victory_window,
        defeat_window,
    }

    public enum LevelEndWindowFightType
    {
        Fuben,
        Activity,
    }

    public LevelEndWindowType m_windowType { get; private set; } = LevelEndWindowType.defeat_window;

    public LevelEndWindowFightType m_fType { get; private set; }

    /// <summary>
    /// The largest float means that the roll has not begun; BeginVipRoll puts the clock's time here
    /// half a second after doVipAddNumRoll.
    /// </summary>
    public float m_vipRollBeginTime { get; private set; } = float.MaxValue;

    /// <summary>
    /// Three stars are tried first, then two. High health or a short time is enough alone, and
    /// middling values must come together: health 8 in 120 seconds gives 2, health 7 in the same
    /// time gives 1.
    /// </summary>
    public static int CalculateScore(float health, float seconds) =>
        health >= 9.5f || seconds <= 40 || (health >= 9 && seconds <= 90) ? 3 : health >= 8.5f || seconds <= 90 || (seconds <= 150 && health >= 7.5f) ? 2 : 1;

    /// <summary>
    /// Whole hours are dropped: 3725 seconds give "02:05".
    /// </summary>
    public static string SecondsToTimeString(int seconds) => $"{seconds / 60 % 60:D2}:{seconds % 60:D2}";

    /// <summary>
    /// No reply closes the window, and a death of either side is a defeat. A completed level only
    /// brings a notice, and the window closes once that is answered; other states change nothing.
    /// </summary>
    public void onReqActivityFinishSuc(SCPackage? reply)
    {
        if (reply == null)
        {
            CloseSelf();
        }
        else if (GameState.GetLevelStateType() is Level_PlayerDie or Level_NPCDie)
        {
            ShowFail();
        }
        else if (GameState.GetLevelStateType() == Level_Complete)
        {
            HandleErrorWindow.Tell(TextData.GetText(EnumText.ET_FinishedUnproven), () => CloseSelf());
        }
    }

    public void TeamFuBenReviveCallBack()
    {
        CloseSelf();
        if (GameState.GetLevelStateType() == Level_PlayerDie)
        {
            GoOnFighting();
        }
    }

    /// <summary>A defeat that has gained nothing.</summary>
    public void ShowFail()
    {
        ShowFail(new());
        // Must follow the call above, which turns these items on.
        SetActive("failitems", false);
    }

    public void InitItems(Node node, CSItem item)
    {
        const int GainedText = 3710;
        var row = PackSys.Instance.GetResItem(item.id);
        SetLabel(GetTrans(node, "label"), $"{TextData.GetText(GainedText)}{row?.name}:");
        SetSprite(GetTrans(node, "icon"), row?.icon ?? "");
        SetLabel(GetTrans(node, "txt_num"), "[48b4f2]x" + item.num);
    }

    public void SetLevelScore(float ratio)
    {
        // The product is cut to a whole number, then lowered by one: with a score of 1, a ratio of
        // 0.5 gives 1.5, then 1, then star 0. Results outside 0 to 2 show nothing.
        if ((int)(ratio * 3 * m_levelScore) - 1 is >= 0 and < Stars and var star && m_showStarFlag[star])
        {
            ShowStars(star);
        }
    }

    /// <summary>One more letter with each call.</summary>
    public string GetGraduallyText(string text) => text[..Math.Min(++m_showTextNum, text.Length)];

    /// <summary>A patron gets no more than others here, so there is nothing to sum.</summary>
    public void SaveVipAddData() => m_levelDropListAdd.Clear();

    public void doVipAddNumRoll() => CallLater(nameof(BeginVipRoll), 0.5f);

    public void ShowVipAddAcition() { }

    public void UpdateTimeSecond() { }

    public void PlayStarFall() { }

    private void BeginVipRoll() => m_vipRollBeginTime = (float)Clock.Time;

    private void ShowStars(int star)
    {
        m_showStarFlag[star] = false;
        SetActive(TryGetTrans(s_scoreStars[star]), true);
        PlayTweenAnim(TryGetTrans(s_scoreStars[star]));
    }
}
