namespace Client;

/// <summary>The certificate of the couple that lies under <see cref="EnumUITempData.ETD_Marriage_Paper"/>.</summary>
public sealed class HandleMarriageBookWindow : CoupleWindow
{
    /// <summary>The state in which it follows the wedding.</summary>
    public const int Announced = 1;

    private int _state;

    protected override void Opened(int state)
    {
        (_state, m_marriage) = (state, UITempDataPool.GetData(EnumUITempData.ETD_Marriage_Paper) as MarriageInfo);
        SetActive("couple", m_marriage != null);
        if (m_marriage != null)
        {
            ShowCouple(Node, m_marriage);
        }
    }

    public override void Click(Node obj)
    {
        const int TitleText = 2650093, ParadeText = 2650094;
        switch (obj.Name)
        {
            case "closeBtn" when _state == Announced:
                CloseSelf();
                MarriageSys.Instance.EndAnnouncement();
                if (TeamSys.Instance.IsLeader && m_marriage?.CanParade() == true)
                {
                    HandleErrorWindow.Ask(TextData.GetText(ParadeText), MarriageSys.Instance.RequestWeddingParade, title: TextData.GetText(TitleText));
                }
                break;
            case "closeBtn":
                CloseSelf();
                break;
            case "name1" or "name2" when _state == 0 && m_marriage != null:
                MarriageSys.Instance.GetCRoleInfoFromSvr((obj.Name == "name1" ? m_marriage.groom : m_marriage.bride).rid, hero =>
                {
                    UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(obj, hero, -1, null));
                    OpenWindow(TarvoWindowEnum.watch_people_ui_window);
                });
                break;
        }
    }
}
