namespace Client;

public static partial class Constants
{
    // Entries that are hidden or switched off in this build.
    public static readonly bool DISABLE_LIMIT_ACTIVITY_BTN = true;
    public static readonly bool DISABLE_ACTIVITY_BTN = true;
    public static readonly bool DISABLE_CHALLENGE_BTN = true;
    public static readonly bool DISABLE_CLICK_HEAD_ICON = true;
    public static readonly bool DISABLE_BUTTON_HEAD_CHANGENAME = true;
    public static readonly bool DISABLE_BUTTON_HEAD_VIP = true;
    public static readonly bool DISABLE_SYS_WING = true;
    public static readonly bool DISABLE_CREATEPLAYER2 = true;
    public static readonly bool DISABLE_CREATEPLAYER3 = true;
    public static readonly bool DISABLE_CREATEPLAYER4 = true;
    public static readonly bool DISABLE_STRONG = true;
    public static readonly bool DISABLE_HUABAN_SHOP = true;
    public static readonly bool DISABLE_BANGPAI_SHOP = true;
    public static readonly bool DISABLE_JIFEN_SHOP = true;
    public static readonly bool DISABLE_RONGYU_SHOP = true;
    public static readonly bool DISABLE_YIRONG = true;
    public static readonly bool DISABLE_FIRST_CHARGE = true;
    public static readonly bool DISABLE_NEXT_BTN = true;
    public static readonly bool DISABLE_VIP_CHARGE = true;
    public static readonly bool DISABLE_VIP_PACK = true;
    public static readonly bool DISABLE_WATCH_OTHER = true;
    public static readonly bool DISABLE_CUTSCENE_SKIP = true;
    public static readonly bool DISABLE_PLAYERGUIDE_LOG = true;
    public static readonly bool DISABLE_LOOKOTHER = true;
    public static readonly bool DISABLE_ADDFRIEND = true;
    public static readonly bool DISBALE_CHALLANGE = true;
    public static readonly bool DISABLE_CHATTO = true;
    public static readonly bool DISABLE_SENDFLOWER2 = true;

    // Entries that are there.
    public static readonly bool DISABLE_CHARGE_BTN = false;
    public static readonly bool DISABLE_VIPPACK_BTN = false;
    public static readonly bool DISABLE_SEVEN_GIFT_BTN = false;
    public static readonly bool DISABLE_GIFT_BTN = false;
    public static readonly bool DISABLE_PVP_BTN = false;
    public static readonly bool DISABLE_AWARD_BTN = false;
    public static readonly bool DISABLE_SKILL_BTN = false;
    public static readonly bool DISABLE_MAIL_BTN = false;
    public static readonly bool DISABLE_STRONGER_BTN = false;
    public static readonly bool DISABLE_TASK_BTN = false;
    public static readonly bool DISABLE_BUY_MONEY_BTN = false;
    public static readonly bool DISABLE_BUY_DIAMOND_BTN = false;
    public static readonly bool DISABLE_BUY_POWER_BTN = false;
    public static readonly bool DISABLE_FUBEN_WINDOW = false;
    public static readonly bool DISABLE_LVUP_WINDOW = false;
    public static readonly bool DISABLE_NEW_ITEM_WINDOW = false;
    public static readonly bool DISABLE_NEW_SKILL_WINDOW = false;
    public static readonly bool DISABLE_NEW_SYS_WINDOW = false;
    public static readonly bool DISABLE_CALL_CARD_BTN = false;
    public static readonly bool DISABLE_MENUBTN_CARD = false;
    public static readonly bool DISABLE_FUBEN_STAR_BTN = false;
    public static readonly bool DISABLE_RTPVP_BTN = false;
    public static readonly bool DISABLE_SYS_CLOTH = false;
    public static readonly bool DISABLE_DROP = false;
    public static readonly bool DISABLE_TEAM_FUBEN_BTN = false;
    public static readonly bool DISABLE_GM = false;
    public static readonly bool DISABLE_WATCH_WINDOW = false;
    public static readonly bool DISABLE_BOTTOM_ROW_BUTTONS = false;
    public static readonly bool DISABLE_WORSHIP = false;
    public static readonly bool DISABLE_CREATEPLAYER1 = false;
    public static readonly bool DISABLE_TipUnlockUIWindow = false;
    public static readonly bool DISABLE_PROEFFESION_SKILL = false;
    public static readonly bool DISABLE_STORE = false;
    public static readonly bool DISABLE_LONGGONG = false;
    public static readonly bool DISABLE_HELPBUTTON = false;
    public static readonly bool DISABLE_CHAT = false;
    public static readonly bool DISABLE_SETTING = false;
    public static readonly bool DISABLE_HERO_BAG = false;
    public static readonly bool DISABLE_FISHING = false;
    public static readonly bool DISABLE_SENDFLOWER = false;
    public static readonly bool DISABLE_RANK_WINDOW_BUTTONS = false;
    public static readonly bool DISABLE_ZUDUI_FUBEN_BTN = false;
}
