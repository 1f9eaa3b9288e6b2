/*
 * Fills the right side of the ranking window with whatever stands in the chosen row. Select
 * branches on the kind of list: a pet is taken straight from rank_rsp by SelectPetModel, while a
 * player is fetched through SelectDefaultPlayer, RequestPlayerData and AskFor and drawn when the
 * reply arrives. Both paths put a fresh object in selectedPlayerData, and that object also serves
 * to recognise replies that are no longer wanted. ShowAvatar, InitHeroCards and InitPlayerName
 * read the same field, so they have something to draw only after the reply has filled it.
 */
namespace Client;

/// <summary>The chosen hero with his generals, or the chosen pet.</summary>
public sealed partial class HandleRankWindow
{
    /// <summary>Empty from the moment when a player is asked for until the answer is there.</summary>
    private PVPSys.EnemyInfo selectedPlayerData = new();

    /// <summary>
    /// Id of the piece worn at position 9, or 0 while no player is loaded or nothing is worn there.
    /// </summary>
    public int mainWeapon => selectedPlayerData.data?.new_equips.Find(static piece => piece.pos == 9)?.id ?? 0;

    /// <param name="isOnlyUpdateData">The stage stays as it is.</param>
    /// <param name="ac">Runs once the player is known.</param>
    public void SelectDefaultPlayer(int index, Node? row, bool isOnlyUpdateData, Action? ac)
    {
        if (index < 0 || index >= RowCount)
        {
            return;
        }
        // The view's mark and selectedRankNumber move together; Click compares a row with the
        // latter to ignore a second click on it.
        m_rankScrollView!.SelectIndex = selectedRankNumber = index;
        // The two lists hold rows of different types, so the row travels on as a plain object next
        // to its role id.
        var (rid, info) = m_showAll ? (m_allHostData!.infos[index].rid, m_allHostData.infos[index])
            : (rank_rsp!.infos[index].rid, (object)rank_rsp.infos[index]);
        RequestPlayerData(rid, index, info, row, isOnlyUpdateData, ac);
    }

    public void RequestPlayerData(long rid, int index, object info, Node? row, bool isOnlyUpdateData, Action? ac)
    {
        // The local and the field name one object, so filling wanted later also fills the field.
        var wanted = selectedPlayerData = new();
        AskFor(rid, player =>
        {
            // If row A and then row B are clicked, the field holds B's object when A's reply
            // comes, so A's data is dropped and its callback does not run.
            if (wanted != selectedPlayerData)
            {
                return;
            }
            (wanted.data, wanted.base_data) = (player.detailInfo, player.basicInfo);
            // An update of the data alone skips the drawing but still reaches the callback.
            if (!isOnlyUpdateData)
            {
                ShowStage(isPet: false);
                ShowAvatar(info);
                InitHeroCards();
                InitPlayerName();
            }
            ac?.Invoke();
        });
    }

    /// <param name="firstRI">His line in the list; null takes the figure away.</param>
    public void ShowAvatar(object? firstRI)
    {
        const int NoStars = 1;
        if (TryGetTrans(m_characterRootTrans, "PlayerControl") is not { } stand)
        {
            return;
        }
        // Both halves of the reply are needed: base_data for the looks, data for stars, suit and
        // gems. Without them the old figure is destroyed rather than left standing under another
        // name.
        if (firstRI == null || selectedPlayerData is not { base_data: { } player, data: { } detail })
        {
            stand.FindDeep("heroPrefabRoot")?.Children.FirstOrDefault()?.DestroyNow();
            stand.SetActive(false);
            return;
        }
        // The figure grows with the screen: a height of 1280 gives a scale of 640.
        stand.LocalScale = new(TarvoWindowMgr.Instance!.GetScreenHeight() / 2);
        var (clothes, weapon) = (TableLoader.Instance.Find<ResAvatar>(player.avtar), new EquipData(player.main_weapon));
        // A weapon look counts only if it belongs to the set of the main weapon; the first one
        // with model data wins, and otherwise the weapon itself is shown.
        var model = player.avatar_weapons.Where(look => look.set == weapon.m_tableData?.set)
            .Select(look => FashionSys.Instance.getWeaponModelData(look.id)).FirstOrDefault(look => look != null);
        // Missing clothes fall back to the default prefab and sex 1. A weapon look is passed with
        // one star, the bare weapon with the stars it has earned.
        InitPlayerAndWingPrefab(
            model ?? weapon, clothes?.prefeb ?? GameRoot.Instance!.DefalutClothesName, player.wing_id, null, (Sex)(clothes?.sex ?? 1), RessStorgeType.RST_Never,
            EquipSys.Instance.GetSelfEquipSuitBuffItem(detail),
            model != null ? NoStars : StarsOf(detail, player.main_weapon),
            RankSys.Instance.getHaloEffect(detail.fuwenInfo));
        stand.SetActive(true);
    }

    public void InitHeroCards()
    {
        // Slot n takes card n - 1, so a hero with two cards passes null for carditem3, which
        // InitCard draws as locked. The loop ends early if the data or a slot is missing.
        for (var number = 1; number <= 3 && selectedPlayerData.data is { } detail && GetTrans(m_characterRootTrans, $"carditem{number}") is { } slot; number++)
        {
            InitCard(slot, detail.cards.ElementAtOrDefault(number - 1));
        }
    }

    public void InitCard(Node slot, CardInfo_one? info)
    {
        const int RedQuality = 10, GlowLevel = 190027, FrameWidth = 70;
        // A card without a row in the table is treated like no card at all.
        var (row, quality) = (info == null ? null : TableLoader.Instance.Find<CardState>(info.id), GetTrans(slot, "quality")!);
        var card = row == null ? null : new CCardSys.CCard(info!);
        var isAwake = card?.CheckIsWake() == true;
        Array.ForEach(["icon", "quality", "type_bg"], part => GetTrans(slot, part)?.SetActive(card != null));
        GetTrans(slot, "lock")?.SetActive(card == null);
        GetTrans(slot, "qulityPlus")?.SetActive(false);
        // Stars and the awakened name exclude each other, and an empty slot shows neither.
        GetTrans(slot, "cardStar")?.SetActive(card != null && !isAwake);
        GetTrans(slot, "star_Awaken")?.SetActive(isAwake);
        // Set before the early return, so that an empty slot loses its click too.
        LetClick(GetTrans(slot, "icon_frame"), card != null);
        if (card == null)
        {
            return;
        }
        SetSprite(GetTrans(slot, "icon"), row!.icon);
        // One red level or more overrides the quality of the table with 10.
        SetCardQulity(quality, info!.red_level >= 1 ? RedQuality : row.quality);
        SetLabel(GetTrans(slot, "cardStar"), GetCardStar(info.star_level));
        SetLabel(GetTrans(slot, "star_Awaken"), card.SplitNameWithAwake());
        SetCardType(slot, card);
        InitToolShowCardTips(GetTrans(slot, "icon_frame"), card);
        if (info.jiang_type >= 1)
        {
            // A jiang_type of 1 gives 3 and 2 gives 5; a quality frame 140 wide gives a scale of
            // 2.
            WndBase.AddFXForEquip(quality, (int)ConstantsData.GetValue(GlowLevel), (info.jiang_type * 2) + 1, GetWidgetVec(quality).X / FrameWidth, 101);
        }
        else
        {
            WndBase.AddFXForEquip(quality, 0, 0, 1, 4);
        }
    }

    public void InitPlayerName()
    {
        if (selectedPlayerData.base_data is { } player && GetTrans(m_characterRootTrans, "playerName") is { } name)
        {
            // Player and guild names are chosen by players, so they pass through Defuse before
            // they reach a label.
            SetLabel(name, TextMarkup.Defuse(player.name));
            SetLabel(GetTrans(name, "LV"), TextData.GetText(EnumText.ET_LevelWord) + player.level);
            GetTrans(name, "faction")?.SetActive(!string.IsNullOrEmpty(player.guildName));
            SetLabel(GetTrans(name, "faction"), "  <" + TextMarkup.Defuse(player.guildName ?? "") + ">");
        }
    }

    public void SelectPetModel(int index)
    {
        m_rankScrollView!.SelectIndex = selectedRankNumber = index;
        // Replacing the object makes a player reply still under way fail its check, so it cannot
        // bring the hero stage back over the pet.
        selectedPlayerData = new();
        ShowStage(isPet: true);
        var turntable = GetTrans(m_petRootTrans, "cardpersonRoot");
        m_petRootTrans?.GetOrAdd<Card3DView>()
            .InitPet(rank_rsp?.infos.ElementAtOrDefault(index)?.pet?.id ?? 0, this, GetTrans(m_petRootTrans, "cardTexture"), turntable);
        turntable?.LocalPosition = new(0, -40, 0);
    }

    public void SetRankVipTrans(Node? node, int vipLevel)
    {
        node?.SetActive(vipLevel >= 1);
        if (vipLevel >= 1)
        {
            var row = TableLoader.Instance.Find<VIP>(vipLevel);
            SetVipTransBG(node, row);
            SetVipTransVIPIcon(GetTrans(node, "ico_vip"), row);
            // The prefix changes every five levels: 1 to 5 use offset 0, 6 to 10 offset 1, so
            // level 7 takes ET_StarPrefix + 1 followed by 7.
            SetLabel(GetTrans(node, "VIP_Num"), TextData.GetText(EnumText.ET_StarPrefix + ((vipLevel - 1) / 5)) + vipLevel);
        }
    }

    private void Select(int index, Node? row)
    {
        if (IsOfPets)
        {
            SelectPetModel(index);
        }
        else
        {
            SelectDefaultPlayer(index, row, false, null);
        }
    }

    private void ShowStage(bool isPet)
    {
        m_characterRootTrans?.SetActive(!isPet);
        GetTrans("playerModel")?.SetActive(!isPet);
        m_petRootTrans?.SetActive(isPet);
    }

    private void AskFor(long rid, Action<SCArenaOpponentInfoRsp> answered) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_INFO,
        new() { arenaOpponentInfoReq = new() { rid = rid, type = m_curRankType switch { RankEnum.TYPE_ARENA => 1, RankEnum.TYPE_MYSTERY => 13, _ => 2 } } },
        reply =>
        {
            // The window may have closed in the meantime, and a reply may lack the player; in both
            // cases the caller hears nothing.
            if (m_open && reply.body?.arenaOpponentInfoRsp is { } player)
            {
                answered(player);
            }
        },
        false, CNetSys.LogRefusal(RankSys.RequestFailed));
}
