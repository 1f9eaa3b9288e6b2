namespace Client;

/// <summary>The chosen costume: what it gives, what it takes, and the buttons that fit.</summary>
public sealed partial class ShizhuangMainWindow
{
    private const int Colours = 5, RenewDaysText = 2622506, RenewForGoodText = 2622507;
    private const float ButtonsY = -144, AloneX = -1, BesideRenewX = -80.9f;

    private static readonly string[] s_dayButtons = ["7day", "30day", "unlock"];

    /// <summary>The name is to be written even though it shows no time.</summary>
    private bool isReset = true;

    /// <summary>The record that knows whether a colour is owned.</summary>
    private static FashionState OwnerOf(FashionState fs) => Fashion.GetFashionStateByID(fs.avatar.destId) ?? fs;

    private static FashionState HeadOf(FashionState fs) => Fashion.GetFashionStateByID(fs.avatar.oriclothID) ?? fs;

    private void SetShowFashionRightDown()
    {
        SetActive(rsr_unlock_root, Chosen != null);
        SetActive(rsr_unselect, Chosen == null);
        SetActive(rs_zdl, false);
        if (Chosen is { } chosen)
        {
            SetFashionRightDown(chosen);
        }
    }

    private void SetFashionRightDown(FashionState fs)
    {
        SetFashionAttribute(fs);
        SetFashionConditon(fs);
        SetFashionDay(fs);
        SetFashionColor();
        SetFashionBtns(fs);
        SetFashionZDL(fs);
    }

    private void SetFashionNameAndTime(FashionState fs)
    {
        var head = HeadOf(fs);
        if (head.time > 0 || isReset)
        {
            Write(GetTrans(rsr_unlock_root, "title"), "label",
                GetCardColorByQuality(head.avatar.quality) + head.avatar.name + Fashion.TimeToString(head.m_avatarID));
            isReset = head.time > 0;
        }
    }

    private void SetFashionAttribute(FashionState fs)
    {
        isReset = true;
        SetFashionNameAndTime(fs);
        var (lines, bonuses) = (GetTrans(rsr_unlock_root, "label"), Fashion.GetAttributesByID(fs.m_avatarID) ?? []);
        Write(lines, "text", fs.avatar.clothdescription);
        Write(lines, "label_attribute1", bonuses.ElementAtOrDefault(0) ?? "");
        Write(lines, "label_attribute2", bonuses.ElementAtOrDefault(1) ?? "");
    }

    private void SetFashionZDL(FashionState fs)
    {
        SetActive(rs_zdl, mState != WeaponAvatarState);
        SetLabel(rs_zdl_label, $"{fs.avatar.score}");
    }

    private void SetFashionConditon(FashionState fs)
    {
        var lines = Fashion.GetConditionsByID(fs.m_avatarID) ?? [];
        var (item, dye) = (GetTrans(rsr_unlock_condition, "label_condition2"), GetTrans(rsr_unlock_ranse, "label_condition2"));
        SetActive(item, fs.IsOrig && lines.Count >= 2);
        SetActive(rsr_unlock_ranse, fs is { IsOrig: false, IsUnlock: false } && lines.Count >= 2);
        if (lines.Count < 2)
        {
            return;
        }
        if (fs.IsOrig)
        {
            Write(item, "label", lines[0]);
            Write(item, "num", lines[1]);
            return;
        }
        Write(rsr_unlock_ranse, "label_condition1", lines[0] + lines[1]);
        Show(GetTrans(rsr_unlock_ranse, "label_condition1"), "label", false);
        SetActive(dye, lines.Count >= 4);
        if (lines.Count >= 4 && PackSys.Instance.GetResItem(fs.avatar.costID) is { } row)
        {
            LoadUISprite(GetTrans(dye, "cloth"), row.icon);
            SetItemQulity(GetTrans(dye, "quality"), row);
            Write(dye, "label", $"{lines[2]} {lines[3]}");
            Show(dye, "num", false);
            Show(dye, "plus", fs.IsNotEnoughItem);
        }
    }

    private void SetFashionDay(FashionState fs)
    {
        var block = GetTrans(rsr_unlock_condition, "select");
        SetActive(block, fs.IsOrig && OwnerOf(fs).time != Client.FashionState.ForGood);
        foreach (var (day, name) in s_dayButtons.Index())
        {
            var (button, sold) = (GetTrans(block, name), SoldFor(day));
            var isChosen = sold != null && sold == Chosen;
            SetActive(button, sold != null);
            Show(button, "select", isChosen);
            Show(button, "use", isChosen);
            Show(button, "unSelect", !isChosen);
            Show(button, "unuse", !isChosen);
            Show(button, "yuan", sold is { IsUnlockEnable: true });
        }
    }

    private void SetFashionColor()
    {
        for (var i = 0; i < Colours; i++)
        {
            var (button, colour) = (GetTrans(rsr_unlock_root, ColourButton + (i + 1)), ChosenFamily?.ElementAtOrDefault(i)?[^1]);
            SetActive(button, colour != null);
            if (colour != null)
            {
                SetIcon(GetTrans(button, "bg"), colour.avatar.coloricon);
                Show(button, "ico_lock", OwnerOf(colour).time == 0);
                Show(button, "select", i == CurSelectFashionColor);
            }
        }
    }

    private void SetFashionBtns(FashionState fs)
    {
        var owner = OwnerOf(fs);
        owner.RefreshLockType(false);
        var canWear = owner.IsUnlock && (fs.IsOrig || HeadOf(fs).IsUnlock);
        var (isNew, runsOut) = (fs.IsOrig && owner.time == 0, fs.IsOrig && owner.time > 0);
        foreach (var (name, shows) in (ReadOnlySpan<(string, bool)>)[("btn_wear", canWear && !owner.IsWear), ("btn_demount", canWear && owner.IsWear)])
        {
            Show(rsr_unlock_root, name, shows);
            GetTrans(rsr_unlock_root, name)?.LocalPosition = new(runsOut ? BesideRenewX : AloneX, ButtonsY, 0);
        }
        Show(rsr_unlock_root, "btn_huoqu", isNew && fs.IsLock);
        Show(rsr_unlock_root, "btn_jihuo", isNew && fs.IsUnlockEnable);
        Show(rsr_unlock_root, "btn_jihuo1", runsOut);
        if (!isNew && !runsOut)
        {
            return;
        }
        var price = fs.avatar.mallID != 0 && MallPrice(fs.avatar.itemid) is { Currency: not 0 } sold ? sold : ((int, int)?)null;
        var holdsOne = runsOut && Fashion.isEnoughItem(fs.avatar.itemid, 1);
        ShowOffer(GetTrans(rsr_unlock_root, isNew ? "btn_huoqu" : "btn_jihuo1"), holdsOne ? null : price,
            !holdsOne ? TextData.GetText(EnumText.ET_CardGetPath) : Chosen switch
            {
                null => "",
                { avatar.timelimit: 0 } => TextData.GetText(RenewForGoodText),
                _ => TextData.GetText(RenewDaysText, CurSelectFashionTime == 0 ? "7" : "30"),
            });
    }

    /// <summary>A button shows its price, or else its words.</summary>
    private void ShowOffer(Node? button, (int Amount, int Currency)? price, string words)
    {
        WriteOrHide(button, "label", price == null ? words : null);
        WriteOrHide(button, "dia_num", price?.Amount.ToString());
        Show(button, "dia", price != null);
        if (price != null)
        {
            LoadUISprite(GetTrans(button, "dia"), WrapSys.PackSys_GetResItem(price.Value.Currency)?.icon);
        }
    }
}
