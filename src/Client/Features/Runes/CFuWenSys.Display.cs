/*
 * Turns gem lines and attribute sets into display text, and manages the colours and model effects
 * of gems. Text for a line is tried first as one of the seven main attributes, through an AttrData
 * copy; if that yields nothing, the line's fuwenstate picks a reader and text ids from s_kinds.
 * Rates are stored in tenths of a percent and pass through ValueOf. Colours come from a packed
 * table that InitColor must unpack before GetColorByType can find any. Model effects are kept
 * under one root node per model and switched on or off rather than loaded again.
 */
namespace Client;

/// <summary>The texts, colours and effects of gems.</summary>
public sealed partial class CFuWenSys
{
    /// <summary>What a line says, by its kind: its value, the text of its name and that of its value, and whether it counts in tenths of a percent.</summary>
    private static readonly Dictionary<int, (Func<ResFuWenShuXing, int> Read, int Name, int Value, bool IsRate)> s_kinds = new()
    {
        [1] = (line => line.maxHP, 188013, 185049, false),
        [2] = (line => line.attack, 188012, 185048, false),
        [3] = (line => line.defense, 188014, 185050, false),
        [4] = (line => line.magicDefense, 188015, 185051, false),
        [5] = (line => line.crit, 188018, 185052, false),
        [6] = (line => line.hit, 188016, 185053, false),
        [7] = (line => line.dodge, 188017, 185054, false),
        [10] = (line => line.CritPerc, 188039, 185081, true),
        [11] = (line => line.HitPerc, 188037, 185082, true),
        [12] = (line => line.DodgePerc, 188038, 185083, true),
        [13] = (line => line.CritDamage, 188040, 185084, true),
        [14] = (line => line.EnDmg, 188041, 185085, true),
        [15] = (line => line.WkDmg, 188042, 185086, true),
        [16] = (line => line.pvpAttack, 188102, 185087, false),
        [17] = (line => line.pvpDef, 188101, 185088, false),
        [18] = (line => line.speed, 188043, 185089, true),
        [19] = (line => line.move, 188044, 185090, true),
    };

    /// <summary>
    /// Packed as red, green, blue, alpha from the highest byte down; the position in the array is
    /// the key that InitColor gives the colour. Inserting an entry in the middle would therefore
    /// shift the key of those behind it.
    /// </summary>
    private static readonly uint[] s_colours =
    [
        0xffffffff, 0xff0000ff, 0xc5fcffff, 0xffce3aff, 0x4bfc71ff, 0xfd7b47ff, 0x4b96fcff, 0xa74bffff, 0xeb0091ff, 0xffcb99ff,
        0x8efff8ff, 0xff72c2ff, 0xff9e60ff, 0xffd178ff, 0xbdffc7ff, 0x77b4baff, 0x7a95ffff, 0xda78ffff, 0xeb0091ff, 0x000000ff,
        0xffffffff, 0xe849493c, 0xff660373, 0xffaa03b1, 0x05ff2a53, 0x05eaff45, 0x0e3fff27, 0xab00eb71, 0xeb0091ff, 0x000000ff,
        0xffffffff, 0xff4d4dff, 0x5fbdbdff, 0xffe658ff, 0x64ff47ff, 0xff934dff, 0x534cffff, 0xb56fffff, 0x000000ff, 0xffcb99ff,
        0x8efff8ff, 0xff72c2ff,
    ];

    /// <summary>
    /// Keyed by position in s_colours, and empty until InitColor has run.
    /// </summary>
    public Dictionary<int, Color> m_colorDic { get; } = [];

    /// <summary>
    /// Copies only the numbers. The line's kind and condition have no place in the result, so
    /// EffectOf still reads those from the line itself.
    /// </summary>
    public static AttrData ResFuWenShuXingTransferAttrData(ResFuWenShuXing line) => new()
    {
        m_maxHP = line.maxHP,
        m_attack = line.attack,
        m_defense = line.defense,
        m_magicDefense = line.magicDefense,
        m_score = line.score,
        m_hit = line.hit,
        m_dodge = line.dodge,
        m_crit = line.crit,
        m_CritPerc = line.CritPerc,
        m_HitPerc = line.HitPerc,
        m_DodgePerc = line.DodgePerc,
        m_CritDamage = line.CritDamage,
        m_EnDmg = line.EnDmg,
        m_WkDmg = line.WkDmg,
        m_speed = line.speed,
        m_move = line.move,
        m_pvpAttack = line.pvpAttack,
        m_pvpDef = line.pvpDef,
    };

    /// <summary>What a gem gives in a piece, a line each: green where it counts, grey where it doesn't.</summary>
    public static string GetBaseAttrText(CFuWenData? gem, EquipPos pos, EquipData? piece, int nextLevel, bool isNeedShowAdd) =>
        gem?.m_baseData is not { } basis ? ""
        : string.Concat(basis.m_attList.Zip(CheckBaseAttrActivatedList(pos, basis.m_ID, piece), (line, counts) => (counts ? "[05d300]" : "[a1a1a1]")
            + EffectOf(line, isNeedShowAdd)
            + GetCondtionNotReachText(line.conditiontype, line.conditionvalue) + "\n"));

    /// <summary>Moonstones give none of the seven main attributes.</summary>
    private static string EffectOf(ResFuWenShuXing line, bool isNeedShowAdd)
    {
        // A line with a condition gets a single space because the condition's text follows
        // directly; without one, six spaces end the line.
        var gap = line.conditiontype != 0 ? " " : "      ";
        // An empty result means that none of the seven values was above zero, so the text is then
        // built from the line's fuwenstate instead.
        return GetAttrNameBase(ResFuWenShuXingTransferAttrData(line), 0, 0, isNeedShowAdd, gap, false, "+") is { Length: > 0 } basics ? basics
            : Instance.GetAttPlusStrByResFuWenShuXing(line) + gap;
    }

    /// <summary>
    /// Joins a text for each main attribute above zero, with changeFlagStr behind each. Zero and
    /// negative values leave no trace, so the result can be empty, which EffectOf relies on.
    /// </summary>
    public static string GetAttrNameBase(AttrData data, int curLevel, int nextLevel, bool isNeedShowAdd, string changeFlagStr, bool isNeedMaoHao, string addStr)
    {
        // The order must match the run of EnumText entries that starts at ET_HealthLine, since the
        // index is added to it: attack, at index 1, takes the entry right after health.
        int[] values = [data.m_maxHP, data.m_attack, data.m_defense, data.m_magicDefense, data.m_crit, data.m_hit, data.m_dodge];
        return string.Concat(values.Select((value, i) => value > 0
            ? TextData.GetText(EnumText.ET_HealthLine + i, (isNeedMaoHao ? ":" : "") + addStr, $"{value}") + changeFlagStr : ""));
    }

    /// <summary>
    /// Also used for lines whose condition is met; only the colour tells the two apart. Kind 1
    /// shows its value as a quality name, kinds 2 and 3 as a number, and others, such as 0 for no
    /// condition, add nothing.
    /// </summary>
    public static string GetCondtionNotReachText(int kind, int value) => kind switch
    {
        1 => TextData.GetText(185029, GetQualityColorName(value)),
        2 => TextData.GetText(185030, $"{value}"),
        3 => TextData.GetText(185031, $"{value}"),
        _ => "",
    };

    /// <summary>
    /// Several qualities share a name: 1 and 2, 3 and 4, 5 and 6, and 7 to 9. Quality 5, for
    /// example, reads text 1166. Outside 0 to 10 the result is empty.
    /// </summary>
    public static string GetQualityColorName(int quality) =>
        quality is >= 0 and <= 10 ? TextData.GetText(quality switch { 0 => 1161, <= 2 => 1162, <= 4 => 1164, <= 6 => 1166, <= 9 => 1168, _ => 1171 }) : "";

    /// <summary>
    /// Types 1 to 4 map to the texts 185013 to 185016; others give an empty string.
    /// </summary>
    public static string GetFuWenTypeText(int type) => type is >= 1 and <= 4 ? TextData.GetText(185012 + type) : "";

    /// <summary>Shows one effect of gems on a model and hides the others; none for an empty name.</summary>
    public static void AddFuWenDragFX(Node model, string effectName, float scale)
    {
        const string RootName = "FuWen_Root";
        if (TarvoUITools.TryGetTrans(model, "Root_node") is not { } body)
        {
            return;
        }
        // The root is looked up before one is made, so effects from earlier calls stay beneath it
        // and can be shown again.
        var root = body.FindDeep(RootName) ?? new Node(RootName, body) { Layer = model.Layer };
        // Hiding all children first ensures that at most the one chosen below ends up visible.
        foreach (var child in root.Children)
        {
            child.SetActive(false);
        }
        // With an empty name the root itself is activated while its children stay hidden.
        // Otherwise an effect loaded earlier is found by name and shown without a new load or a
        // second scaling.
        if ((effectName == "" ? root : root.FindDeep(effectName)) is { } known)
        {
            known.SetActive(true);
        }
        else if (ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, effectName, RessStorgeType.RST_Never) is Node effect)
        {
            // The name is what FindDeep looks for on the next call; without it the same effect
            // would be loaded again each time.
            effect.Name = effectName;
            WindowRoot.SetParentAndReset(effect, root);
            effect.SetLayer(model.Layer, true);
            // The factors multiply the present values, so this may run only once per instance: at
            // scale 2 a size of 0.5 becomes 1. An effect shown again keeps the scale of its first
            // load.
            foreach (var particles in effect.GetAllBelow<ParticleSystem>(withInactive: true))
            {
                particles.StartSize *= scale;
                particles.StartSpeed *= scale;
                particles.Gravity *= scale;
            }
            effect.SetActive(true);
        }
    }

    /// <summary>
    /// Passes an empty name, so it hides the effects on the model and loads nothing. A null or
    /// destroyed model is ignored.
    /// </summary>
    public void CheckAndAddSelfFuWenDragBuffFx(Node? model, float scale = 1)
    {
        if (model is { IsDestroyed: false })
        {
            AddFuWenDragFX(model, "", scale);
        }
    }

    /// <summary>Name and bare value.</summary>
    public List<string> GetAttListByResFuWenShuXing(ResFuWenShuXing line) =>
        s_kinds.TryGetValue(line.fuwenstate, out var kind) ? [NameOf(kind.Name), $"{kind.Read(line)}"] : [];

    /// <summary>
    /// Puts the number in as given, without turning rates into percent; an unknown kind gives an
    /// empty string.
    /// </summary>
    public string GetAttStrByResFuWenShuXing(int kind, int number) => s_kinds.TryGetValue(kind, out var known) ? $"{NameOf(known.Name)}{number}" : "";

    /// <summary>
    /// A null line gives null, an unknown kind an empty string.
    /// </summary>
    public string? GetAttStrByResFuWenShuXing(ResFuWenShuXing? line) =>
        line == null ? null : s_kinds.TryGetValue(line.fuwenstate, out var kind) ? NameOf(kind.Name) + ValueOf(kind.Read(line), kind.IsRate) : "";

    /// <summary>
    /// The formatted value is an argument of the kind's value text, so the wording around it comes
    /// from the text table. Null and unknown kinds behave as in GetAttStrByResFuWenShuXing.
    /// </summary>
    public string? GetAttPlusStrByResFuWenShuXing(ResFuWenShuXing? line) =>
        line == null ? null : s_kinds.TryGetValue(line.fuwenstate, out var kind) ? TextData.GetText(kind.Value, ValueOf(kind.Read(line), kind.IsRate)) : "";

    /// <summary>Name and value of each main attribute that the set has.</summary>
    public List<string> AttributeSetToList(AttributeSet set)
    {
        (int Value, int Name)[] all = [(set.attack, 188012), (set.hp, 188013), (set.defense, 188014), (set.hit, 188016), (set.crit, 188018),
            (set.dodge, 188017), (set.magicDefense, 188015)];
        // The list is flat, so readers must step through it in twos.
        return [.. all.Where(attr => attr.Value > 0).SelectMany(attr => (string[])[NameOf(attr.Name), $"{attr.Value}"])];
    }

    /// <summary>Name, value and limit of each rate that the set has.</summary>
    public List<string> AttributeSetToList2(AttributeSet set)
    {
        (int Value, int Name, int Limit)[] all =
        [
            (set.critRate, 188039, 330012), (set.hitRate, 188037, 330010), (set.dodgeRate, 188038, 330011), (set.critValueRate, 188040, 330013),
            (set.addDamage, 188041, 330014), (set.reduceDamage, 188042, 330015), (set.attackSpeedAdd, 188043, 330016), (set.moveSpeedAdd, 188044, 330017),
            (set.strength, 188102, 0), (set.toughness, 188101, 0),
        ];
        // Flat list in steps of three. A rate of 125 with a limit of 500 gives the name, "12.5%"
        // and "50%".
        return [.. all.Where(attr => attr.Value > 0).SelectMany(attr =>
        {
            // Limit id 0 marks a plain number without a limit, so no constant is looked up and the
            // value isn't shown as a percentage.
            var most = attr.Limit == 0 ? 0 : ConstantsData.GetIntValue(attr.Limit);
            return (string[])[NameOf(attr.Name), ValueOf(attr.Value, attr.Limit != 0), most > 0 ? ValueOf(most, true) : "0"];
        })];
    }

    /// <summary>
    /// Clears first, so it can run again without leaving old entries.
    /// </summary>
    public void InitColor()
    {
        m_colorDic.Clear();
        foreach (var (type, rgba) in s_colours.Index())
        {
            // Shifts bring each channel to the low byte, the cast cuts off the rest, and 255
            // becomes 1. Entry 3, 0xffce3aff, gives 1, 206/255, 58/255 and 1.
            m_colorDic[type] = new((rgba >> 24) / 255f, (byte)(rgba >> 16) / 255f, type == 7 ? 85 / 84f : (byte)(rgba >> 8) / 255f, (byte)rgba / 255f);
        }
    }

    /// <summary>The colour of a kind of gem; 30 more is that of its light.</summary>
    public Color GetColorByType(int colorType)
    {
        if (m_colorDic.TryGetValue(colorType, out var colour))
        {
            return colour;
        }
        Log.Error("No Gem Color Type");
        // Falls back to colour 1; before InitColor even that is missing and the default Color
        // results.
        return m_colorDic.GetValueOrDefault(1);
    }

    /// <summary>
    /// Keeps what stands before the first separator; a text without one is returned whole.
    /// </summary>
    private static string NameOf(int textId) => TextData.GetText(textId).Split(ConstantsData.GetSplitStrConstant())[0];

    /// <summary>
    /// 125 becomes "12.5%" and 120 becomes "12%"; the invariant culture keeps the decimal point the
    /// same on every system.
    /// </summary>
    private static string ValueOf(int value, bool isRate) => isRate ? FormattableString.Invariant($"{value / 10f}%") : $"{value}";
}
