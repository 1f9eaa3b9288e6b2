/*
 * Gives scripts static entry points for colouring and dressing nodes, checking a name and handling
 * downloaded pictures. The members hold no state and mostly pass their arguments straight on to
 * TarvoUITools, BaseUI or DownloadTextureSys. A picture goes by its file name and directory name
 * together, so downloading, reading and removing it take the same pair.
 */
namespace Client;

/// <summary>What widgets show.</summary>
public static partial class WrapSys
{
    /// <summary>
    /// Text number for the tip that Util_CheckNameForLua shows when the check answers 1.
    /// </summary>
    private const int BadNameText = 11;

    public static Color HexToColor(string hex) => TarvoUITools.HexToColor(hex);

    /// <summary>
    /// Without a node, or when no Sprite is found on it, nothing happens and the hex text isn't
    /// even parsed.
    /// </summary>
    public static void SetSpriteColorByStr(Node? trans, string hex)
    {
        if (trans?.Get<Sprite>() is { } sprite)
        {
            sprite.Color = HexToColor(hex);
        }
    }

    /// <summary>
    /// Here the hex text is parsed before the node is looked at, so it must be readable even when
    /// the node is null.
    /// </summary>
    public static void SetLabelColorByStr(Node? trans, string hex) => BaseUI.SetLabelColor(trans, HexToColor(hex));

    public static string BaseUI_ReadableStrFromTime(int startTime) => TarvoUITools.ReadableStrFromTime(startTime);

    public static void BaseUI_SetQulity(Node? trans, int quality, bool isSmall) => TarvoUITools.SetQulity(trans, quality, isSmall);

    public static void BaseUI_SetItemQulity(Node? trans, ResItem? item, bool isSmall) => TarvoUITools.SetItemQulity(trans, item, isSmall);

    public static void BaseUI_SetCardTypeActive(Node? trans, bool isActive) => TarvoUITools.SetCardTypeActive(trans, isActive);

    /// <summary>The frame of a general; a fragment has a frame of its own beside it.</summary>
    public static void BaseUI_SetCardQulity(Node? trans, int quality, bool isClip) => TarvoUITools.SetCardQulity(trans, quality, isClip);

    public static void FuncOpenNoticeSys_PlayTweenInChildren(Node? trans, bool isForward) =>
        TarvoUITools.PlayForceAnimation(trans, null, isForward, includeChidren: true);

    /// <summary>Runs the function if the node's animation is over.</summary>
    public static void FuncOpenNoticeSys_DoAfterAnimatorForLua(Node? trans, LuaFunction func) => TarvoUITools.DoAfterAnimatorForLua(trans, func);

    /// <summary>
    /// Scripts pass only the number; the title's record is looked up first and handed on as found.
    /// </summary>
    public static void Util_SetTouXianTextBg(Node? trans, int chengHaoID) =>
        TarvoUITools.SetTouXianTextBg(trans, CPlayerTitleSys.GetResChengHaoByID(chengHaoID));

    /// <summary>Runs the function if a name may be used; else a tip says what is wrong with it.</summary>
    public static void Util_CheckNameForLua(string name, LuaFunction callback)
    {
        // The check sees what GetTestedName returns, not the raw text.
        switch (GuildSys.CheckGuildNameIsEligible(TarvoTools.GetTestedName(name)))
        {
            case 0:
                // The function gets no argument, so the script must hold on to the name itself.
                callback.Call();
                break;
            case 1:
                BaseUI.ShowTips(BadNameText);
                break;
            // Any answer other than 0 and 1 ends here and is reported as a length problem.
            default:
                BaseUI.ShowTips(EnumText.ET_CHRNAMELENGTHLIMITE);
                break;
        }
    }

    /// <summary>Fetches a picture; <see cref="DownloadTextureSys_GetTexture2DByID"/> has it when the first function runs.</summary>
    public static void DownloadTextureSys_DownloadTexture2DByUrl(string url, string file_name, string dir_name, Action? suc_cb = null, Action? fail_cb = null,
        bool is_save = true) =>
        DownloadTextureSys.Instance.DownloadTexture2DByUrl(url, file_name, dir_name, suc_cb, fail_cb, is_save);

    /// <summary>
    /// The result can be null, so callers must be ready to have no picture.
    /// </summary>
    public static Texture? DownloadTextureSys_GetTexture2DByID(string file_name, string dir_name) =>
        DownloadTextureSys.Instance.GetTexture2DByID(file_name, dir_name);

    public static void DownloadTextureSys_RemoveTexture2DByID(string file_name, string dir_name) =>
        DownloadTextureSys.Instance.RemoveTexture2DByID(file_name, dir_name);

    public static int DownloadTextureSys_GetDicCount(string dir_name) => DownloadTextureSys.Instance.GetDicCount(dir_name);
}
