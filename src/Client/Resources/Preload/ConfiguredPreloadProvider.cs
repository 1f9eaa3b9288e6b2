/*
 * Goes through the preload table, drops the rows that do not fit the device, quality level or map
 * in the context, and registers the rest for loading and, where a count is given, for preparing
 * instances.
 */
using static Client.PreloadCollector;

namespace Client;

/// <summary>The rows of the preload table that fit the device and the map.</summary>
public sealed class ConfiguredPreloadProvider : PreloadProvider
{
    public override bool CheckNeedLoadWhenGameStart() => true;

    /// <summary>
    /// Translates the map type into the table's own numbers: 1 for the main city, 2 for a single
    /// fuben, 3 for all others.
    /// </summary>
    public static int GetPreloadMapType(enPworldMapType mType) =>
        mType switch { enPworldMapType.enPworldMapType_MainCity => 1, enPworldMapType.enPworldMapType_SingleFuben => 2, _ => 3 };

    public override void Collect(PreloadResourceCollector c, PreloadContext ctx)
    {
        var (isLow, isGuide) = (ctx.IsLowMemoryDevice, ctx.IsGuideLevel);
        foreach (var row in TableLoader.Instance.All<ResPreload>())
        {
            // One failed condition drops the row. Zero in a map column means any map, but Quality
            // 0 is a real level and only a negative one fits all.
            if (row.SpecialUse > 0
                || isGuide && row.IsGuideLevelNeed == 0
                || isLow && row.EnableOnLowMmeoryDevice == 0
                || row.Quality >= 0 && row.Quality != ctx.qualityLevel
                || row.MapType > 0 && row.MapType != GetPreloadMapType(ctx.mapType)
                || row.MapId > 0 && row.MapId != ctx.mapId
                || row.MapLevelId > 0 && row.MapLevelId != ctx.mapLevelId)
            {
                continue;
            }
            // Only one kind of phone is so short of memory that rows may be dropped again.
            var isPermanent = row.IsPermennent >= 1 || Version.Device != DevicePlatform.Ios;
            c.Collect2PreLoad(row.Path, isPermanent ? CacheType.Permanent : CacheType.Normal, true);
            if (row.PrewarmNum >= 1)
            {
                // The last argument follows the cache type: true only for rows that are not
                // permanent.
                c.Collect2PreWarm(row.Path, row.PrewarmNum, row.ResType < 1 ? PreWarmType.Other : PreWarmType.ActorModel, !isPermanent);
            }
        }
    }
}
