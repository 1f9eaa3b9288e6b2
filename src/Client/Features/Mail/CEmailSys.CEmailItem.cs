namespace Client;

public sealed partial class CEmailSys
{
    public sealed class CEmailItem
    {
        /// <summary>Its second argument is the product that was bought.</summary>
        public const int ThaiReceipt = 601;

        public readonly int m_mailId, m_textId, m_type;
        public readonly long m_time;
        public readonly List<mailitems> m_dropItemList;
        public readonly List<string> m_selectParaList;
        public readonly mailitems? m_coin, m_diamond;
        public long m_readTime;
        public int m_isReaded;

        public CEmailItem(MailInfo info)
        {
            m_mailId = info.mail_id;
            m_textId = info.textid;
            m_type = info.type;
            m_isReaded = info.isreaded;
            m_time = info.datesec;
            m_readTime = info.readtime;
            m_dropItemList = [.. info.rewarditems];
            m_selectParaList = [.. info.str_list];
            m_coin = m_dropItemList.FindLast(item => item.id == ItemIds.Gold);
            m_diamond = m_dropItemList.FindLast(item => item.id == ItemIds.BoundDiamonds);
            SpecialHandle();
        }

        /// <summary>The tournaments' letters bring a weapon or a general, and a rank, as numbers.</summary>
        private void SpecialHandle()
        {
            const int WeaponKing = 93, GeneralKing = 132, RankTexts = 1600578;
            if (m_textId is not (WeaponKing or GeneralKing) || NumberAt(0) is not { } id)
            {
                return;
            }
            var general = m_textId == GeneralKing ? CCardSys.Instance.GetCardStateById(id) : null;
            if ((m_textId == GeneralKing ? general?.name : PSkillSys.GetSkillWeaponSeries(id)?.WeaponName) is not { } name)
            {
                return;
            }
            m_selectParaList[0] = name;
            if (NumberAt(1) is { } rank)
            {
                m_selectParaList[1] = (rank == 1 && general != null
                    ? general.championTitle
                    : TextData.GetText(rank == 1 ? (int)EnumText.ET_NotAtThisHour + id : RankTexts - rank)) ?? "";
            }
        }

        private int? NumberAt(int place) =>
            float.TryParse(m_selectParaList.ElementAtOrDefault(place), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? (int)number : null;
    }
}
