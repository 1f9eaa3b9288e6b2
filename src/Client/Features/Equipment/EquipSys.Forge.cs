namespace Client;

/// <summary>What the forge can do with a piece, and what that costs. The server decides; these are for buttons, prices and dots.</summary>
public sealed partial class EquipSys
{
    private const int StrengthenFunction = 61, PolishFunction = 62, StarUpFunction = 63, MakeFunction = 64, DevourFunction = 66;
    private const int ExpShareConstant = 50020, MakeMenusText = 2610206, MostPolishAttributes = 5;

    private readonly Dictionary<int, List<ComposeEquip>> dicComposeTableData = [], dicComposeTableDataType = [];

    /// <summary>The first level of each menu of recipes.</summary>
    public List<int> EquipMenus { get; private set; } = [];

    public static ResItem? GetEquipConfig(int id) => TableLoader.Instance.Find<ResItem>(id);

    public static int getEquipMaxLevel(int id) => GetEquipConfig(id)?.maxLevel ?? -1;

    public static EquipUpgrade? GetEquipUpgradeConfig(int level) => TableLoader.Instance.Find<EquipUpgrade>(level);

    public static EquipAwake? GetEquipStarUpTableData(EquipAwakeID key) => TableLoader.Instance.Find<EquipAwake>(key);

    public static EquipXilian? GetEquipPolishTableData(int id) => TableLoader.Instance.Find<EquipXilian>(id);

    public static ComposeEquip? GetEquipComposeTableData(int key) => TableLoader.Instance.Find<ComposeEquip>(key);

    public static ResBuff? GetEquipBuffTableData(int id) => TableLoader.Instance.Find<ResBuff>(id);

    public static ResWeaponSeries? GetWeaponUnlockConfig(int id) => TableLoader.Instance.Find<ResWeaponSeries>(id);

    public static string GetAttrStrById(int id) => TableLoader.Instance.Find<ResEquipxilianshuxing>(id)?.name ?? "";

    public static string GetAttrIcon(int id) => TableLoader.Instance.Find<ResEquipxilianshuxing>(id)?.icon ?? "";

    public static string GetAttrValueStr(int id, int value) => IsPerMille(id) ? $"{value / 10f}%" : $"{value}";

    public static string GetAttrDoubleValueStr(int id, double value) => IsPerMille(id) ? $"{value / 10:f2}%" : $"{(long)value}";

    /// <summary>The values that are above 0, by the ids of their attributes.</summary>
    public static TarvoDictionary<int, int> CalAttrs(
        int hp, int attack, int defense, int magicDefense, int crit, int hit, int dodge, int shuxing8 = 0, int shuing9 = 0, int HitPerc = 0,
        int DodgePerc = 0, int CritPerc = 0, int CritDamage = 0, int EnDmg = 0, int WkDmg = 0, int speed = 0, int move = 0, int shuxing18 = 0,
        int shuxing19 = 0, int pvpAttack = 0, int pvpDef = 0)
    {
        (int Id, int Value)[] all =
        [
            (1, attack), (2, hp), (3, defense), (4, magicDefense), (5, hit), (6, dodge), (7, crit), (10, CritPerc), (8, HitPerc), (9, DodgePerc),
            (11, CritDamage), (12, EnDmg), (13, WkDmg), (18, pvpAttack), (19, pvpDef), (14, speed), (16, move),
        ];
        var attrs = new TarvoDictionary<int, int>();
        foreach (var (id, value) in all.Where(attr => attr.Value > 0))
        {
            attrs.Add(id, value);
        }
        return attrs;
    }

    public static TarvoDictionary<int, int> CalAttrByItem(ResItem row) =>
        CalAttrs(row.maxHP, row.attack, row.defense, row.magicDefense, row.crit, row.hit, row.dodge);

    public static TarvoDictionary<int, int> CalAttrByItem(EquipData piece)
    {
        var total = piece.m_totalAttr;
        return CalAttrs(total.hp, total.attack, total.defense, total.magicDefense, total.crit, total.hit, total.dodge);
    }

    /// <summary>What a polish attribute is worth.</summary>
    public static int GetPolishScore(int key, int value) => TableLoader.Instance.Find<ResEquipxilianshuxing>(key)?.PowerOf(value) ?? 0;

    /// <summary>The colour of a polish attribute, by where it lies between the worst and the best.</summary>
    public static int GetPolishQuality(int equipId, int attrId, int value)
    {
        if (GetEquipPolishTableData(equipId) is not { } row)
        {
            return 1;
        }
        var share = (float)(GetPolishScore(attrId, value) - row.lowerlimit) / (row.upperlimit - row.lowerlimit);
        return float.IsNaN(share) ? 10 : ((int[])[0, 1, 3, 5, 7])[Instance.PolishAttrQuaLimit.Count(limit => limit <= share)];
    }

    public static int CalcSellPrice(EquipData? piece, bool configPrice) => piece?.m_tableData is { } row
        ? row.PriceAt(TableLoader.Instance, piece.m_strengthLv, piece.m_exp) - (configPrice ? 0 : row.price) : 0;

    public static int CalcSellPrice(List<EquipData> pieces, bool configPrice) => pieces.Sum(piece => CalcSellPrice(piece, configPrice));

    public static bool CheckCanSell(EquipData? piece) => piece is { m_equipID.case_id: not 0 };

    public static int CalcExpProvide(EquipData material)
    {
        if (material.m_tableData is not { } row)
        {
            return 0;
        }
        var share = ConstantsData.GetValue(ExpShareConstant);
        var spent = Enumerable.Range(0, Math.Max(material.m_strengthLv, 0)).Sum(level => GetEquipUpgradeConfig(level)?.exp ?? 0);
        return row.exp + (int)(spent * row.costc * share) + (int)(material.m_exp * share);
    }

    public static int CalcStrengthMoney(EquipData material, EquipData target) => CalcStrengthMoney(CalcExpProvide(material), target);

    public static int CalcStrengthMoney(int exp, EquipData target)
    {
        float factor = target.m_tableData?.costc ?? 0, money = 0;
        for (int level = target.m_strengthLv, has = target.m_exp; exp > 0 && GetEquipUpgradeConfig(level) is { } step; level++, has = 0)
        {
            int need = (int)(step.exp * factor), added = Math.Min(exp, need - has);
            money += need > 0 ? (float)added / need * step.cost : step.cost;
            exp -= added;
        }
        return (int)(money * factor);
    }

    /// <summary>So much experience doesn't take the piece beyond what the hero's level allows.</summary>
    public static bool CanAddExp(EquipData? piece, int exp)
    {
        if (piece?.m_tableData is not { } row || exp < 1)
        {
            return piece?.m_tableData != null;
        }
        var step = GetEquipUpgradeConfig(piece.m_strengthLv);
        var rest = piece.m_exp + exp;
        while (step != null && (rest -= (int)(step.exp * row.costc)) > 0 && GetEquipUpgradeConfig(step.ID + 1) is { } next)
        {
            step = next;
        }
        return HeroLevel >= step?.level;
    }

    public static bool CheckHasEnoughMoneyStrength(int exp, EquipData piece) => PackSys.Instance.GetMoney() >= CalcStrengthMoney(exp, piece);

    public static List<int> GetMenusByText(int textId) =>
        [.. TextData.GetText(textId).Split(',').Select(part => int.TryParse(part, out var level) ? level : (int?)null).OfType<int>()];

    public static int GetDiffCostItem(tarvo_resource.Item cost) => Math.Max(cost.num - PackSys.Instance.GetSPItemCountByID(cost.id), 0);

    /// <summary>0 possible, 1 no piece, 2 not open, 3 at its end or not worn, 4 no material, 5 no money; before a new step 6 no material, 7 possible.</summary>
    public int CheckIfEnhanceEquipState(EquipData? piece)
    {
        if (piece == null || !HasReached(StrengthenFunction))
        {
            return piece == null ? 1 : 2;
        }
        if (piece.m_pos == 0 || piece.m_strengthLv >= getEquipMaxLevel(piece.m_equipID.equip_id)
            || GetEquipUpgradeConfig(piece.m_strengthLv) is not { } step || GetEquipUpgradeConfig(piece.m_strengthLv + 1) is not { } next)
        {
            return 3;
        }
        var fee = GetEquipConfig(step.luckyid) == null ? null : FeeFor(step.luckyid, step.lucknum);
        return step.step != next.step ? (fee == null ? 6 : 7) : fee == null ? 4 : PackSys.Instance.GetMoney() < step.cost + fee ? 5 : 0;
    }

    public bool CheckIfEnhanceEquip(EquipData? piece) => CheckIfEnhanceEquipState(piece) is 0 or 7;

    /// <summary>0 possible, 1 not for this piece, 2 not open, 3 at its end, 4 no material.</summary>
    public int CheckIfStarUpEquipState(EquipData? piece) =>
        piece?.m_tableData is not { ID: > 0 } row ? 1
        : !HasReached(StarUpFunction) ? 2
        : piece.m_awake >= Math.Min(MaxStarLevel, row.starmax) ? 3
        : GetEquipStarUpTableData(new() { awakeID = row.awakeID, star = piece.m_awake }) is not { } star ? 1
        : star.equip.Exists(cost => FeeFor(cost.id, cost.num) == null) ? 4
        : 0;

    public bool CheckIfStarUpEquip(EquipData? piece) => CheckIfStarUpEquipState(piece) == 0;

    public bool CheckCanAwakeInConfig(EquipData? piece) => piece?.m_tableData?.ID > 0;

    public bool CheckCanPhage(EquipData? piece) => piece?.m_tableData is { } row && piece.m_soul_eater < row.maxdevour && HasReached(DevourFunction)
        && TableLoader.Instance.Find<equipDevour>(new ResequipDevourID { type = row.pos, level = piece.m_soul_eater + 1 }) is { item: [var cost, ..] }
        && PackSys.Instance.GetSPItemCountByID(cost.id) >= cost.num;

    /// <summary>A spare piece has a polish attribute that the worn one could use.</summary>
    public bool CheckEquipCanPolish(EquipData? candidate, bool checkDiffPolish)
    {
        if (candidate is not { m_tableData: { } row, m_pos: 0 } || !HasReached(PolishFunction))
        {
            return false;
        }
        var receiver = !IsWeapon(candidate) ? GetEquipedEquip((EquipPos)row.pos) : IsSameSeries(Second, candidate) ? Second : IsSameSeries(Main, candidate)
            ? Main : null;
        if (receiver?.m_tableData is not { } worn || worn.equiplevel < row.equiplevel)
        {
            return false;
        }
        var has = receiver.GetPolishAttrsDic();
        return candidate.GetPolishAttrsDic()
            .Any(offer => has.ContainsKey(offer.Key) ? has[offer.Key] < offer.Value : !checkDiffPolish || CheckPoAttrBetter(has, offer));
    }

    public bool CheckPoAttrBetter(TarvoDictionary<int, int> worn, KeyValuePair<int, int> attribute) =>
        worn.Count < MostPolishAttributes || worn.Any(own => GetPolishScore(own.Key, own.Value) < GetPolishScore(attribute.Key, attribute.Value));

    public void InitEquipMakeMenus()
    {
        EquipMenus = GetMenusByText(MakeMenusText);
        InitComposeEquipTableData();
    }

    public void InitComposeEquipTableData()
    {
        foreach (var level in dicComposeTableData.Count == 0 ? EquipMenus : [])
        {
            dicComposeTableData[level + 1] = GetComposes(level, 1);
            dicComposeTableData[level + 2] = GetComposes(level, 2);
        }
    }

    /// <summary>The recipes of ten levels; type 1 is weapons, 2 armour.</summary>
    public List<ComposeEquip> GetComposes(int level, int type) => dicComposeTableData.GetValueOrDefault(level + type)
        ?? GetComposesByType(type).FindAll(recipe => GetEquipConfig(recipe.ID)!.equiplevel - level is >= 0 and < 10);

    public List<ComposeEquip> GetComposesByType(int type) => dicComposeTableDataType.TryGetValue(type, out var known) ? known : dicComposeTableDataType[type] =
        [.. TableLoader.Instance.All<ComposeEquip>()
            .Where(recipe => GetEquipConfig(recipe.ID) is { } made && (made.pos == (int)EquipPos.MainWeapon ? 1 : 2) == type)];

    public bool CheckEquipCanCompose(ComposeEquip recipe)
    {
        long? budget = WrapSys.PackSys_GetMoney();
        return HeroLevel >= GetEquipConfig(recipe.ID)?.equiplevel && HasReached(MakeFunction)
            && recipe.cost.TrueForAll(cost => (budget -= FeeFor(cost.id, cost.num)) >= 0);
    }

    public bool CheckEquipCanCompose(List<ComposeEquip> recipes) => recipes.Exists(CheckEquipCanCompose);

    public bool CheckEquipCanCompose(int level, int type) => CheckEquipCanCompose(GetComposes(level, type));

    public bool CheckEquipCanComposeByType(int type) => CheckEquipCanCompose(GetComposesByType(type));

    public bool CheckEquipComposeRedPoint() =>
        GuildSys.Instance.CheckHasJoinGuild() && dicComposeTableData.Any(menu => menu.Key <= HeroLevel && CheckEquipCanCompose(menu.Value));

    public bool CheckCanCompound(WeaponBagItem entry) => Array.Exists(TableLoader.Instance.All<Compose>(), recipe =>
        recipe.cost.Exists(cost => cost.id == entry.m_item?.ID)
        && recipe.cost.TrueForAll(cost => (cost.id == entry.m_item?.ID ? entry.m_num : PackSys.Instance.GetSPItemCountByID(cost.id)) >= cost.num));

    public bool CheckCanCompound(List<WeaponBagItem> entries) => entries.Exists(CheckCanCompound);

    private static bool IsPerMille(int id) => TableLoader.Instance.Find<ResEquipxilianshuxing>(id)?.grade == 2;

    /// <summary>The gold for composing what is missing of a material; null when so many can't be had.</summary>
    private static int? FeeFor(int id, int count) => WrapSys.PackSys_ComposeItem(id, count) is [var available, var fee, ..] && available >= count ? fee : null;
}
