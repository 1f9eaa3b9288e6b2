using Kind = Client.CreatureAttributeType;

namespace Client;

public sealed partial class CCardSys
{
    public sealed partial class CCard
    {
        private const int AttributeCount = 49;

        /// <summary>The kinds that windows show, with the texts of their names.</summary>
        private static readonly (int Kind, int Text)[] s_shown =
        [
            (Kind.MaxHP, 3410130), (Kind.PhysicalAttack, 3410131), (Kind.PhysicalDefense, 3410132), (Kind.MagicDefense, 3410133), (Kind.Hit, 3410135),
            (Kind.Dodge, 3410136), (Kind.Crit, 3410134), (Kind.BuffAttackedDamageAdd, 2619045), (Kind.BuffDamageAdd, 2619044), (Kind.CritRate, 2619042),
            (Kind.CritValueRate, 2619043), (Kind.SecretAttack, 3410137), (Kind.SecretDefense, 3410137),
            (Kind.fireAttack, 3410153), (Kind.fireResist, 3410154), (Kind.firePiercing, 3410155),
            (Kind.waterAttack, 3410150), (Kind.waterResist, 3410151), (Kind.waterPiercing, 3410152),
            (Kind.metalAttack, 3410144), (Kind.metalResist, 3410145), (Kind.metalPiercing, 3410146),
            (Kind.woodAttack, 3410147), (Kind.woodResist, 3410148), (Kind.woodPiercing, 3410149),
            (Kind.earthAttack, 3410156), (Kind.earthResist, 3410157), (Kind.earthPiercing, 3410158),
            (Kind.magicalPiercing, 3410139), (Kind.physicalPiercing, 3410140), (Kind.resilience, 3410141), (Kind.critResister, 3410142),
            (Kind.critDamageReduce, 3410143),
        ];

        private static Dictionary<int, string>? _type2AttrStrDic;

        private List<CCardPP> _attrs = [];

        public CCardPP m_maxHP => Part(Kind.MaxHP);

        public CCardPP m_attack => Part(Kind.PhysicalAttack);

        public CCardPP m_defense => Part(Kind.PhysicalDefense);

        public CCardPP m_magicDefense => Part(Kind.MagicDefense);

        public CCardPP m_hit => Part(Kind.Hit);

        public CCardPP m_dodge => Part(Kind.Dodge);

        public CCardPP m_crit => Part(Kind.Crit);

        public CCardPP m_secret_attack => Part(Kind.SecretAttack);

        public CCardPP m_secret_defense => Part(Kind.SecretDefense);

        public CCardPP m_fire_atk => Part(Kind.fireAttack);

        public CCardPP m_fire_def => Part(Kind.fireResist);

        public CCardPP m_fire_pen => Part(Kind.firePiercing);

        public CCardPP m_water_atk => Part(Kind.waterAttack);

        public CCardPP m_water_def => Part(Kind.waterResist);

        public CCardPP m_water_pen => Part(Kind.waterPiercing);

        public CCardPP m_metal_atk => Part(Kind.metalAttack);

        public CCardPP m_metal_def => Part(Kind.metalResist);

        public CCardPP m_metal_pen => Part(Kind.metalPiercing);

        public CCardPP m_wood_atk => Part(Kind.woodAttack);

        public CCardPP m_wood_def => Part(Kind.woodResist);

        public CCardPP m_wood_pen => Part(Kind.woodPiercing);

        public CCardPP m_earth_atk => Part(Kind.earthAttack);

        public CCardPP m_earth_def => Part(Kind.earthResist);

        public CCardPP m_earth_pen => Part(Kind.earthPiercing);

        public CCardPP m_magicalPiercing => Part(Kind.magicalPiercing);

        public CCardPP m_physicalPiercing => Part(Kind.physicalPiercing);

        public CCardPP m_resilience => Part(Kind.resilience);

        public CCardPP m_critResister => Part(Kind.critResister);

        public CCardPP m_critDamageReduce => Part(Kind.critDamageReduce);

        private static Dictionary<int, string> Names => _type2AttrStrDic ??= s_shown.ToDictionary(shown => shown.Kind, shown => TextData.GetText(shown.Text));

        public static bool IsNeedShowAttrByCreatureAttributeType(int type) => Names.ContainsKey(type);

        public static bool IsNeedShowAttrByProperty(int Property) => GetProperty2AttrStr(Property, out _);

        public static bool GetProperty2AttrStrByCreatureAttributeType(int type, out string name)
        {
            name = Names.GetValueOrDefault(type, "");
            return Names.ContainsKey(type);
        }

        public static bool GetProperty2AttrStr(int Property, out string name)
        {
            Kind.Property2CreatureAttributeType(Property, out var type);
            return GetProperty2AttrStrByCreatureAttributeType(type, out name);
        }

        public bool GetCardAttrByCreatureAttributeType(int type, out CCardPP? part)
        {
            // Reading the scores brings the shares of gear and runes up to date.
            _ = m_combatValue;
            return (part = _attrs.ElementAtOrDefault(type)) != null;
        }

        public bool GetCardAttrByProperty(int Property, out CCardPP? part)
        {
            Kind.Property2CreatureAttributeType(Property, out var type);
            return GetCardAttrByCreatureAttributeType(type, out part);
        }

        public void ResetAttrs() => _attrs = [.. Enumerable.Range(0, AttributeCount).Select(_ => new CCardPP())];

        private CCardPP Part(int type) => GetCardAttrByCreatureAttributeType(type, out var part) ? part! : new();

        /// <summary>A part of the attributes as it stands, for those who sum them up.</summary>
        private CCardPP? RawPart(int property) => Kind.Property2CreatureAttributeType(property, out var type) ? _attrs[type] : null;

        private void InitBasicAttrs(GeneralGrowth growth)
        {
            foreach (var (kind, (star, infused, awakened, level)) in growth.Basics().Index())
            {
                var part = _attrs[kind];
                part.m_starBasicValue = star;
                part.m_starUpValue = infused;
                part.m_wakeUpValue = awakened;
                part.m_levelValue = level;
            }
        }
    }

    /// <summary>An attribute of a general, by where it comes from.</summary>
    [ScriptVisible]
    public sealed class CCardPP
    {
        public int m_starBasicValue, m_starUpValue, m_levelValue, m_wakeUpValue, m_equip_value, m_rune_value;

        /// <summary>In thousandths of the whole.</summary>
        public int m_equip_suit_percent_value;

        public int m_totalValue =>
            GeneralGrowth.WithSuit(m_starBasicValue + m_wakeUpValue + m_starUpValue + m_levelValue + m_equip_value + m_rune_value, m_equip_suit_percent_value);

        /// <summary>What awakenings add a share of.</summary>
        public int m_wakeUpBasicValue => m_starBasicValue;
    }
}
