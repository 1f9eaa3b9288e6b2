/*
 * Lets scripts read game state, texts, constants and facts about the build, write to the log and
 * call back into C#. Nearly all members forward to a singleton or static class and hold no state,
 * so each read gives the value of that moment. Scripts reach these members by name, which makes a
 * rename or a changed parameter list a break for them, even where the spelling is odd. The
 * CallClientFunc family runs delegates that the client gave to a script and accepts null, while
 * Util_ThrowException goes the other way and raises an error from a script's text.
 */
namespace Client;

/// <summary>The game itself: texts, constants, the log and the edition.</summary>
public static partial class WrapSys
{
    public static float GameRoot_GameTime => GameRoot.m_gameTime;

    public static bool Constants_RELEASE => Constants.RELEASE;

    /// <summary>
    /// Can be null, so a caller has to check it before using the game root. GameRoot_GameTime and
    /// GameRoot_AskToQuit use static members and need no instance.
    /// </summary>
    public static GameRoot? GameRoot_GetInstance() => GameRoot.Instance;

    public static void GameRoot_AskToQuit() => GameRoot.AskToQuit();

    public static EGameStateType GameRoot_GetCurStateType() => GameStateMgr.Instance.GetCurStateType();

    /// <summary>Whether a player holds the chief's treasure.</summary>
    public static bool ShenjiangSys_IsConqueror(long rid) =>
        LuaRootSys.Instance.GetLuaSystem("ShenjiangSys")?.GetLuaBoolData("IsConquerorByRID", rid) == true;

    public static void OpenURL(string url) => Browser.Open(url);

    public static string TextData_GetText(int id) => TextData.GetText(id);

    /// <summary>Fills the gaps with the texts of a table under 1, 2, 3...</summary>
    public static string TextData_GetText(int id, string[] stringArray) => TextData.GetText(id, stringArray);

    /// <summary>
    /// Takes the pattern itself where the overload above looks it up by id; the gaps are filled
    /// from the array either way.
    /// </summary>
    public static string TextData_GetText(string text, string[] stringArray) => TextData.GetText(text, stringArray);

    public static float ConstantsData_GetValue(int id) => ConstantsData.GetValue(id);

    /// <summary>
    /// Formats with the invariant culture, so a fraction has a point on every machine: 0.5 gives
    /// "0.5" and not "0,5", and a script can turn it back into a number.
    /// </summary>
    public static string ConstantsData_GetValueStr(int id) => ConstantsData.GetValue(id).ToString(CultureInfo.InvariantCulture);

    public static int ConstantsData_GetIntValue(int id) => ConstantsData.GetIntValue(id);

    /// <summary>
    /// Asks CheckFunctionIsOn, while ConstansData_CheckConstantIsOn asks CheckConstantIsOn. The two
    /// are separate tests, so one can't stand in for the other.
    /// </summary>
    public static bool ConstantsData_CheckFunctionIsOn(int id) => ConstantsData.CheckFunctionIsOn(id);

    public static bool ConstansData_CheckConstantIsOn(int id) => ConstantsData.CheckConstantIsOn(id);

    public static string ConstantsData_GetSplitStrConstant() => ConstantsData.GetSplitStrConstant().ToString();

    public static void Util_Log(string str) => Log.Info(str);

    public static void Util_LogError(string str) => Log.Error(str);

    /// <summary>Only the editor shows these.</summary>
    public static void Util_Editor_LogError(string str) { }

    public static void Util_LogWarning(string str) => Log.Warning(str);

    public static void Util_SetParent(Node? trans, Node? childTrans) => TarvoUITools.SetParent(trans, childTrans);

    /// <summary>Runs an action that the script got from the client.</summary>
    public static void Util_CallClientFunc(Action? obj) => obj?.Invoke();

    /// <summary>
    /// Hands the argument over unchanged, null included. The action casts it if it needs a narrower
    /// type.
    /// </summary>
    public static void Util_CallClientFunc(Action<object?>? ac, object? arg) => ac?.Invoke(arg);

    public static void CallClientFunc(Action? ac) => ac?.Invoke();

    /// <summary>Answers a question that the client handed the script.</summary>
    public static void CallClientFunc(Action<bool>? ac, bool param) => ac?.Invoke(param);

    /// <summary>
    /// Throws a LuaException, the type that the other wrappers also use for errors a script has
    /// caused, so one handler can catch both.
    /// </summary>
    public static void Util_ThrowException(string exceptionStr) => throw new LuaException(exceptionStr);

    /// <summary>Whether the scripts hold something that was destroyed since.</summary>
    public static bool IsNil(object? value) => value == null;

    /// <summary>
    /// The parameter is typed as object, so this compares the reference itself; an == operator that
    /// a class defines for its own type isn't consulted.
    /// </summary>
    public static bool IsClientObjectNull(object? o) => o == null;

    public static int TarvoTools_GetCharacterCount(string str) => TarvoTools.GetCharacterCount(str);

    public static string TarvoTools_GetTextWithChannel(string text) => TarvoTools.GetTextWithChannel(text);

    public static int TarvoTools_SetDiscountLocalize(int discount, int unit = 1000) => TarvoTools.SetDiscountLocalize(discount, unit);

    /// <summary>
    /// Gives the same answer as Version_CheckIsVietnam, so a change to that check in Version
    /// reaches both names.
    /// </summary>
    public static bool NeedVnPvPActor() => Version.Instance.CheckIsVietnam();

    /// <summary>The build of one phone maker's store.</summary>
    public static bool CheckIsVOPChannel() => Version.Instance.GetCChid() == 107 && Version.Instance.GetChannel() is not (111000 or 130000);

    public static bool Version_CheckIsiOSOfficialPackage() => Version.Instance.CheckIsiOSOfficialPackage();

    public static int Version_GetCurrentSdkPlatform() => Version.Instance.GetCurrentSdkPlatform();

    public static string Version_GetPackagetVersion() => Version.Instance.GetPackagetVersion();

    public static int Version_GetPackageVersionInt() => Version.Instance.GetPackageVersionInt();

    public static bool Version_CheckIsQzPre() => Version.Instance.CheckIsQzPre();

    public static bool Version_CheckIsLuskPre() => Version.Instance.CheckIsLuskPre();

    public static bool Version_CheckIsPrePublish() => Version.Instance.CheckIsPrePublish();

    /// <summary>
    /// Forms a pair with the setter below, which takes no value from the script: Version itself
    /// settles what is stored.
    /// </summary>
    public static int Version_GetQuestionnaireBegineTime() => Version.Instance.GetQuestionnaireBegineTime();

    public static void Version_SetQuestionnaireBegineTime() => Version.Instance.SetQuestionnaireBegineTime();

    public static bool Version_GetQuestionnaireClicked() => Version.Instance.GetQuestionnaireClicked();

    public static void Version_SetQuestionnaireClicked(bool clicked) => Version.Instance.SetQuestionnaireClicked(clicked);

    public static bool Version_CheckNeedStreamPkg() => Version.Instance.CheckNeedStreamPkg();

    public static bool Version_CheckStreamPkgUpdate() => Version.Instance.CheckStreamPkgUpdate();

    public static bool Version_CheckIsRuvexChannel() => Version.Instance.CheckIsRuvexChannel();

    /// <summary>
    /// Answers from CheckIsIpaReplaseUI, not from a channel check of the same name. Search for that
    /// method when tracing where the answer comes from.
    /// </summary>
    public static bool Version_CheckIsVorn() => Version.Instance.CheckIsIpaReplaseUI();

    public static bool Version_CheckIsKorea() => Version.Instance.CheckIsKoreaChannel();

    public static bool Version_CheckIsKoreaGoogle() => Version.Instance.CheckIsKoreaGoogle();

    public static bool Version_CheckIsKoreaOneStore() => Version.Instance.CheckIsKoreaOneStore();

    public static bool Version_CheckIsOverSea() => Version.Instance.CheckIsOversea();

    public static bool Version_CheckIsEuropeAndAmerica() => Version.Instance.CheckIsEuropeAndAmerica();

    public static bool Version_CheckIsNewAmericaAndroid() => Version.Instance.CheckIsNewAmericaAndroid();

    public static bool Version_CheckIsArabic() => Version.Instance.CheckIsArabic();

    public static bool Version_CheckIsArab() => Version.Instance.CheckIsArab();

    public static bool Version_CheckIsPersia() => Version.Instance.CheckIsPersia();

    public static bool Version_CheckIsThailand() => Version.Instance.CheckIsThailand();

    public static bool Version_CheckIsVietnam() => Version.Instance.CheckIsVietnam();

    /// <summary>
    /// Asks the running operating system and not Version, so neither this nor Version_CheckIsIos
    /// depends on the channel. On Windows and Linux both are false, and a script needs a branch for
    /// that case.
    /// </summary>
    public static bool Version_CheckIsAndroid() => OperatingSystem.IsAndroid();

    public static bool Version_CheckIsIos() => OperatingSystem.IsIOS();

    /// <summary>There is no editor that the game runs in.</summary>
    public static bool Version_CheckIsEngineEditor() => false;
}
