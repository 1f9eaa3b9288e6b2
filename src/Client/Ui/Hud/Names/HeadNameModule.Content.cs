/*
 * Writes an actor's data and table rows into the nodes of its head label. SetName leads the way:
 * it picks a title, lets WriteName set the text and return half its printed width, and hands that
 * half to the helpers that place rank, flag and badge beside the name. Heights of icons above the
 * name come from IconHeight, which needs the text to be written already. WriteName, SetRank and
 * SetLimitBreak take no actor, so FieldRiderHeadName can use them for passengers. AddTaskStateIcon
 * and SetSpecialIcon switch further marks on their own, outside SetName.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Client;

/// <summary>What the labels say: name and guild, title, rank, badges and marks. Health is HeadNameModule.Health.cs.</summary>
public partial class HeadNameModule
{
    /// <summary>
    /// OneLine is the name height that lifts nothing: a label 52 high raises the icons by 52 - 26 =
    /// 26, one of 26 or less by 0.
    /// </summary>
    private const int PictureTitle = 1, OneLine = 26;
    private const string PlainTitle = "247,232,196";

    /// <summary>
    /// Shared by all calls of NameLine, which therefore clears it before writing.
    /// </summary>
    private readonly StringBuilder _line = new();

    /// <summary>The level from which on players may duel.</summary>
    private int OpenLevelQieCuo;

    /// <summary>How high icons hang over a name: without a title, over a written one, and over a picture.</summary>
    private float LowHeightIcon, MidHeightIcon, HighHeightIcon;

    /// <summary>Names come with the colour tags of texts in the scene; these are labels.</summary>
    [GeneratedRegex("<c=([0-9a-fA-F]{6})>")]
    private static partial Regex SceneColor();

    /// <summary>
    /// Until this has run, the heights and the duel level are 0, so icons would hang at the foot of
    /// the name and the level would keep no player from the duel mark.
    /// </summary>
    private void ReadSettings()
    {
        const int Duels = 1005, Low = 907320, Middle = 907321, High = 907322;
        OpenLevelQieCuo = OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(Duels);
        (LowHeightIcon, MidHeightIcon, HighHeightIcon) = (ConstantsData.GetValue(Low), ConstantsData.GetValue(Middle), ConstantsData.GetValue(High));
    }

    /// <summary>
    /// Rewrites all that the label says, except the health bar. It can be called again at any time,
    /// because each part is switched on or off anew from the actor's present data.
    /// </summary>
    private void SetName(FieldActorHeadName record)
    {
        if (record.m_label is not { } label)
        {
            return;
        }
        label.SetActive(record.m_defalutShowName);
        if (!record.m_defalutShowName)
        {
            // Title, flag and badge have switches of their own, so hiding a name has to turn them
            // off one by one.
            record.m_titleSTM?.SetActive(false);
            record.m_flagSTM?.SetActive(false);
            record.m_limitBreak?.SetActive(false);
            return;
        }
        if (record.sceneActor is not { } actor)
        {
            return;
        }
        // The actor's own title wins. The record's m_title is only the fallback, wrapped in a row
        // made on the spot so that it takes the same path as a title from the table.
        var title = TitleOf(actor) ?? (string.IsNullOrEmpty(record.m_title) ? null : new ResChengHao { name = record.m_title });
        // This has to come before the height and the side marks, since IconHeight reads the height
        // of the written label and the others need the half width.
        var half = WriteName(record, NameLine(record, actor), title);
        var height = IconHeight(record, title);
        SetEscortIcon(label.Find("taskIcon"), actor.attributeComponent.car_quality, height);
        if (label.Find("teamFlag") is { } flag)
        {
            flag.SetActive(TeamSys.Instance.IsTeamMember(actor.m_SerialID));
            flag.LocalPosition = new(-30, height, 0);
        }
        record.Mark?.LocalPosition = new(0, title == null ? 30 : 50, 0);
        var rankWidth = SetRank(record.m_titleSTM, TableLoader.Instance.Find<ResChengHao>(actor.attributeComponent.touxianId), half);
        SetPvpFlag(record.m_flagSTM, actor, half);
        // Anything but a player passes level 0, which hides the badge. The rank's width is added
        // so that the badge stands before the rank, not on it.
        SetLimitBreak(record.m_limitBreak, actor is PlayerActor ? actor.attributeComponent.limitBreakLv : 0, (int)rankWidth + (int)half);
    }

    /// <returns>Half the width of the name.</returns>
    internal static float WriteName(FieldActorHeadName record, string line, ResChengHao? title)
    {
        var name = record.m_label!.Find("name")?.Get<Label>();
        // The text goes in first, because the height and the printed width read below belong to
        // it.
        name?.Text = ToLabelColors(line);
        SetTitle(record, title, name?.Height ?? 0);
        var half = (name?.PrintedSize.X ?? 0) / 2;
        if (record.m_label.Find("back")?.Get<Widget>() is { } back)
        {
            back.Node.SetActive(half > 0);
            // Eight units are added on either side, and the half is cut to a whole number before
            // doubling: a half of 40.5 becomes 48 and the back 96 wide.
            back.Size = new((int)(half + 8) * 2, name?.Height ?? 0);
            back.Node.LocalPosition = new(0, back.Height / 2f, 0);
        }
        return half;
    }

    /// <summary>
    /// On the Jingzhou map the battle hands out the titles, and only to players; on other maps the
    /// actor's titleId decides.
    /// </summary>
    private static ResChengHao? TitleOf(SceneActor actor) =>
        MapMgr.Instance.CurrentMapType == tarvo.enPworldMapType.enPworldMapType_Jingzhou
            ? actor is PlayerActor ? JingZhouBattleSys.Instance.GetChengHaoByActor(actor) : null
            : CPlayerTitleSys.GetResChengHaoByID(actor.attributeComponent.titleId);

    /// <summary>The guild's line lifts all that hangs over a name.</summary>
    private float IconHeight(FieldActorHeadName record, ResChengHao? title) =>
        (title == null ? LowHeightIcon : title.notShow == PictureTitle ? HighHeightIcon : MidHeightIcon)
        + Math.Max((record.m_label?.Find("name")?.Get<Label>()?.Height ?? 0) - OneLine, 0);

    /// <summary>
    /// Joins name, guild and side. The guild starts a second line, and the side is put at the very
    /// end, so it follows the guild where there is one.
    /// </summary>
    private string NameLine(FieldActorHeadName record, SceneActor actor)
    {
        _line.Clear().Append(record.m_nameStr);
        if (!string.IsNullOrEmpty(record.strGuildName))
        {
            _line.Append('\n').Append(record.strGuildName);
        }
        if (actor is PlayerActor && MapMgr.Instance.isSingleJingZhouBattle())
        {
            // Only team 1 is red; every other number, also one for a player without a team, reads
            // as blue.
            var side = SingleJingZhouBattleSys.Instance.GetTeamIDByRid(actor.m_SerialID) == 1 ? EnumText.ET_RedSide : EnumText.ET_BlueSide;
            _line.Append('[').Append(TextData.GetText(side)).Append(']');
        }
        return _line.ToString();
    }

    /// <summary>
    /// Quality 0 means no escort and skips the table; a quality without a row hides the icon too.
    /// </summary>
    private static void SetEscortIcon(Node? icon, int quality, float height)
    {
        const int EscortCar = 7;
        var row = quality == 0 ? null : TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = EscortCar, quality = quality });
        icon?.SetActive(row != null);
        if (row != null)
        {
            TarvoUITools.LoadUISprite(icon, row.icon, false);
            icon?.LocalPosition = new(30, height, 0);
        }
    }

    /// <summary>
    /// Shows a title either as a picture or as text, never both, at the given height above the
    /// label's origin. That height is the name's own, so the title clears the guild's line as well.
    /// </summary>
    private static void SetTitle(FieldActorHeadName record, ResChengHao? title, float height)
    {
        const int NamesPartner = 1, LetterWidth = 10, Gap = 15;
        var (icon, text) = (record.m_label!.Find("chenhaoIcon"), record.m_label.Find("chenhaoLabel"));
        var isPicture = title?.notShow == PictureTitle;
        icon?.SetActive(isPicture);
        text?.SetActive(title != null && !isPicture);
        var group = isPicture ? icon : text;
        // This comes before the early return, so the record is handed null for the group when the
        // title has gone.
        record.TakeTitle(title == null ? null : group, (isPicture ? icon : text?.Find("chenhaoName"))?.Get<Widget>());
        if (title == null || group == null)
        {
            return;
        }
        group.LocalPosition = new(0, height, 0);
        if (isPicture)
        {
            TarvoUITools.LoadUISprite(icon, title.nameIcon, true);
            return;
        }
        // For a partner's title the name serves as a text with a place for the partner's name;
        // otherwise it is shown as it stands.
        var words = title.specialType == NamesPartner ? TextData.GetText(title.name, [record.strPartnerName]) : title.name;
        var line = text!.Find("chenhaoName");
        TarvoUITools.SetLabel(line, words);
        line?.Get<Widget>()?.Color = TarvoUITools.GetColorByStr(title.namecolor1.Length > 0 ? title.namecolor1 : PlainTitle);
        foreach (var (end, suffix, side) in (ReadOnlySpan<(string, string, int)>)[("left", "_l", -1), ("right", "_r", 1)])
        {
            if (text.Find(end) is not { } ornament)
            {
                continue;
            }
            ornament.SetActive(title.background.Length > 0);
            if (ornament.OwnActive)
            {
                TarvoUITools.LoadUISprite(ornament, title.background + suffix, false);
                ornament.Get<Widget>()?.Color = TarvoUITools.GetColorByStr(title.backgroundcolor.Length > 0 ? title.backgroundcolor : title.namecolor1);
                // The distance is reckoned from the number of characters, not measured: four
                // letters give 4 * 10 + 15 = 55, so the ornaments stand at -55 and 55.
                ornament.LocalPosition = ornament.LocalPosition with { X = side * ((LetterWidth * words.Length) + Gap) };
            }
        }
    }

    /// <returns>How wide the rank is, which stands before the name.</returns>
    internal static float SetRank(Node? node, ResChengHao? rank, float halfName)
    {
        node?.SetActive(rank != null);
        if (node == null || rank == null)
        {
            return 0;
        }
        var line = node.Find("name");
        TarvoUITools.SetLabel(line, TarvoUITools.GetColorBBCodeByStr(rank.namecolor1, true) + rank.name);
        // The node goes to the left edge of the name; the width returned below lets the caller put
        // the badge beyond it, and is 0 when there is no rank.
        node.LocalPosition = new(-halfName, 0, 0);
        TarvoUITools.SetTouXianTextBg(node.Find("bg"), rank);
        return line?.Get<Label>()?.PrintedSize.X ?? 0;
    }

    /// <summary>Who may be attacked by everybody, and who has killed too many.</summary>
    private static void SetPvpFlag(Node? flag, SceneActor actor, float halfName)
    {
        if (flag == null)
        {
            return;
        }
        // Stays false for all but players, so the flag is hidden at the end unless one of the two
        // reasons below sets it.
        var isShown = false;
        if (actor is PlayerActor && actor.attributeComponent.creatureData is PlayerData player)
        {
            if (!MapMgr.Instance.isJingZhouBattle())
            {
                // The hero's state is asked of PVPSys, that of others is read from their data. In
                // a Jingzhou battle this step is left out and the child "free" keeps its state.
                isShown = (actor.m_IsHero ? PVPSys.Instance.HeroPVPState : player.m_PVPState) == PvpModel.Free;
                flag.Find("free")?.SetActive(isShown);
            }
            var evil = PVPSys.Instance.GetEvilNameColor(player.m_PvpEvilID);
            var mark = flag.Find("eren");
            mark?.SetActive(evil is 1 or 2);
            // Evil 1 or 2 shows the flag even if the player is not in the free state, and the
            // number completes the sprite's name.
            if (evil is 1 or 2)
            {
                TarvoUITools.LoadUISprite(mark, "ico_errenzhi" + evil, false);
                isShown = true;
            }
        }
        flag.SetActive(isShown);
        flag.LocalPosition = new(halfName, 0, 0);
    }

    /// <summary>
    /// Takes the distance to the left as a positive number and negates it. A level of 0 hides the
    /// badge and leaves sprite and place untouched.
    /// </summary>
    internal static void SetLimitBreak(Node? badge, int level, int left)
    {
        badge?.SetActive(level > 0);
        if (badge != null && level > 0)
        {
            TarvoUITools.LoadUISprite(badge, TableLoader.Instance.Find<ResBreakState>(level)?.stateSmallIcon, false);
            badge.LocalPosition = new(-left, 2, 0);
        }
    }

    /// <summary>Whether a townsman has something to do for the player.</summary>
    internal static void AddTaskStateIcon(SceneActor actor, Node? icon)
    {
        const int CanAccept = 0, Running = 1, Done = 2;
        if (icon == null)
        {
            return;
        }
        // The order matters: -1 stands for actors that are no described townsman, then a Fengyao
        // boss counts as ready to accept, and only the rest are looked up in TaskSys. States
        // outside 0 to 2 hide the icon.
        var state = actor is not NPCActor || actor.attributeComponent.sceneTableData is not { m_sceneNPC: not null } described ? -1
            : OnlineMonsterSys.Instance.CheckIsFengYaoBoss(actor) ? CanAccept
            : TaskSys.Instance.NPCTaskState(described.Id);
        icon.SetActive(state is CanAccept or Running or Done);
        if (icon.OwnActive)
        {
            TarvoUITools.LoadUISprite(icon, state switch
            {
                CanAccept => "ico_common_point1",
                Running => "icon_common_question2",
                _ => "icon_common_question",
            }, true);
            icon.LocalScale = new(0.5f);
            icon.Find("fx")?.SetActive(state != Running);
        }
    }

    /// <summary>One mark at most: for a duel, for the conqueror of a boss, or for his box.</summary>
    private void SetSpecialIcon(SceneActor actor, FieldActorHeadName record)
    {
        const int Treasure = 8011, LargeTreasure = 8012;
        var facts = actor.attributeComponent;
        // The first match wins. A duel mark comes before those of the boss map, and off that map
        // the empty name matches none of the three, so all go dark.
        var shown = actor is PlayerActor && facts.InQiecuoArea && facts.level >= OpenLevelQieCuo ? "icon_qiecuo"
            : !MapMgr.Instance.isAcrossBoss() ? ""
            : actor is PlayerActor ? WrapSys.ShenjiangSys_IsConqueror(actor.m_SerialID) ? "fx_jiantou_player" : ""
            : facts.sceneTableData?.m_sceneColliection?.ID.type is Treasure or LargeTreasure ? "fx_jiantou_box" : "";
        // All three are visited, also after a match, so that the mark shown before is switched
        // off.
        foreach (var name in (ReadOnlySpan<string>)["icon_qiecuo", "fx_jiantou_player", "fx_jiantou_box"])
        {
            if (record.m_nameTrans?.FindDeep(name) is not { } mark)
            {
                continue;
            }
            mark.SetActive(name == shown);
            if (name == shown)
            {
                mark.LocalPosition = new(0, IconHeight(record, CPlayerTitleSys.GetResChengHaoByID(facts.titleId)), 0);
                TarvoUITools.PlayForceAnimation(mark, null);
            }
        }
    }
}
