/*
 * Fills a passenger's label from ScenePlayerData instead of from an actor. Init must run before
 * SetName, because it takes the nodes that SetName writes to. SetName sends the text through the
 * shared helpers of HeadNameModule and uses the half width they return to place rank, flag and
 * badge beside the name.
 */
namespace Client;

/// <summary>The label of a passenger. He has no actor, so it shows what the server said of him.</summary>
public sealed class FieldRiderHeadName : FieldActorHeadName
{
    public long rid { get; private set; }

    public bool Active
    {
        set => m_nameTrans?.SetActive(value);
    }

    public void Init(InstanceObject inst)
    {
        m_instanceObj = inst;
        TakeNodes(inst.m_GameObject!);
    }

    public void SetName(ScenePlayerData data)
    {
        const int Peaceful = 306;
        // The player's own name gets no colour tag; for others the evil colour 2 or 1 picks a tag,
        // and any other value takes the peaceful one from the texts.
        var colour = data.m_ID == CAccMgr.Instance.RID ? ""
            : PVPSys.Instance.GetEvilNameColor(data.m_PVPEvilID) switch { 2 => "<c=ff2e12>", 1 => "<c=ff6528>", _ => TextData.GetText(Peaceful) };
        (rid, m_nameStrNoColor, m_nameStr) = (data.m_ID, data.m_name, colour + TextMarkup.Defuse(data.m_name));
        m_label!.SetActive(true);
        HeadNameModule.HideMarks(this);
        var guildColour = TextData.GetText(data.m_GuildName == GuildSys.Instance.GetGuildName() ? NameColorIndex.selfGuild : NameColorIndex.otherGuild);
        var half = HeadNameModule.WriteName(
            this, string.IsNullOrEmpty(data.m_GuildName) ? m_nameStr : $"{m_nameStr}\n{guildColour}<{TextMarkup.Defuse(data.m_GuildName)}>",
            CPlayerTitleSys.GetResChengHaoByID(data.m_titleID));
        // The badge stands left of the rank: with half a name of 40 and a rank 30 wide it goes to
        // x = -70.
        SetLimitBreakLabel(data, (int)(HeadNameModule.SetRank(m_titleSTM, TableLoader.Instance.Find<ResChengHao>(data.m_touxianID), half) + half));
        m_flagSTM!.SetActive(data.m_PVPEvilState == 1);
        m_flagSTM.Find("free")?.SetActive(true);
        m_flagSTM.LocalPosition = new(half, 0, 0);
        m_hpRootTrans!.SetActive(true);
        m_hpSTM!.Node.SetActive(TeamSys.Instance.CheckIsTeamMate(rid));
        TarvoUITools.LoadUISprite(m_hpSTM.Node.Find("front"), "friend_biood", false);
        TarvoUITools.LoadUISprite(m_hpSTM.Node.Find("bg"), "batman_biood_bg", false);
        m_hpSTM.Value = 1;
    }

    private void SetLimitBreakLabel(ScenePlayerData data, int left) => HeadNameModule.SetLimitBreak(m_limitBreak, data.m_limitBreakLevel, left);
}
