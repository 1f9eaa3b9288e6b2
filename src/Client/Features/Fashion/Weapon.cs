namespace Client;

/// <summary>An ornament at one level. It never changes, and two of one ornament are equal whatever their levels.</summary>
[ScriptVisible]
public sealed class Weapon
{
    public readonly WeaponId ID;

    private readonly ResWeapon _model;
    private readonly ResWeaponStrong _upGrade;

    private Weapon(WeaponId id, ResWeapon model, ResWeaponStrong upGrade) => (ID, _model, _upGrade) = (id, model, upGrade);

    public int giveornot => _model.giveornot;
    public int type => _model.type;
    public int set => _model.set;
    public int qualityid => _model.qualityid;
    public int weaponKind => _model.weaponKind;
    public int damtype => _model.damtype;
    public int femaleModelScale => _model.femaleModelScale;
    public string icon => _model.icon;
    public string head => _model.head;
    public string name => _model.name;
    public string describ => _model.describ;
    public string weapondescrib => _model.weapondescrib;
    public string effectdescrib => _model.effectdescrib;
    public string prefabRight => _model.prefabRight;
    public string prefabLeft => _model.prefabLeft;

    /// <summary>The hero's level that this form needs.</summary>
    public int openLevel => _model.level;
    public int modelEquipLevel => _model.equiplevel;

    public int hp => (int)(_model.hp * _upGrade.hp);
    public int attack => (int)(_model.attack * _upGrade.attack);
    public int defense => (int)(_model.defense * _upGrade.defense);
    public int magicDefense => (int)(_model.magicDefense * _upGrade.magicDefense);
    public int crit => (int)(_model.crit * _upGrade.crit);
    public int hit => (int)(_model.hit * _upGrade.hit);
    public int dodge => (int)(_model.dodge * _upGrade.dodge);
    public int score => (int)(_model.score * _upGrade.score);
    public int physicalPiercing => (int)(_model.physicalPiercing * _upGrade.physicalPiercing);
    public int magicalPiercing => (int)(_model.magicalPiercing * _upGrade.magicalPiercing);
    public int resilience => (int)(_model.resilience * _upGrade.resilience);
    public int critResister => (int)(_model.critResister * _upGrade.critResister);

    /// <summary>The gold for the next step.</summary>
    public int cost => (int)_upGrade.cost;
    public int exp => (int)_upGrade.exp;

    /// <summary>How many of the material <see cref="cost1ID"/> the next step takes.</summary>
    public int cost1 => _upGrade.item.FirstOrDefault()?.num ?? 0;
    public int cost1ID => _upGrade.item.FirstOrDefault()?.id ?? -1;

    /// <summary>The number behind its "+".</summary>
    public int equiplevel => _upGrade.equiplevel;
    public int level => type == (int)WeaponType.Weapon_RoleEquip ? _model.level : realLevel;
    public int realLevel => Math.Max(_model.level, _upGrade.equiplevel);

    /// <summary>What it takes when the next step leads to a new form; else empty.</summary>
    public List<WeaponItem> item => _upGrade.ID != null && ID.level + 1 == _model.upgradelevel ? _model.item : [];

    /// <summary>The next step leads to a new form, and takes materials.</summary>
    public bool IsAtAdvance => item is [{ num: > 0 }, ..];

    public static bool operator ==(Weapon? a, Weapon? b) => a?.Equals(b) ?? b is null;

    public static bool operator !=(Weapon? a, Weapon? b) => !(a == b);

    /// <summary>An ornament at a level; none beyond its last one, and when it does not exist.</summary>
    public static Weapon? CreateInstance(int id, int level)
    {
        var row = TableLoader.Instance.Find<ResWeapon>(new WeaponId { equip = id });
        if (row == null)
        {
            Log.Error($"Check Weapon.xls with ID({id},0)!!!");
        }
        var isFixed = row?.type == (int)WeaponType.Weapon_Wear;
        row = row?.type == (int)WeaponType.Weapon_RoleEquip ? row.FormAt(TableLoader.Instance, level) : row;
        var step = row == null ? null
            : isFixed ? GetDefaultWeaponStrong() : TableLoader.Instance.Find<ResWeaponStrong>(new ResWeaponStrongId { type = row.type, id = level });
        return step == null ? null : new(new() { equip = id, level = level }, row!, step);
    }

    public static ResWeaponStrong GetDefaultWeaponStrong() =>
        new() { score = 1, hit = 1, dodge = 1, crit = 1, magicDefense = 1, defense = 1, hp = 1, attack = 1 };

    /// <summary>This ornament a level higher; none at its last.</summary>
    public Weapon? NextLevel() => CreateInstance(ID.equip, ID.level + 1);

    public override bool Equals(object? obj) => obj is Weapon other && other.ID.equip == ID.equip;

    public override int GetHashCode() => ID.equip;
}
