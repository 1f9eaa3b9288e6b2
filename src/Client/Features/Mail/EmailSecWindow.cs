namespace Client;

/// <summary>The chosen letter. One without a parcel is read by being shown.</summary>
public sealed class EmailSecWindow : ModuleRoot
{
    private const int MaxVisiableDropItemCount = 5, Slots = 7;

    private CEmailSys.CEmailItem? m_curShowEmailItem;
    private List<mailitems> m_showDropList = [];
    private int m_curDropLen;
    private bool m_isHaveDropItem;

    private EmailMainWindow? m_EmailWinRoot => windowRoot as EmailMainWindow;

    private bool m_hasReadEmail => m_curShowEmailItem?.m_isReaded == CEmailSys.Read;

    private static List<int> emailIDList => [CEmailSys.Instance.getSelectEmailId()];

    public void InitModuleDetail()
    {
        const int FromText = 1822;
        var before = m_curShowEmailItem;
        if ((m_curShowEmailItem = CEmailSys.Instance.getSelectEmailItem()) is not { } mail)
        {
            return;
        }
        m_showDropList = mail.m_dropItemList.FindAll(item => item.id is not (ItemIds.Gold or ItemIds.BoundDiamonds));
        (m_isHaveDropItem, m_curDropLen) = (mail.m_dropItemList.Count > 0, Math.Min(m_showDropList.Count, MaxVisiableDropItemCount));
        var texts = CEmailSys.GetEmailTextTitle(mail.m_textId, mail.m_selectParaList);
        SetLabel(GetTrans("title", "name"), texts.title);
        SetLabel(GetTrans("title", "time"), CEmailSys.LongDateFromSecond(mail.m_time));
        SetLabel(GetTrans("addresser"), TextData.GetText(FromText) + CEmailSys.TransfernText(texts.name));
        SetActive("contentBg_small", m_isHaveDropItem);
        SetActive("contentBg_big", !m_isHaveDropItem);
        var sheet = GetTrans(m_isHaveDropItem ? "contentBg_small" : "contentBg_big")!;
        SetLabel(GetTrans(sheet, "content"), CEmailSys.TransfernText(texts.content));
        if (before?.m_mailId != mail.m_mailId)
        {
            // News from elsewhere doesn't turn a long letter back to its beginning.
            TarvoTextScrollView.InitScrollViewContent(sheet, GetTrans(sheet, "content")!);
        }
        SetActive("btn_", !m_hasReadEmail && m_isHaveDropItem);
        SetLabelActive(GetTrans("delete"), m_hasReadEmail ? m_EmailWinRoot?.GetDeletTimeStr(mail) : null);
        InitAttachment(mail);
        HandleReadEmail();
    }

    public override void Click(Node gb)
    {
        const int Took = 1803101;
        if (gb.Name == "txt_btn_name" && !m_hasReadEmail)
        {
            GameAnalyzeSys.Instance.AddDataPacket(Took);
            m_EmailWinRoot?.HandleDrawEmail(emailIDList, false);
        }
    }

    protected override void InitModule(bool isOpen, int state) => m_curShowEmailItem = isOpen ? m_curShowEmailItem : null;

    private void InitAttachment(CEmailSys.CEmailItem mail)
    {
        const int Shortened = 100000;
        SetActive("attachment_root", m_isHaveDropItem);
        List<mailitems> shown = [.. new[] { mail.m_diamond, mail.m_coin }.OfType<mailitems>(), .. m_showDropList[..m_curDropLen]];
        for (var i = 0; i < Slots; i++)
        {
            var (slot, item) = (GetTrans($"attachment_{i + 1}"), shown.ElementAtOrDefault(i));
            SetActive(slot, item != null);
            if (item == null)
            {
                continue;
            }
            var row = WindowRoot.GetResItemContainServerItem(item.id);
            SetSprite(GetTrans(slot, "ico"), (item == mail.m_diamond || item == mail.m_coin ? row?.icon1 : row?.icon) ?? "ico_unknown");
            SetLabel(GetTrans(slot, "number"), GetShowNumber(item.num, Shortened));
            SetItemQulity(GetTrans(slot, "qua"), row);
            SetGray(GetTrans(slot, "ico"), m_hasReadEmail, false);
            windowRoot?.InitWinClickShowItem(slot, row);
            WindowRoot.CheckGemIsCanShow(slot, row, true, GetTrans(slot, "ico"), 0, 2);
        }
    }

    private void HandleReadEmail()
    {
        if (!m_isHaveDropItem && !m_hasReadEmail)
        {
            m_EmailWinRoot?.SendDrawEmailReq(emailIDList, false);
        }
    }
}
