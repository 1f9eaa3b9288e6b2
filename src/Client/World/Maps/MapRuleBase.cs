namespace Client;

/// <summary>What the kind of the current map forbids. Whoever is about to act asks; a refusal tells the player why.</summary>
public abstract class MapRuleBase
{
    protected const int InRaceText = 2620004;
    protected const int InOpenBattleText = 2610700;
    protected const int NotNowText = 2620000;

    public virtual void Init() { }

    protected static enPworldMapType Current => MapMgr.Instance.CurrentMapType;

    /// <param name="text">What can't be done.</param>
    /// <param name="activity">What the player is doing instead.</param>
    protected static bool Refuse(int text, int activity)
    {
        BaseUI.ShowTips(text, TextData.GetText(activity));
        return false;
    }
}
