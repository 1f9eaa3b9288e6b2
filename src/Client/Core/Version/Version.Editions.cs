namespace Client;

public sealed partial class Version
{
    private static bool OnAndroid => Device == DevicePlatform.Android;

    private static bool OnIos => Device == DevicePlatform.Ios;

    /// <summary>The language whose edition a developer looks at.</summary>
    private static string? Tried => TableLoader.LanguageID == 0 ? null : TableLoader.LanguageCode;

    /// <summary>The channel id: which store and publisher this build is for.</summary>
    public int GetChannel() => m_versionData.platform;

    public bool CheckIsVietnam() => GetChannel() is >= 300000 and <= 300003 || Tried == "vn";

    public bool CheckIsThailand() => GetChannel() is >= 809000 and <= 810000 || Tried == "th";

    public bool CheckIsKoreaChannel() => GetChannel() is >= 666000 and <= 667777 || Tried == "kr";

    public bool CheckIsKoreaGoogle() => GetChannel() == 666001 || Tried == "kr";

    public bool CheckisKoreaIos() => GetChannel() == 666004;

    public bool CheckIsKoreaOneStore() => GetChannel() == 666005;

    public bool CheckIsEuropeAndAmerica() => GetChannel() is >= 888000 and <= 888199 || Tried == "en";

    public bool CheckIsNewAmericaAndroid() => GetChannel() == 888104;

    public bool CheckIsArab() => GetChannel() is 888201 or 888202 || Tried == "ar";

    public bool CheckIsPersia() => GetChannel() is 888203 or 888204 || Tried == "ir";

    public bool CheckIsArabic() => CheckIsArab() || CheckIsPersia();

    public bool CheckIsOversea() => GetChannel() is >= 200000 and <= 899999 || Tried is not (null or "zh-CN");

    public bool CheckIsVellinChannel() => GetChannel() is (>= 100000 and <= 199999) or (>= 901001 and <= 999999);

    public bool CheckIsChinaChannel() => CheckIsVellinChannel() || GetChannel() is 900000 or 901000;

    public bool CheckIsRuvexChannel() => GetChannel() is >= 100 and <= 1000;

    public bool CheckIsPemmard() => GetChannel() is 176000 or 177000;

    public bool CheckIsGorm() => GetChannel() is 115000 or 135000;

    public bool CheckIsKelb() => GetChannel() is 115000 or 135000 or 122000 or 145000 or 134000 or 133000 or 179000 or 180000;

    public bool CheckIsFarrow() => GetChannel() is 165000 or 166000 or 908000 or 912000 or 913000 or 914000 or 915000;

    public bool CheckIsVeskar() => GetChannel() is 919000 or 920000 or 921000 or 923000;

    public bool CheckIsIpaReplaseUI() => GetChannel() is 168000 or 189000 or 192000;

    /// <summary>A release build that a phone's store has under review.</summary>
    public bool CheckIsPrePublish() =>
        Constants.RELEASE && Constants.M_IS_IOS_PRE && m_isPrePublish
        && (OnIos || (OnAndroid && (CheckIsVietnam() || CheckIsArab() || CheckIsPersia())));

    public bool CheckIsAndroid() => Constants.RELEASE && m_isPrePublish && OnAndroid;

    public bool CheckStreamPkgUpdate() => OnIos && Constants.IS_SMALL_PKG;

    public bool CheckIsiOSSmallPackMode() => CheckStreamPkgUpdate();

    public bool CheckNeedStreamPkg() => CheckIsPrePublish() && CheckStreamPkgUpdate();

    public bool CheckiOSPrePublishSmallPack() => CheckNeedStreamPkg();

    public bool CheckIsBakIPA() => OnIos && GetChannel() != 101000;

    public bool CheckISBakIpaPre() => CheckIsBakIPA() && CheckIsPrePublish();

    public bool CheckIsiOSOfficialPackage() => OnIos && GetChannel() is not (115000 or 135000 or 137000 or 160000);

    public bool CheckIsTamskIpa() => OnIos && GetChannel() is (157000 or 158000);

    public bool CheckIsLuskPre() => CheckIsPrePublish() && GetChannel() == 189000;

    public bool CheckIsQzPre() => false;
}
