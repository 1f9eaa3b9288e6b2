/*
 * Gives scripts one flat set of static members for reading and steering the tournament. The
 * members forward through private shortcuts to the melee module, the duel module and the
 * activity's config, or go straight to the system's instance. Nothing is stored here, so a script
 * must read a value again to see it change. Enums leave as numbers and Lua tables enter as string
 * arrays. The lookups by index depend on the config in use and give -1 or null without one.
 */
using WeaponKingActivity;

namespace Client;

public static partial class WrapSys
{
    public static int WeaponKingSys_MeleeWaitingEndTime => KingsMelee.MeleeWaitingEndTime;

    /// <summary>
    /// Counted by the waiting map itself, not by the melee module that serves the times around it.
    /// </summary>
    public static int WeaponKingSys_MeleeWaitingRoleNum => WeaponKingWaitingMap.Instance.WaitingRoleNum;

    public static int WeaponKingSys_MeleeCurTurnEndTime => KingsMelee.MeleeCurTurnEndTime;

    public static int WeaponKingSys_MeleeCurTurnWaitingEndTime => KingsMelee.MeleeCurTurnWaitingEndTime;

    public static int WeaponKingSys_MeleeSwitchCampTime => KingsMelee.MeleeSwitchCampTime;

    public static int WeaponKingSys_MeleeHeroReviveTime => KingsMelee.MeleeHeroReviveTime;

    public static int WeaponKingSys_MeleeCurTurn => KingsMelee.MeleeTurn;

    public static int WeaponKingSys_MeleeResetTime => KingsMelee.MeleeResetTime;

    public static WeaponKingMeleeMgrModule.RankInfo? WeaponKingSys_MeleeRankInfo => KingsMelee.HeroRankInfo;

    public static bool WeaponKingSys_MeleeIsHeroDead => KingsMelee.IsHeroDead;

    public static bool WeaponKingSys_NeedShowSwitchCampLeftTimeTips => KingsMelee.NeedShowSwitchCampLeftTimeTips;

    public static List<WeaponOfKingRankItem>? WeaponKingSys_RankInfoList => KingsMelee.RankInfoList;

    public static WeaponOfKingRankItem? WeaponKingSys_MyRankInfo => KingsMelee.MyRankInfo;

    public static bool WeaponkingSys_IsPlayerDuel => KingsDuels.IsPlayerOnDuel;

    public static bool WeaponKingSys_IsDuelStart => KingsDuels.IsDuelStart;

    public static bool WeaponKingSys_IsDuelFinish => KingsDuels.IsDuelFinish;

    public static int WeaponKingSys_SignUpLeftTime => WeaponKingSys.Instance.GetSignUpLeftTime();

    public static bool WeaponKingSys_CheckIfSignUpBegin => WeaponKingSys.Instance.CheckIfSignUpBegin();

    public static bool WeaponKingSys_IsGoOutOfArena => KingsDuels.IsGoOutOfArena;

    public static int WeaponKingSys_DuelCurTurnWaittingTime => KingsDuels.DuelCurTurnWaittingTime;

    public static int WeaponKingSys_DuelCurTurnBattleTime => KingsDuels.DuelCurTurnBattleTime;

    public static int WeaponKingSys_DuelFinishTime => KingsDuels.DuelFinishTime;

    public static int WeaponKingSys_WeaponKingConfigType => (int)WeaponKingSys.Instance.WeaponKingConfigType;

    public static int WeaponKingSys_WeaponType => WeaponKingSys.Instance.WeaponType;

    private static WeaponKingMeleeMgrModule KingsMelee => WeaponKingSys.Instance.MeleeMgrModule;

    private static WeaponKingDuelMgrModule KingsDuels => WeaponKingSys.Instance.DuelMgrModule;

    /// <summary>
    /// Null when the activity has no config, so the lookups by index test for that and for an empty
    /// list in one pattern.
    /// </summary>
    private static BaseConfig? KingsConfig => WeaponKingSys.Instance.WeaponKingActivityConfig;

    /// <summary>
    /// An index outside the list is pulled to its nearest end: with three IDs, 5 gives the third
    /// and -2 the first. Only a missing config or an empty list gives -1.
    /// </summary>
    public static int WeaponKingSys_GetWeaponIDByIndex(int index) =>
        KingsConfig?.WeaponIDs is { Count: > 0 } ids ? ids[Math.Clamp(index, 0, ids.Count - 1)] : -1;

    /// <summary>
    /// Clamped against the icons' own length, so this list may be shorter or longer than that of
    /// the weapon IDs.
    /// </summary>
    public static string? WeaponKingSys_GetTitleIconByIndex(int index) =>
        KingsConfig?.TitleIcons is { Count: > 0 } names ? names[Math.Clamp(index, 0, names.Count - 1)] : null;

    /// <summary>
    /// The ID found by index serves here as the key of a CardState row; without such a row the
    /// result is null.
    /// </summary>
    public static string? WeaponKingSys_GeWomenCardIconByIndex(int index) =>
        TableLoader.Instance.Find<CardState>(WeaponKingSys_GetWeaponIDByIndex(index))?.icon;

    public static string? WeaponKingSys_GetWeaponKingText(int id, LuaTable? strTable)
    {
        var args = new string[strTable?.Length ?? 0];
        for (var i = 0; i < args.Length; i++)
        {
            // Lua tables count from 1, hence i + 1. A nil entry becomes an empty string, so later
            // arguments keep their places in the text.
            args[i] = strTable![i + 1]?.ToString() ?? "";
        }
        return WeaponKingSys.Instance.GetWeaponKingText(id, args);
    }

    public static string? WeaponKingSys_GetWeaponKingText(int id) => WeaponKingSys.Instance.GetWeaponKingText(id);

    public static int WeaponKingSys_GetWeaponKingConstantVal(int id) => WeaponKingSys.Instance.GetWeaponKingConstantVal(id);

    public static void WeaponKingSys_RequestMeleeRankInfoFromServer() => KingsMelee.RequestRankInfoFromServer();

    public static List<int>? WeaponKingSys_GetRewardInfo() => WeaponKingSys.Instance.CampaignConfig?.awardID;

    public static void WeaponKingSys_ExitWeaponKingMap() => WeaponKingSys.Instance.ExitWeaponKingMap();

    public static void WeaponKingSys_AskForWayBack() => WeaponKingSys.Instance.AskForWayBack();

    public static string WeaponKingSys_GetDuelStateLabel() => KingsDuels.GetDuelStateLabel();

    public static void WeaponKingSys_HandleDuelSkillState(bool flag) => KingsDuels.EnableOrDisableSkill(flag);

    public static void WeaponKingSys_ShowStateTip(Node? tip, string strMapName) => WeaponKingSys.Instance.ShowStateTip(tip, strMapName);

    public static void WeaponKingSys_RemoveDuelArenaHpItem() => KingsDuels.RemoveDuelArenaHpItem();

    public static string? WeaponKingSys_GeWomenCardName(int cardID) => TableLoader.Instance.Find<CardState>(cardID)?.name;

    /// <summary>Shows that the hero has a general, or how many of his pieces.</summary>
    public static void WeaponKingSys_SetCardProgress(LuaWindowRoot windowRoot, Node? trans, int cardID)
    {
        const int Owned = 0;
        // Both the state and its card are needed; without them the nodes stay as they were.
        if (CCardSys.Instance.GetCCardState(cardID) is not { m_card: { } card } state)
        {
            return;
        }
        // State 0 means owned. The three nodes below are switched in both cases, so a node used
        // earlier for another general keeps nothing of him.
        var (has, line) = ((int)state.m_state == Owned, windowRoot.GetTrans(trans, "line"));
        windowRoot.SetActive(windowRoot.GetTrans(trans, "hasget"), has);
        windowRoot.SetActive(windowRoot.GetTrans(trans, "text"), !has);
        windowRoot.SetActive(line, !has);
        if (!has)
        {
            var held = PackSys.Instance.GetItemByID(card.m_starUpItem?.ID ?? 0)?.num ?? 0;
            // The cast comes before the division: 3 of 10 pieces fill 0.3 of the bar, where whole
            // numbers would give 0.
            line?.GetBelow<Sprite>()?.FillAmount = (float)held / card.m_starUpItemNum;
            BaseUI.SetLabel(windowRoot.GetTrans(trans, "text"), $"{held}/{card.m_starUpItemNum}");
        }
    }

    /// <summary>
    /// Takes the type as a plain number, the form in which WeaponKingSys_WeaponKingConfigType hands
    /// it out.
    /// </summary>
    public static void WeaponKingSys_SetWeaponKingActivityType(int type) => WeaponKingSys.Instance.SetWeaponKingActivityType((ConfigType)type);
}
