using System.Text;
using System.Text.RegularExpressions;
using tarvo_resource;

namespace Client;

/// <summary>What the labels say.</summary>
public partial class HeadNameModule
{
    private const int PictureTitle = 1;

    private readonly StringBuilder _line = new();

    /// <summary>Names come with the colour tags of texts in the scene; these are labels.</summary>
    [GeneratedRegex("<c=([0-9a-fA-F]{6})>")]
    private static partial Regex SceneColor();

    /// <summary>The rule for what a monster shows: the rank is 1 for chiefs, 2 for captains and 3 for the rest.</summary>
    public static ResMonsterTop? GetMonsterTopConfig(int mapType, int quality) =>
        TableLoader.Instance.Find<ResMonsterTop>(new ResMonsterTopID { scene = mapType, monsterType = quality <= 2 ? 3 : quality <= 4 ? 2 : 1 });

    /// <summary>Name and guild, and the title above.</summary>
    private void SetName(FieldActorHeadName record)
    {
        if (record.m_label is not { } label || record.sceneActor is not { } actor)
        {
            return;
        }
        label.SetActive(record.m_defalutShowName);
        if (!record.m_defalutShowName)
        {
            record.m_titleSTM?.SetActive(false);
            return;
        }
        _line.Clear().Append(record.m_nameStr);
        if (record.strGuildName.Length > 0)
        {
            _line.Append('\n').Append(record.strGuildName);
        }
        var name = label.Find("name")?.Get<Label>();
        if (name != null)
        {
            name.Text = SceneColor().Replace(_line.ToString(), "[$1]");
        }
        var title = TableLoader.Instance.Find<ResChengHao>(actor.attributeComponent.titleId)
            ?? (string.IsNullOrEmpty(record.m_title) ? null : new ResChengHao { name = record.m_title, namecolor1 = "232,201,135" });
        SetTitle(label, title, record.strPartnerName, name?.Height ?? 0);
        SetRank(record.m_titleSTM, TableLoader.Instance.Find<ResChengHao>(actor.attributeComponent.touxianId));
    }

    private static void SetTitle(Node label, ResChengHao? title, string partner, float height)
    {
        const int NamesPartner = 1, LetterWidth = 10, Gap = 15;
        var (icon, text) = (label.Find("chenhaoIcon"), label.Find("chenhaoLabel"));
        var isPicture = title?.notShow == PictureTitle;
        icon?.SetActive(isPicture);
        text?.SetActive(title != null && !isPicture);
        if (title == null || text == null)
        {
            return;
        }
        if (isPicture)
        {
            TarvoUITools.LoadUISprite(icon, title.nameIcon, true);
            return;
        }
        text.LocalPosition = new(0, height, 0);
        var words = title.specialType == NamesPartner ? TextData.GetText(title.name, [partner]) : title.name;
        TarvoUITools.SetLabel(text.Find("chenhaoName"), TarvoUITools.GetColorBBCodeByStr(title.namecolor1, true) + words);
        foreach (var (end, suffix, side) in (ReadOnlySpan<(string, string, int)>)[("left", "_l", -1), ("right", "_r", 1)])
        {
            if (text.Find(end) is not { } ornament)
            {
                continue;
            }
            ornament.SetActive(!string.IsNullOrEmpty(title.background));
            if (ornament.OwnActive)
            {
                TarvoUITools.LoadUISprite(ornament, title.background + suffix, false);
                ornament.Get<Widget>()!.Color = TarvoUITools.GetColorByStr(string.IsNullOrEmpty(title.backgroundcolor) ? title.namecolor1 : title.backgroundcolor);
                ornament.LocalPosition = ornament.LocalPosition with { X = side * ((LetterWidth * words.Length) + Gap) };
            }
        }
    }

    private static void SetRank(Node? node, ResChengHao? rank)
    {
        node?.SetActive(rank != null);
        if (rank != null)
        {
            TarvoUITools.SetLabel(node!.Find("name"), TarvoUITools.GetColorBBCodeByStr(rank.namecolor1, true) + rank.name);
        }
    }

    /// <summary>Whether a townsman has something to do for the player.</summary>
    private static void AddTaskStateIcon(SceneActor actor, Node label)
    {
        const int CanAccept = 0, Running = 1, Done = 2;
        if (label.FindDeep("icon") is not { } icon)
        {
            return;
        }
        var state = actor is NPCActor && actor.attributeComponent.sceneTableData is { m_sceneNPC: not null } described ? TaskSys.Instance.NPCTaskState(described.Id) : -1;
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

    private static void SetHP(FieldActorHeadName record)
    {
        if (record.sceneActor is not { } actor || record.m_hpSTM is not { } bar)
        {
            return;
        }
        bar.Node.SetActive(record.ShowHP && actor.CanShowHpbar());
        if (!bar.Node.OwnActive)
        {
            return;
        }
        SetBar(actor, bar.Node.Find("bg"), bar.Node.Find("front"));
        bar.Value = actor.StateType == ActorStateType.Dead ? 0 : Math.Clamp(actor.attributeComponent.HPRatio, 0, 1);
    }

    /// <summary>Friend or foe, common or feared.</summary>
    private static void SetBar(SceneActor actor, Node? back, Node? front)
    {
        var quality = actor is NPCActor && actor.attributeComponent.creatureData is MonsterData monster ? monster.m_quality : 0;
        var isFriend = actor is NPCActor ? actor.attributeComponent.camp == CampType.GreenCamp
            : actor.m_IsHero || TeamSys.Instance.CheckIsTeamMate(actor.m_SerialID);
        var isBoss = quality >= Constants.BOSS_MIN_QUALITY;
        Dress(back, isBoss ? "bg_bosshp" : quality is >= 2 and <= 4 ? "jymonster" : "batman_biood_bg",
            isBoss ? new(144, 30) : quality is >= 2 and <= 4 ? new(79, 15) : new(66, 8), 0);
        Dress(front, isFriend ? "friend_biood" : quality >= 3 ? "jymonster2" : "batman_biood",
            isBoss && !isFriend ? new(104, 8) : quality is 3 or 4 ? new(62, 4) : new(61, 4), isBoss && !isFriend ? 9 : quality is 3 or 4 ? 6 : 0);

        static void Dress(Node? node, string sprite, Vector2 size, float x)
        {
            TarvoUITools.LoadUISprite(node, sprite, false);
            if (node?.Get<Widget>() is { } widget)
            {
                widget.Size = size;
                node.LocalPosition = new(x, 0, 0);
            }
        }
    }

    /// <summary>An actor was hurt or healed, or died: then its bar goes.</summary>
    private void AddOrUpdateCreatureHp(SceneActor? actor, bool alive)
    {
        if (actor == null)
        {
            return;
        }
        if (alive && !m_rtActorNameLabels.ContainsKey(actor.m_SerialID))
        {
            AddOrUpdateNameLabel(actor);
        }
        if (!m_rtActorNameLabels.TryGetValue(actor.m_SerialID, out var record))
        {
            return;
        }
        if (alive)
        {
            record.ShowHP = record.m_defaultShowHP = record.m_canShowHPAfterAttacked;
            record.m_defalutShowName = record.m_canShowNameAfterAttacked;
        }
        else
        {
            record.ShowHP = false;
        }
        record.m_hpRootTrans?.SetActive(record.ShowHP);
        SetName(record);
        SetHP(record);
    }
}
