using System.Text.RegularExpressions;

namespace Client;

public partial class WindowRoot
{
    /// <summary>For 3 to 17 open places of a formation, the slots that they are drawn on.</summary>
    private static readonly int[][] s_phalanxSlots =
    [
        [6, 1, 3],
        [13, 4, 17, 8],
        [6, 11, 7, 17, 8],
        [5, 6, 15, 4, 2, 10],
        [5, 6, 15, 1, 4, 3, 10],
        [5, 6, 15, 8, 9, 10, 17, 3],
        [6, 7, 8, 9, 10, 3, 4, 12, 14],
        [6, 7, 8, 9, 10, 3, 5, 12, 14, 17],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 13, 2],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 13, 15, 16],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 15, 16, 2, 1],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 13, 14, 15, 2, 11],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 13, 14, 15, 16, 17, 1],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 13, 14, 15, 16, 17, 2, 11],
        [6, 7, 8, 9, 10, 3, 4, 5, 12, 13, 14, 15, 16, 17, 2, 11, 1],
    ];

    public static string GetStrColor(int NO) => NO switch { 1 => "[ffae00]", 2 => "[d51ddc]", 3 => "[42ea00]", _ => "[d1ddec]" };

    public static string GetColorStrByFlowerIndex(int index) => index switch { 2 => "[26d4df]", 3 => "[fe6d2d]", _ => "[0eef48]" };

    /// <summary>By a rune's level.</summary>
    public static Color GetFuWenColor(int index) => index switch
    {
        1 => GetColor(75, 252, 113),
        2 => GetColor(255, 0, 0),
        3 => GetColor(253, 123, 71),
        4 => GetColor(75, 150, 252),
        5 => GetColor(167, 75, 255),
        6 => GetColor(255, 206, 58),
        7 => GetColor(197, 252, 255),
        _ => new(0, 0, 0, 0),
    };

    /// <summary>Of parts from 0 to 255.</summary>
    public static Color GetColor(float r, float g, float b) => new(FloatInLimit(r, 0, 255) / 255, FloatInLimit(g, 0, 255) / 255, FloatInLimit(b, 0, 255) / 255);

    public static float FloatInLimit(float num, float bottom_num, float top_num) => num < bottom_num ? bottom_num : Math.Min(num, top_num);

    /// <summary>The currencies that have a small icon of their own.</summary>
    public static bool HasIcon1(int id) => id is 100000 or 100010 or 100030 or 100040 or 100050 or 100060 or 100070 or 100090;

    public static void SetGender(Node? gender, int sex) => SetLabel(gender, sex == 1 ? "[26d4df]♂" : "[f51414]♀");

    public static void SetVipLevelUI(Node? bgTrans, Node? lvTrans, int vipLv)
    {
        if (bgTrans == null || lvTrans == null || vipLv < 1)
        {
            return;
        }
        var ground = TableLoader.Instance.Find<VIP>(vipLv)?.vipBGicon ?? "";
        bgTrans.SetActive(ground.Length > 0);
        SetSpriteFromSelfAtlas(bgTrans, ground);
        SetLabel(lvTrans, $"V{vipLv}");
    }

    /// <summary>To stand behind the hero's name.</summary>
    public static string GetFormatGuildNameStr() => GuildSys.Instance.GetGuildName() is { Length: > 0 } guild ? $"  [26d4df]<{guild}>" : "";

    /// <summary>Has the die drawn over this window, by its own camera and light.</summary>
    public void SetDiceLayer(Node modelTrans)
    {
        var layer = TarvoUILayerMgr.GetLayerByType(LayerType.UI_3DItem);
        SetLayer(modelTrans, layer);
        GetTrans(modelTrans, "saiziLight")?.Get<Light>()?.LayerMask = 1 << layer;
        if (GetTrans(modelTrans, "saiziCam")?.Get<Camera>() is { } camera)
        {
            camera.LayerMask = 1 << layer;
            TarvoTools.SetCameraDepth(camera, (m_cameraStruct?.m_depth ?? 0) + 1);
        }
    }

    /// <param name="scaleVec">Speed, size and gravity.</param>
    public static void ScaleParticle(Node gb, Vector3 scaleVec) =>
        gb.GetAllBelow<ParticleSystem>()
            .ForEach(particles => (particles.StartSpeed, particles.StartSize, particles.Gravity) = (scaleVec.X, scaleVec.Y, scaleVec.Z));

    public static void AutoSizeParticle(Node gb, float size)
    {
        foreach (var particles in gb.GetAllBelow<ParticleSystem>())
        {
            particles.StartSpeed *= size;
            particles.StartSize *= size;
            particles.Gravity *= size;
        }
    }

    /// <summary>Fills an empty map from the number of open places to their slots.</summary>
    public static void InitPhalanxPosMap(Dictionary<int, List<int>> posMap)
    {
        if (posMap.Count == 0)
        {
            Array.ForEach(s_phalanxSlots, slots => posMap[slots.Length] = [.. slots]);
        }
    }

    /// <summary>A value with two factors in thousandths.</summary>
    public static int GetTotal(int levelBuf, int basic, int starBuf) => (int)(starBuf * Constants.VALUE_RATIO * (basic * (levelBuf * Constants.VALUE_RATIO)));

    /// <summary>Shows on a bar how far the hero is on his way to the next level.</summary>
    public static void ShowExperience(Node? bar)
    {
        SetSlider(bar, CAccMgr.Instance.GetExpSliderFloat());
        SetLabel(bar?.Find("label"), CAccMgr.Instance.GetExpText());
    }

    /// <summary>Turns every colour of a text white.</summary>
    public static string RemoveColorStr(string str) => ColorTag().Replace(str, "[ffffff]");

    [GeneratedRegex(@"\[[^\[\]]{6}\]")]
    private static partial Regex ColorTag();
}
