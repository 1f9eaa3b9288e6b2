/*
 * Sends the hero's costume requests to the server and applies its answers and pushes. Activating
 * checks the costume, sends a request and, when answered, goes on to wear it, which is a second
 * request. Wearing and taking off both go through Set, whose answer first updates the worn ids,
 * then raises the change events, then shows the result on the hero. The pushes for obtained and
 * expired costumes change ownership with no request from here. The worn ids and the costume map
 * are shared with the rest of the class, so InitData must have filled the map before ids can be
 * found.
 */
using FashionType = Client.FashionState.FashionType;

namespace Client;

/// <summary>Getting, wearing and losing costumes.</summary>
public sealed partial class FashionSys
{
    public const int BuyNeedsSeriesText = 2622503, NeedsSeriesText = 2622504;

    private const int NewLookText = 2622011, WeekText = 2622022, MonthText = 2622023, ForGoodText = 2622024;
    /// <summary>
    /// Week and Month are in seconds, 7 and 30 days of 86400, and are compared with a row's
    /// timelimit.
    /// </summary>
    private const int OtherSeriesText = 2622505, NoArtifactText = 2622601, Week = 604800, Month = 2592000;

    /// <summary>Whether the hero has what a costume would dress; if not, he is told.</summary>
    public static bool CheckCanDress(FashionState state, int seriesText)
    {
        // Body costumes pass untested; only weapon and artifact costumes need something to be put
        // on.
        if (state.mFashionType == FashionType.Weapon && !EquipSys.Instance.CheckHasUnlockWeapon(state.avatar.weapon_set))
        {
            BaseUI.ShowTips(seriesText, EquipSys.Instance.GetWeaponSerieName(state.avatar.weapon_set) ?? "");
            return false;
        }
        if (state.mFashionType == FashionType.Shenqi && OwnArtifact() == null)
        {
            BaseUI.ShowTips(NoArtifactText);
            return false;
        }
        return true;
    }

    /// <summary>Lets the hero's artifact appear in a costume.</summary>
    public static void ShowHeroShenqiFashion(int id) =>
        ShenqiControlSys.Instance.ChangeShenqi(CAccMgr.Instance.RID, new(id, null, true, true));

    /// <summary>
    /// The callback runs once the ownership is reset, but before the last TellChange. An answer
    /// without avatarGetRsp changes nothing and leaves the callback uncalled.
    /// </summary>
    public void GetFashionStateFromServer(Action? callback) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_AVATAR_GET, new(), answer =>
    {
        if (answer.body?.avatarGetRsp is { } owned)
        {
            ResetFashionState(owned);
            callback?.Invoke();
            TellChange();
        }
    });

    /// <summary>Activates a costume, and puts it on.</summary>
    /// <param name="isNeedBuy">The server may buy what the bag lacks.</param>
    public void JihuoFashion(int id, bool isNeedBuy)
    {
        // An unknown id ends here silently, since the null state stops the test before
        // CheckCanDress can show a tip.
        if (GetFashionStateByID(id) is { } state && CheckCanDress(state, isNeedBuy ? BuyNeedsSeriesText : NeedsSeriesText))
        {
            CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_AVATAR_ACTIVE, new() { avatarActionReq = new() { avatar = id, need_buy = isNeedBuy } },
                _ => OnActivated(state.avatar, isNeedBuy));
        }
    }

    public void WearFashion(int destId)
    {
        if (GetFashionStateByID(destId) is { } state)
        {
            WearFashion(state.avatar);
        }
    }

    /// <summary>
    /// The id sent is destId, not the row's own ID, so NoteWorn stores destId as the worn costume.
    /// </summary>
    public void WearFashion(ResAvatar avatar) => Set(avatar.destId, (FashionType)avatar.is_fashion, avatar.weapon_set, () => ShowWorn(avatar));

    /// <summary>
    /// Id 0 stands for no costume, in the request as well as in NoteWorn.
    /// </summary>
    public void DemountFashion(FashionType type, int weapon_set) => Set(0, type, weapon_set, () => ShowTakenOff(type));

    /// <summary>Shows the hero's artifact as it is.</summary>
    public void DemountHeroShenqiFashion() => ShenqiControlSys.Instance.ChangeShenqi(
        CAccMgr.Instance.RID, OwnArtifact() is { } artifact ? new(0, artifact, true, true) : null);

    /// <summary>
    /// Grade and star must both be nonzero: grade 3 with star 0 gives null, so CheckCanDress
    /// refuses and CheckRedPointShenqi stays false.
    /// </summary>
    private static SCWarArtifactClientInfoRsp? OwnArtifact() =>
        ShenqiControlSys.Instance.GetHeroFabaoData() is { grade: not 0, star: not 0 } artifact ? artifact : null;

    private void Set(int id, FashionType type, int series, Action show) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_AVATAR_SET, new() { avatarSetReq = new() { avatar = id, type = (int)type, set = series } }, _ =>
        {
            // This must come first, because listeners and the show callback read the worn ids that
            // it sets.
            NoteWorn(id, type, series);
            TellChange();
            show();
        });

    private void NoteWorn(int id, FashionType type, int series)
    {
        switch (type)
        {
            case FashionType.Avatar:
                curWearFashionID = id;
                break;
            case FashionType.Shenqi:
                curWearShenqiFashionID = id;
                break;
            // Has to stand before the plain Weapon case. The key is removed rather than set to 0,
            // so that a series in the map has a costume, as ResetFashionState also ensures.
            case FashionType.Weapon when id == 0:
                curWearWeaponAvatars.Remove(series);
                break;
            case FashionType.Weapon:
                curWearWeaponAvatars[series] = id;
                break;
        }
    }

    private void ShowWorn(ResAvatar row)
    {
        switch ((FashionType)row.is_fashion)
        {
            case FashionType.Shenqi:
                ShowHeroShenqiFashion(curWearShenqiFashionID);
                break;
            // Without a hero actor the case does not match, so the tip about the series is left
            // out too.
            case FashionType.Weapon when Hero is { } hero:
                hero.attributeComponent.WeaponAvatar = curWearWeaponAvatars;
                // The costume is noted for its own series, so while another series is in the main
                // hand the hero is told which one it belongs to.
                if (row.weapon_set != EquipSys.Instance.GetMainWeaponSet())
                {
                    BaseUI.ShowTips(OtherSeriesText, EquipSys.Instance.GetWeaponSerieName(row.weapon_set) ?? "");
                }
                break;
            // With a worn id of 0 there is neither tip nor event; otherwise OnHero turns the
            // costume into looks with the hero's own head.
            case FashionType.Avatar when curWearFashionID != 0:
                BaseUI.ShowTips(EnumText.ET_NewClothes);
                Hero?.SendActorComponentEvent(new AvatarStatusChangeEvent(false, OnHero(curWearFashionID), AvatarStatusChangeEvent.ChangeType.AvatarId, true));
                break;
        }
    }

    private void ShowTakenOff(FashionType type)
    {
        switch (type)
        {
            case FashionType.Shenqi:
                DemountHeroShenqiFashion();
                break;
            case FashionType.Weapon when Hero is { } hero:
                hero.attributeComponent.WeaponAvatar = curWearWeaponAvatars;
                hero.GetActorComponent<ActorWeaponControllerComponent>()?.ReturToWeapon();
                break;
            case FashionType.Avatar:
                BaseUI.ShowTips(EnumText.ET_OldClothes);
                Hero?.SendActorComponentEvent(new AvatarStatusChangeEvent(true, 0, AvatarStatusChangeEvent.ChangeType.AvatarHide, false));
                break;
        }
    }

    private void OnActivated(ResAvatar row, bool isBought)
    {
        // Time and type are read from the costume that oriclothID points to, which need not be the
        // activated row.
        var head = GetFashionStateByID(row.oriclothID);
        // An unknown head, or one with time 0, gets the general text. Otherwise timelimit chooses:
        // 604800 gives WeekText, 0 gives ForGoodText, and a limit such as 86400 gives no tip.
        if (head is not { time: not 0 })
        {
            BaseUI.ShowTips(NewLookText);
        }
        else if (row.timelimit is 0 or Week or Month)
        {
            BaseUI.ShowTips(row.timelimit switch { Week => WeekText, Month => MonthText, _ => ForGoodText }, row.name);
        }
        var isArtifact = head?.mFashionType == FashionType.Shenqi;
        BaseUI.OpenWindow(isArtifact ? TarvoWindowEnum.cardGet_ui_window : TarvoWindowEnum.shizhuang_show_ui_window, isArtifact ? -1 : 0, row.ID);
        if (isBought)
        {
            ChangeFashionState();
        }
        // The worn id changes only when this second request is answered.
        WearFashion(row);
    }

    private void OnObtained(SCPackage push)
    {
        if (push.body?.avatarNotifygetRsp is { } costume)
        {
            // Own skips unknown ids and turns a timeout of 0 into ForGood.
            Own(costume.id, costume.timeout);
            ChangeFashionState();
        }
    }

    private void OnExpired(SCPackage push)
    {
        if (push.body?.avatarExpirePush is not { } expired)
        {
            return;
        }
        // OfType drops the nulls that unknown ids give.
        foreach (var state in expired.id.Select(GetFashionStateByID).OfType<FashionState>())
        {
            state.time = 0;
            // Time is cleared on the expired costume alone, while the lock goes to the costumes
            // whose destId names it.
            foreach (var kin in m_fashionDic.Values.Where(kin => kin.avatar.destId == state.m_avatarID))
            {
                kin.mLockType = FashionState.FashionLockType.Lock;
            }
            if (state is { IsMain: true, IsWear: true })
            {
                // Does locally what DemountFashion does after an answer, in the same order and
                // without a request.
                NoteWorn(0, state.mFashionType, state.avatar.weapon_set);
                ShowTakenOff(state.mFashionType);
            }
        }
        // Runs after the loop, so red dots are worked out once, from the state that the whole push
        // leaves.
        ChangeFashionState();
    }
}
