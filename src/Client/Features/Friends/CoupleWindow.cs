namespace Client;

/// <summary>A window that shows a couple in their wedding clothes, with ring and date.</summary>
public abstract class CoupleWindow : WindowRoot
{
    protected MarriageInfo? m_marriage;

    protected override bool IsFullCoverage => true;

    protected void ShowCouple(Node? root, MarriageInfo couple)
    {
        const int FirstTitleText = 2650042, SecondTitleText = 2650043, VowText = 2650039, DaysText = 2650046;
        var wedding = TimerSys.Instance.GetDateByUtcTime(couple.date);
        SetLabel(GetTrans(root, "title1"), TextData.GetText(FirstTitleText));
        SetLabel(GetTrans(root, "title2"), TextData.GetText(SecondTitleText));
        SetLabel(GetTrans(root, "desLabel"), TextData.GetText(VowText));
        SetSprite(GetTrans(root, "ring"), GetResItem(couple.ringID)?.icon);
        SetLabel(GetTrans("days", "num"), wedding.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        SetLabel(GetTrans("days_num", "num"), TextData.GetText(DaysText, $"{(TimerSys.Instance.GetCurrentDate() - wedding).Days + 1}"));
        SetLabel(GetTrans("name1", "Label"), TextMarkup.Defuse(couple.groom.name));
        SetLabel(GetTrans("name2", "Label"), TextMarkup.Defuse(couple.bride.name));
        GetTrans("playerRoot", "PlayerControl")?.GetOrAdd<Player3DView>().InitPlayerCouple(
            Model(couple.groom, couple.groomAvatar), couple.groom.sex, Model(couple.bride, couple.brideAvatar), couple.bride.sex, RessStorgeType.RST_Never,
            this, false, 0, 1);
    }

    /// <summary>A spouse whom the hero knows wears the clothes with his own head.</summary>
    private static string Model(MarriagePartner spouse, int clothes)
    {
        var hero = spouse.rid == CAccMgr.Instance.RID ? CAccMgr.Instance.Profession
            : HeroLooks.HeroOf(FriendSys.Instance.GetFriendByRid(spouse.rid)?.avatar ?? 0);
        var looks = TableLoader.Instance.Find<ResAvatar>(HeroLooks.In(hero, clothes)) ?? TableLoader.Instance.Find<ResAvatar>(clothes);
        return looks?.prefeb ?? "";
    }
}
