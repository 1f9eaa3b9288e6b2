namespace Client;

/// <summary>What the levels mean on the present kind of map.</summary>
public partial class QualitySys
{
    private const string Template = ".prefab";
    private const int FewestEffectsConstant = 903113;

    private readonly Dictionary<(int, int), ResQualitySetConfig> _rows = [];

    private static int MapKind => (int)(MapMgr.Instance?.CurrentMapType ?? 0);

    public ResQualitySetConfig? GetResQualitySetConfig(int mapType, int quality)
    {
        // Asked for in every frame: a key of the table would be garbage each time.
        if (!_rows.TryGetValue((mapType, quality), out var row)
            && (row = TableLoader.Instance.Find<ResQualitySetConfig>(new ResQualitySetConfigID { mapType = mapType, quality = quality })) != null)
        {
            _rows.Add((mapType, quality), row);
        }
        return row;
    }

    /// <summary>What replaces the ending of a resource at a level; empty for effects that are left out.</summary>
    public string GetResPathLastNameByQualtiyTypeAndLevel(QualityType qualityType, QualityLevel level)
    {
        if (RowAt((int)level) is not { } row)
        {
            return Template;
        }
        if (qualityType == QualityType.CameraEffect)
        {
            Log.Error("QualityType.CameraEffect can not use here");
        }
        return qualityType switch
        {
            QualityType.PlayerQuality => row.Player + Template,
            QualityType.UIQuality =>
                (TarvoWindowMgr.Instance?.GetMemoryOptmizePolicy().ShouldDestroyWindowOnClose() == true ? row.Player : row.UI) + Template,
            QualityType.SceneQuality => row.Scene + Template,
            QualityType.ParticleQuality => row.Particle switch { 0 => "", 1 => "_di" + Template, 3 => "_dadi" + Template, _ => Template },
            _ => Template,
        };
    }

    /// <summary>The variant of a resource for the level in force, or the next better one that exists.</summary>
    public string ModifyResourcePathByQualitySet(QualityType qualityType, string? normalResourcePath, bool needCheck, bool isNeedNormalResource)
    {
        if (!needCheck || normalResourcePath == null || normalResourcePath.LastIndexOf('.') < 1)
        {
            return normalResourcePath ?? "";
        }
        if (TryFindVariant(qualityType, LevelOf(qualityType), normalResourcePath, out var tried))
        {
            return tried;
        }
        if (ResourceManager.DebugLogEnable)
        {
            Log.Error($"model resPath:{tried} not find");
        }
        return qualityType == QualityType.ParticleQuality && !isNeedNormalResource ? "" : normalResourcePath;
    }

    /// <summary>A player's model in the variant for a level.</summary>
    public string ModifyPlayerResourcePathByQualitySet(int qualityLevel, string? normalResourcePath) =>
        normalResourcePath?.LastIndexOf('.') > 0 && TryFindVariant(QualityType.PlayerQuality, (QualityLevel)qualityLevel, normalResourcePath, out var found)
            ? found : normalResourcePath ?? "";

    /// <summary>The name of the model to show in a window.</summary>
    public string ModifyUIResourcePathByQualitySet(QualityType qualityType, RessType ressType, string resourceName, bool needCheck)
    {
        var full = ResourceMgr.GetRessTypePath(ressType, resourceName);
        if (needCheck && full.LastIndexOf('.') is > 0 and var dot)
        {
            full = full[..dot] + GetResPathLastNameByQualtiyTypeAndLevel(qualityType, LevelOf(qualityType));
            if (!ResourceManager.Instance.ContaintsResources(full)
                || !(StreammingPackageSys.IsStreammingPackageReady() || ResourceManager.Instance.PackageContainsResource(full)))
            {
                return resourceName;
            }
        }
        var variant = full.Contains("_di" + Template) ? "_di" : full.Contains("_mi" + Template) ? "_mi" : "";
        // A model whose own name ends like a variant is none.
        return full == ResourceMgr.GetRessTypePath(ressType, resourceName) ? resourceName : resourceName + variant;
    }

    /// <summary>Tries the variants from a level up to the high one; without success, the last that was tried.</summary>
    public bool TryFindVariant(QualityType qualityType, QualityLevel from, string path, out string tried)
    {
        tried = path;
        for (var level = from; level <= QualityLevel.High; level++)
        {
            tried = path[..path.LastIndexOf('.')] + GetResPathLastNameByQualtiyTypeAndLevel(qualityType, level);
            if (ResourceManager.Instance.ContaintsResources(tried))
            {
                return true;
            }
        }
        return false;
    }

    public bool CheckEnableCameraEffect(CameraEffectType type) => RowOf(QualityType.CameraEffect) is { } row && type switch
    {
        CameraEffectType.RadiaBlur => row.RadiaBlurEffect == 1,
        CameraEffectType.BlurOptimized => row.BlurOptimizedEffect == 1,
        CameraEffectType.Bloom => row.BloomEffect == 1,
        CameraEffectType.LightFlare => row.LightFlare == 1,
        _ => false,
    };

    public ShadowCondition GetShadowCondition()
    {
        var kind = (enPworldMapType)MapKind is enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace
            ? (int)enPworldMapType.enPworldMapType_MainCity : MapKind;
        return kind == 0 ? default : (ShadowCondition)(GetResQualitySetConfig(kind, GetQualityLevelByType(QualityType.CameraEffect))?.ShadowEffect ?? 0);
    }

    /// <summary>The hero's own model has variants too, since it is not the best one.</summary>
    public bool CheckSelfHighQualtiy() => RowOf(QualityType.PlayerQuality) is { SelfHighQuality: not 1 };

    /// <summary>The hero's own level, which may be better than that of others.</summary>
    public int GetSelfQualityLevel() => RowOf(QualityType.PlayerQuality)?.SelfHighQuality switch { 1 => 2, 2 => 1, _ => 0 };

    /// <summary>How many effects of skills may play at once.</summary>
    public int GetMaxSkillFxNum(QualityLevel level) =>
        ConstantsData.GetIntValue(FewestEffectsConstant + (int)(level is >= 0 and <= QualityLevel.High ? level : QualityLevel.Perfect));

    private ResQualitySetConfig? RowOf(QualityType kind) => RowAt(GetQualityLevelByType(kind));

    private ResQualitySetConfig? RowAt(int level) => MapKind == 0 ? null : GetResQualitySetConfig(MapKind, level);
}
