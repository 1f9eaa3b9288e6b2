using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Client;

/// <summary>Generals, items and places that travel inside a line, and become links in it.</summary>
public sealed partial class CChatSys
{
    public const int MarriagePaper = 40;

    internal const int NoWayText = 1600599;

    private const char shareMsgSeparator = '#';
    private const string shareMsgPrefix = "<", shareMsgSuffix = "/>";

    /// <summary>The first value is what the link shows.</summary>
    public static string GenSendMsg(ChatMoreType shareType, params string[] param) =>
        string.Join(shareMsgSeparator, [shareMsgPrefix + (int)shareType, .. param, shareMsgSuffix]);

    public static bool isShareMsg(string? msg) =>
        msg != null && msg.Contains(shareMsgPrefix, StringComparison.Ordinal) && msg.Contains(shareMsgSuffix, StringComparison.Ordinal);

    public static ChatMoreType GetMsgShareType(string msg) => isShareMsg(msg) ? (ChatMoreType)NumberOf(FieldsOf(msg)[0]) : ChatMoreType.None;

    public static string GetShareShowMsg(string msg) => isShareMsg(msg) && FieldsOf(msg) is [_, var shown, ..] ? shown : msg;

    /// <summary>Makes a link of a text; with <paramref name="isWrapLink"/>, only of what is underlined in it, if anything is.</summary>
    public static string GetFunctionWrapString(string key, string showmsg, bool isWrapLink)
    {
        var (start, end) = (showmsg.IndexOf("[u]", StringComparison.Ordinal), showmsg.IndexOf("[/u]", StringComparison.Ordinal));
        (start, end) = isWrapLink && start >= 0 && start < end ? (start, end + "[/u]".Length) : (0, showmsg.Length);
        return $"{showmsg[..start]}[url={key}]{showmsg[start..end]}[/url]{showmsg[end..]}";
    }

    public static Dictionary<string, Action>? GenMsgActionDic(string key, Action? ac) => string.IsNullOrEmpty(key) || ac == null ? null : new() { [key] = ac };

    public static Dictionary<string, Action> GenMsgActionDic(string msg, out string wrapMsg)
    {
        Dictionary<string, Action> actions = [];
        StringBuilder kept = new();
        for (var i = 0; msg.IndexOf(shareMsgPrefix, StringComparison.Ordinal) is >= 0 and var start
            && msg.IndexOf(shareMsgSuffix, StringComparison.Ordinal) is var end && start < end; i++)
        {
            var share = msg[start..(end + shareMsgSuffix.Length)];
            kept.Append(msg[..start]).Append(GetFunctionWrapString($"{i}", GetShareShowMsg(share), false));
            msg = msg[(start + share.Length)..];
            if (GetShareMsgCallBack(share) is { } action)
            {
                actions[$"{i}"] = action;
            }
        }
        wrapMsg = kept + msg;
        return actions;
    }

    public static Action? GetShareMsgCallBack(string msg)
    {
        var kind = GetMsgShareType(msg);
        if (kind == ChatMoreType.SystemInfo && FieldsOf(msg) is [_, _, "551" or "552", ..])
        {
            BaseUI.OpenWindow(TarvoWindowEnum.jingzhou_participate_ui_window);
        }
        return kind switch
        {
            ChatMoreType.Card => GetCardShareCallBack(msg),
            ChatMoreType.Postion => GetPostionShareCallBack(msg),
            ChatMoreType.Prop => GetPropShareCallBack(msg),
            _ => null,
        };
    }

    public static Action? GetCardShareCallBack(string msg)
    {
        if (FieldsOf(msg).Select(NumberOf).ToArray() is not [_, _, var id, var star, var advance, var wakeSort, var wakeInput, var level, ..]
            || TableLoader.Instance.Find<CardState>(id) == null)
        {
            return null;
        }
        return () =>
        {
            UITempDataPool.InsetData(EnumUITempData.ETD_CardTip_CCard,
                new CCardSys.CCard(id, star, true, wakeSort, wakeInput, level, 0, advance, null, null, 0, 0));
            BaseUI.OpenWindow(TarvoWindowEnum.card_tips_ui_window);
        };
    }

    public static Action? GetPostionShareCallBack(string msg)
    {
        static float Metres(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : 0;
        if (FieldsOf(msg) is not [_, var shown, var map, var x, var y, var z, _, _, .. var hosts])
        {
            return null;
        }
        return () =>
        {
            if (HasWay())
            {
                HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_GoThereNow), Go);
            }
        };

        bool HasWay()
        {
            if (MapMgr.FindMap(NumberOf(map)) is { levelLimit: var needed } && CAccMgr.Instance.Level < needed)
            {
                BaseUI.ShowLevelTips((int)EnumText.ET_PlaceLevelTooLow, needed);
                return false;
            }
            var hasWay = MapMgr.Instance.HasWayTo(NumberOf(map));
            if (!hasWay)
            {
                BaseUI.ShowTips(NoWayText);
            }
            return hasWay;
        }

        void Go()
        {
            if (HasWay())
            {
                BaseUI.AddNavTarget(WithoutUnderline(shown));
                GoToShared(NumberOf(map), new(Metres(x), Metres(y), Metres(z)), hosts);
            }
        }
    }

    public static Action? GetPropShareCallBack(string msg)
    {
        const int GeneralsGear = 83, Costume = 91;
        var fields = FieldsOf(msg);
        if (fields is not [_, _, var subject, var kind, _, ..])
        {
            return null;
        }
        if (!long.TryParse(subject, out var id) || id < 1)
        {
            return ShowEquipment(msg, fields);
        }
        var item = TableLoader.Instance.Find<ResItem>(NumberOf(subject));
        return NumberOf(kind) switch
        {
            MarriagePaper => () => MarriageSys.Instance.GetMarriageFromSvr(id, ShowMarriage),
            _ when item == null => null,
            GeneralsGear => () => WrapSys.CardEquip_OpenTips(new(item.ID, 0), 0, PacksackTipWindow.ViewWithWays),
            Costume => () => BaseUI.OpenWindow(TarvoWindowEnum.shizhuang_tip_ui_window, -1, new WeaponBagItem { m_item = item }),
            _ => () => ShowItem(item),
        };
    }

    /// <summary>A line as it is read: shares by their names, and no links.</summary>
    public static string LegalizeStr(string sendMsg, bool needRemoveColorCode) =>
        LinkTags().Replace(Bracketed().Replace(needRemoveColorCode ? ReplaceColorStrBySpace(sendMsg, 0) : sendMsg, match => GetShareShowMsg(match.Value)), "");

    /// <summary>Runs the link under the pointer. False when there is none.</summary>
    public static bool CallChatItemAction(Node? gb, ChatMessageItem? chatItem)
    {
        var refusal = MapMgr.Instance.isJingZhouBattle() ? EnumText.ET_NotInThisBattle
            : MapMgr.Instance.isAcrossBoss() ? (EnumText)3390051
            : PVEEscortSys.Instance.IsPVEEScortting ? EnumText.ET_InEscort
            : EnumText.ET_NONE;
        if (refusal != EnumText.ET_NONE)
        {
            BaseUI.ShowTips(refusal);
            return true;
        }
        if (MarriageSys.Instance.CheckInParade(false) || chatItem == null || gb?.Get<Label>() is not { } label)
        {
            return true;
        }
        var point = EventCamera.CurrentTouch is { } touch ? gb.ToWorldExact(touch.PlaceOn(gb)) : gb.Origin;
        if (label.LinkAt(point) is not { } key)
        {
            return false;
        }
        chatItem.m_systemActionDic?.GetValueOrDefault(key)?.Invoke();
        return true;
    }

    /// <summary>
    /// The link's address is left alone: it may be older than the server, which knows the present one. Of a guild's grounds it names the hosts;
    /// without them they are the player's own. He walks on from the gate there too: a link may name any point, also one within a wall.
    /// </summary>
    private static void GoToShared(int map, Vector3 point, string[] hosts)
    {
        const float StopDistance = 0.5f;
        var maps = MapMgr.Instance;
        var guild = hosts is [var id, _] ? NumberOf(id) : GuildSys.Instance.GetSelfGuildID();
        if (maps.GetOnlineMapTypeByID(map) == enPworldMapType.enPworldMapType_GuildLord && !(maps.IsInGuildLord() && GuildLordMap.Instance.NowGuildID == guild))
        {
            GuildSys.Instance.GoToGuildLord(null, Walk, guild, maps.GetMapStringName(map), false);
            return;
        }
        Walk();

        void Walk() => maps.GoToMapBySafeTran(map, point, null, StopDistance, SceneNavType.Manual, true);
    }

    private static string[] FieldsOf(string share) => share.Replace(shareMsgPrefix, "").Replace(shareMsgSuffix, "").Split(shareMsgSeparator);

    private static string WithoutUnderline(string text) => text.Replace("[u]", "").Replace("[/u]", "");

    private static void ShowMarriage(MarriageInfo? marriage)
    {
        const int NoCoupleText = 2650063;
        if (marriage == null)
        {
            BaseUI.ShowTips(NoCoupleText);
            return;
        }
        UITempDataPool.InsetData(EnumUITempData.ETD_Marriage_Paper, marriage);
        BaseUI.OpenWindow(TarvoWindowEnum.marriage_book_ui_window);
    }

    private static void ShowItem(ResItem item)
    {
        PacksackTipWindow.SetTipsInfo(item, TipsEnum.TE_Item);
        BaseUI.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, PacksackTipWindow.ViewWithWays);
    }

    private static Action? ShowEquipment(string share, string[] fields)
    {
        if (fields is not [_, _, var id, var strength, var stars, var score, var polished, var basic, var strengthened, var total, var polish, var soul, ..]
            || TableLoader.Instance.Find<ResItem>(-NumberOf(id)) == null || EquipSys.GetEquipConfig(-NumberOf(id)) == null)
        {
            Log.Info($"msg: {share}error : no such equipment");
            return null;
        }
        return () =>
        {
            EquipData piece = new(-NumberOf(id), 0, NumberOf(strength), NumberOf(stars))
            {
                m_tableScore = NumberOf(score),
                m_bIfPolished = polished == bool.TrueString,
                m_baseAttr = AttributesOf(basic),
                m_strengthAttr = AttributesOf(strengthened),
                m_totalAttr = AttributesOf(total),
                m_PolishAttr = AttributesOf(polish),
                m_soul_eater = NumberOf(soul),
            };
            PacksackTipWindow.SetTipsInfo(WeaponBagItem.Take(piece), true);
            BaseUI.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, PacksackTipWindow.ViewWithWays);
        };
    }

    private static EquipAttribute AttributesOf(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<EquipAttribute>(json) ?? new();
        }
        catch (JsonException)
        {
            return new();
        }
    }

    [GeneratedRegex("<[^<|>]+>")]
    private static partial Regex Bracketed();

    [GeneratedRegex(@"\[url=([0-9a-zA-Z]+)\]|\[/url\]|\[/?u\]")]
    private static partial Regex LinkTags();
}
