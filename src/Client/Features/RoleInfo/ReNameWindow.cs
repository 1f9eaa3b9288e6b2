/*
 * Spends a card on a new name for the hero or his guild, with the card type passed as state
 * choosing the texts, the length limit, the name check and the request. InitWindow keeps state and
 * card and fills the window when it opens. A click on buttonOk runs CheckNameIsRight, which passes
 * a good name to ChangeRoleName or ChangeGuildName; these close the window only from the callback
 * of their request. InitReNameCard counts the cards, on opening and again on BagChange, so
 * m_HaveEnoughCards follows the bag. Proposing, checking and sending share m_userNewName.
 */
namespace Client;

/// <summary>A new name for the hero or his guild, for a card. Its state is the type of the card.</summary>
public sealed class ReNameWindow : WindowRoot
{
    private const int HeroCard = (int)ITEM_TYPE.TYPE_RenameCard, GuildCard = (int)ITEM_TYPE.TYPE_GuildRenameCard;

    private int m_state;
    private WeaponBagItem? m_Item, mBagItem;
    private ResItem? m_RenameCardItem;
    private Constant? m_RenameCard;
    private bool m_HaveEnoughCards;
    private string m_userNewName = "", m_lastRdmName = "";
    private TextField m_input = null!;
    private Node? m_labelNameTrans, m_giftTrans, mTransName, m_hintTrans, m_title, m_randomBtn, m_okBtn, m_num;

    private static Sex m_sex => CAccMgr.Instance.Sex;

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        InitCamera(open, hasScrollView: false);
        base.InitWindow(open, state, animated, parameters);
        (m_state, m_Item) = (state, parameters as WeaponBagItem);
        // State and card must be stored by now, because InitWindowDetail reads both.
        if (open)
        {
            InitWindowDetail();
        }
        SetMultiTouch(open);
    }

    public override void Click(Node obj)
    {
        const int GuildHintText = 2625104, FromRenaming = 10;
        switch (obj.Name)
        {
            case "buttonOk":
                if (m_state is HeroCard or GuildCard)
                {
                    CheckNameIsRight();
                }
                // Runs straight after the check without waiting for the request; a later change of
                // the bag comes in through the BagChange handler.
                InitReNameCard();
                break;
            case "bt_background" or "buttonClose":
                CloseSelf();
                break;
            case "btn":
                RandomName(true, false);
                break;
            case "keyTips" when m_state == GuildCard:
                ShowTips(GuildHintText);
                break;
            case "keyTips" when m_state == HeroCard && m_Item?.m_item is { } card:
                ShowItemTips(card.ID, (int)m_Item.m_num, FromRenaming);
                break;
        }
    }

    /// <param name="isForce">Even over what the player has typed.</param>
    /// <param name="isChangeSex">Also over a name that was proposed before.</param>
    public void RandomName(bool isForce, bool isChangeSex)
    {
        const int MostTries = 200;
        var typed = m_input.Value;
        // Unforced, an empty field gets a new proposal only if there was one before, and a filled
        // field only on a change of sex while it still holds the last proposal. With "A" proposed
        // last, "A" is replaced and a typed "B" stays.
        if (isForce || (typed == "" ? m_lastRdmName != "" : isChangeSex && typed == m_lastRdmName))
        {
            var (names, kind) = (LoginAuthSys.Instance, m_sex == Sex.Female ? AuthCharacter.RandNameType.PlayerFemale : AuthCharacter.RandNameType.PlayerMale);
            // The sequence is lazy, so drawing stops at the first name that passes the check. If
            // all 200 fail the result is empty, and RefreshName then leaves the field as it is.
            m_userNewName = m_lastRdmName = Enumerable.Range(0, MostTries).Select(_ => names.GetRandomName(kind))
                .FirstOrDefault(name => names.CheckChrName(name) == 0, "");
        }
        else
        {
            m_userNewName = typed;
        }
        RefreshName();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_labelNameTrans = GetTrans("boxNum");
        m_giftTrans = GetTrans("key", "keyIcon");
        mTransName = GetTrans("key", "Name");
        m_hintTrans = GetTrans("boxName");
        m_title = GetTrans("title");
        m_randomBtn = GetTrans("btn");
        m_okBtn = GetTrans("buttonOk", "label");
        m_num = GetTrans("keyNum");
        m_input = m_labelNameTrans!.Get<TextField>()!;
        // The event can come while the window is closed, which is why InitReNameCard tests m_open
        // first.
        EventSys.Instance.AddHandler(Event.BagChange, InitReNameCard);
    }

    private void InitWindowDetail()
    {
        const int OkText = 2625006;
        if (m_state is not (HeroCard or GuildCard))
        {
            return;
        }
        var (title, hint, placeholder) = m_state == HeroCard ? (2625001, 2625005, 2625003) : (2625101, 2625102, 2625103);
        SetLabel(m_title, TextData.GetText(title));
        SetLabel(m_okBtn, TextData.GetText(OkText));
        SetLabel(m_hintTrans, TextData.GetText(hint));
        SetActive(m_randomBtn, m_state == HeroCard);
        InitReNameCard();
        (m_input.Placeholder, m_input.Value) = (m_userNewName = TextData.GetText(placeholder), "");
        // A hero's limit is fixed in code, a guild's comes from the constants table. The field was
        // emptied just before, so only the placeholder shows.
        m_input.Limit = m_state == HeroCard ? AuthCharacter.MaxNameCharacter : ConstantsData.GetIntValue(EnumConstants.EC_GuildNameLength);
        m_input.Accepts = letter => letter is not ('\n' or ' ' or '\t');
    }

    private void InitReNameCard()
    {
        const int Price = 931001;
        // Without a card the ID is 0. When no table row is found, the old picture and count stay.
        if (!m_open || (m_RenameCardItem = TableLoader.Instance.Find<ResItem>(m_Item?.m_item?.ID ?? 0)) is not { } card)
        {
            return;
        }
        SetSprite(m_giftTrans, card.icon);
        SetLabel(mTransName, GetqulityColor(card.quality) + card.name);
        if ((m_RenameCard = TableLoader.Instance.Find<Constant>(Price)) == null)
        {
            Log.Error("RenameCard is Null");
            return;
        }
        // The price is the value of a constants row, and a card missing from the bag counts as 0.
        // Needing 1 and owning 0 gives "0/1" in the second colour and bars the renaming.
        var (needed, owned) = ((int)m_RenameCard.value, PackSys.Instance.GetItemByID(card.ID)?.num ?? 0);
        m_HaveEnoughCards = owned >= needed;
        SetLabel(m_num, $"{(m_HaveEnoughCards ? "[189304]" : "[a91515]")}{owned}/{needed}");
        InitWinClickShowItem(m_giftTrans, mBagItem = new() { m_item = card }, isGetUI: true);
    }

    private void RefreshName()
    {
        if (m_userNewName != "")
        {
            m_input.Value = m_userNewName;
            SetLabel(GetTrans("rolename"), m_userNewName);
        }
    }

    private void CheckNameIsRight()
    {
        const int Fine = 0, Banned = 1, TooLong = 2, NoCardText = 2625008, BannedText = 2604003;
        // Takes the name from the field again, since m_userNewName may still hold the placeholder
        // or an older proposal. The checks go from empty name to cards to the name itself, so a
        // player without cards is sent to the shop before the name is judged.
        if ((m_userNewName = m_input.Value) == "")
        {
            ShowTips(EnumText.ET_CHRNAMELENGTHLIMITE);
            return;
        }
        if (!m_HaveEnoughCards)
        {
            HandleErrorWindow.Ask(TextData.GetText(NoCardText), GoShopping);
            return;
        }
        // Removes a backslash followed by the letter n, typed as two characters; real line breaks
        // are already refused by the field.
        m_userNewName = m_userNewName.Replace("\\n", "");
        // The lower-case copy serves only the check. What is sent keeps the player's capitals.
        var (small, isGuild) = (m_userNewName.ToLowerInvariant(), m_state == GuildCard);
        switch (isGuild ? GuildSys.CheckGuildNameIsEligible(small) : LoginAuthSys.Instance.CheckChrName(small))
        {
            case Fine when isGuild:
                ChangeGuildName();
                break;
            case Fine:
                ChangeRoleName();
                break;
            case Banned:
                ShowTips(BannedText);
                // A banned name is cleared, while one that is too long stays so that the player
                // can shorten it.
                m_input.Value = "";
                break;
            case TooLong:
                ShowTips(isGuild ? EnumText.ET_GuildNameTooLong : EnumText.ET_CHRNAMELENGTHLIMITE);
                break;
        }
    }

    private void GoShopping()
    {
        // The first two entries of attr are the shop's function and the shelf; a card with fewer
        // leads nowhere.
        if (m_RenameCardItem is not { attr: [var shop, var shelf, ..] } card)
        {
            return;
        }
        // The var pattern matches whatever the level is; it only names the value for the
        // comparison and the tip.
        if (OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction((EnumFunctionID)shop) is var level && CAccMgr.Instance.Level < level)
        {
            ShowTips(EnumText.ET_MainCityFunctionNotOpen, $"{level}");
            return;
        }
        // Card and shelf travel in one number: card 101101 on shelf 3 gives 10110103. The shelf
        // must stay below 100 or it would run into the card's digits.
        OpenWindow(TarvoWindowEnum.shopping_ui_window, 0, (card.ID * 100) + shelf, name: "shopping_ui_window");
    }

    private void ChangeRoleName()
    {
        const int DoneText = 2625007;
        // Copied because the field m_userNewName can change before the answer comes, and the
        // callback must apply the name that was sent.
        var name = m_userNewName;
        PortraitSys.Instance.SendRenameInfo(name, false, _ =>
        {
            ShowTips(DoneText);
            CAccMgr.Instance.Name = name;
            if (ActorManager.Instance.GetHeroActor() is PlayerActor hero)
            {
                // The name is kept on the actor and in its creature data, so both are set before
                // the event that tells of the new label.
                hero.name = hero.attributeComponent.creatureData.m_name = name;
                EventSys.Instance.AddEvent(Event.UpdatePlayerInSceneLabel, null);
            }
            CloseSelf();
        });
    }

    private void ChangeGuildName() => GuildSys.Instance.SengGuildRename(m_userNewName, () =>
    {
        const int DoneText = 2625105;
        ShowTips(DoneText);
        EventSys.Instance.AddEvent(Event.Guild_RenameGuild, null);
        CloseSelf();
    });
}
