namespace Client;

public partial class BaseUI
{
    private Vector3 m_guildPos, m_namePos, m_titlePos, m_touxianPos, m_taskItemPos;
    private bool m_hasRecordTitlePos;

    /// <summary>Fills a name plate: guild, name, title, rank and the cart that is escorted. Each row has a box that tells its height.</summary>
    /// <param name="needUpdatePos">Rows move down over those that are empty.</param>
    /// <param name="title">Shown when no title has the id.</param>
    public void SetNameTitle(
        Node trans, string? name, int vipLevel, string? guildName, int titleID, int touxianID, bool needUpdatePos, long rid = 0, int playerOrMonster = 0,
        string? nameNoColor = null, string? title = null, int car_Id = 0)
    {
        const int TitleSize = 153, Cart = 7, HalfLetter = 5;
        var (guildRow, nameRow, titleRow) = (GetTrans(trans, "guild"), GetTrans(trans, "name"), GetTrans(trans, "title"));
        var (rankRow, taskRow, cart) = (GetTrans(trans, "touxian"), GetTrans(trans, "information_top"), GetTrans(trans, "yabiao"));
        SetNameLabelOrginPos(guildRow, nameRow, titleRow, taskRow, rankRow);
        float gone = 0;
        bool Row(Node? row, bool shows, Vector3 origin)
        {
            SetActive(row, shows);
            if (!shows)
            {
                gone += row?.Get<BoxCollider>()?.Size.Y ?? 0;
            }
            else if (needUpdatePos)
            {
                row?.LocalPosition = origin with { Y = origin.Y - gone };
            }
            return shows;
        }
        static void MoveTo(Node? node, float x) => node?.LocalPosition = node.LocalPosition with { X = x };

        if (Row(guildRow, !string.IsNullOrEmpty(guildName), m_guildPos))
        {
            SetTextMesh(guildRow, guildName!, outLine: true);
        }
        var (nameMesh, plain) = (GetTrans(nameRow, "unameTextMesh"), nameNoColor ?? TarvoUITools.WithoutColors(name ?? ""));
        if (Row(nameRow, !string.IsNullOrEmpty(name), m_namePos) && nameMesh?.Get<TextMesh>() is { } mesh)
        {
            SetTextMesh(nameMesh, name!, outLine: true, txtNoColor: plain);
            TextMeasurer.Use(mesh);
            MoveTo(GetTrans(nameRow, "level"), -TextMeasurer.Measure(plain).X / 2);
            SetVipTrans(GetTrans(GetTrans(nameRow, "level"), "VIPRoot"), vipLevel);
        }
        var worn = CPlayerTitleSys.GetResChengHaoByID(titleID) ?? (string.IsNullOrEmpty(title) ? null : new ResChengHao { name = title });
        Row(titleRow, worn != null, m_titlePos);
        CPlayerTitleSys.SetTitleMeshText(titleRow, worn ?? new() { name = "default" }, TitleSize, false, true,
            (ActorManager.Instance?.GetActorByID(rid) as SceneActor)?.attributeComponent.GetPartnerName() ?? "");
        var rank = CPlayerTitleSys.GetResChengHaoByID(touxianID);
        if (Row(rankRow, rank != null, m_touxianPos with { Y = (nameRow?.LocalPosition.Y ?? 0) + gone }))
        {
            foreach (var (node, shows) in ((Node?, bool)[])[(GetTrans(rankRow, "unameTextMeshNoNoise"), rank!.ID == 1),
                (GetTrans(rankRow, "unameTextMesh"), rank.ID != 1)])
            {
                SetActive(node, shows);
                CPlayerTitleSys.SetTouxianMeshText(node, rank, shows);
                MoveTo(node, -HalfLetter * plain.Length);
            }
            MoveTo(nameMesh, HalfLetter * rank.name.Length);
        }
        var load = car_Id < 1 ? null : TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = Cart, quality = car_Id });
        SetActive(cart, load != null);
        SetSprite(cart, load?.icon);
        if (car_Id >= 1 && needUpdatePos)
        {
            taskRow?.LocalPosition = m_taskItemPos with { Y = m_taskItemPos.Y - gone };
        }
    }

    /// <summary>The rows of the first plate tell where those of all later ones begin.</summary>
    public void SetNameLabelOrginPos(Node? guildRoot, Node? nameRoot, Node? titleRoot, Node? taskItemRoot, Node? touxianRoot)
    {
        static Vector3 Of(Node? row) => row?.LocalPosition ?? default;

        if (!m_hasRecordTitlePos)
        {
            m_hasRecordTitlePos = true;
            m_guildPos = Of(guildRoot);
            m_namePos = Of(nameRoot);
            m_titlePos = Of(titleRoot);
            m_taskItemPos = Of(taskItemRoot);
            m_touxianPos = Of(touxianRoot);
        }
    }

    /// <summary>Sets a text that stands in the scene.</summary>
    /// <param name="trans">The node, or one above it.</param>
    /// <param name="txt">The text.</param>
    /// <param name="IgnoreActive">False leaves a hidden one alone.</param>
    /// <param name="outLine">With an outline behind it.</param>
    /// <param name="alpha">The outline fades like this.</param>
    /// <param name="txtNoColor">What the outline says, if the caller has it.</param>
    public static void SetTextMesh(Node? trans, string txt, bool IgnoreActive = true, bool outLine = false, TweenAlpha? alpha = null,
        string? txtNoColor = null)
    {
        if (!IgnoreActive && trans?.Active != true)
        {
            return;
        }
        TarvoUITools.SetTextMesh(trans, txt, outLine);
        foreach (var copy in outLine ? trans?.FindDeep("TextMeshOutline")?.GetAllBelow<TextMesh>(withInactive: true) ?? [] : [])
        {
            copy.Text = txtNoColor ?? copy.Text;
            if (alpha != null && copy.Node.Get<TweenAlpha>() == null)
            {
                copy.Node.Add<TweenAlpha>().CopySettings(alpha);
            }
        }
    }

    /// <summary>Fills "name_root" with the hero's name, level and badge.</summary>
    public void SetNameAndVipInfo()
    {
        var root = GetTrans("name_root");
        SetVipTrans(TryGetTrans(TryGetTrans(root, "vip"), "VIPRoot"), VipSys.Instance.GetVipLv());
        SetLabel(GetTrans(root, "name"), CAccMgr.Instance.Name);
        SetLabel(GetTrans(root, "PlayerLevel"), TextData.GetText(EnumText.ET_LevelWord) + CAccMgr.Instance.Level);
    }

    public static void SetVipTrans(Node? vipTrans, int vipLevel) => TarvoUITools.SetVipTrans(vipTrans, vipLevel);

    public static void SetVipTransBG(Node? vipBGTrans, VIP? vipData) => TarvoUITools.SetVipTransBG(vipBGTrans, vipData);

    public static void SetVipTransVIPPositionPosition(Node? vipPositionTrans, VIP? vipData) =>
        TarvoUITools.SetVipTransVIPPositionPosition(vipPositionTrans, vipData);

    public static void SetVipTransVIPIcon(Node? vipIcon, VIP? vipData) => TarvoUITools.SetVipTransVIPIcon(vipIcon, vipData);

    /// <summary>Shows the icon, as scripts expect.</summary>
    public static void SetVipTransVIPNum(Node? vipNum, VIP? vipData) => TarvoUITools.SetVipTransVIPIcon(vipNum, vipData);
}
