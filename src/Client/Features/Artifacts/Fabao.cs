namespace Client;

/// <summary>
/// How far the hero's artifact is refined: a layer, a level in it, and the experience towards the next. A record never moves; another takes its
/// place, so that what was looked up once holds.
/// </summary>
[ScriptVisible]
public sealed class Fabao(int layer, int level, int exp)
{
    private const int LevelsInLayer = 100;

    /// <summary>The ends of the chain, as the table has them.</summary>
    public static int MIN_REFINE_LAYER, MAX_REFINE_LAYER, MIN_REFINE_LEVEL, MAX_REFINE_LEVEL;

    private readonly Dictionary<int, int> _attr_dic = [];
    private ResFabaoRefine? _resRefine;
    private ResFabaoBall? _resFabaoBall;
    private List<Dictionary<int, int>>? _cur_class_refine_attr_list;
    private Dictionary<int, int>? _cur_refine_attr_dic;
    private Fabao? _last_fabao, _next_fabao;

    public Fabao(SCFabaoRefineRsp answer)
        : this(answer.layer, answer.level, answer.exp) { }

    public int m_ID { get; set; } = (layer * LevelsInLayer) + level;

    public int m_exp { get; set; } = exp;

    public int m_layer => m_ID / LevelsInLayer;

    public int m_level => m_ID % LevelsInLayer;

    /// <summary>The table knows this place.</summary>
    public bool m_is_legal => m_resRefine != null;

    public ResFabaoRefine? m_resRefine => _resRefine ??= TableLoader.Instance.Find<ResFabaoRefine>(new ResFabaoRefineID { Layer = m_layer, Level = m_level });

    /// <summary>The experience that fills this level.</summary>
    public int m_total_exp => m_resRefine?.exp ?? 0;

    public int m_refineScore => m_resRefine?.score ?? 0;

    /// <summary>The power that the next layer asks for.</summary>
    public int m_advance_score => m_resRefine?.needScore ?? 0;

    /// <summary>The power of the artifact, its spirits and its refining.</summary>
    public int m_score => (OwnRow?.score ?? 0) + Spirits.Sum(spirit => spirit.fight) + m_refineScore;

    /// <summary>All that the artifact gives, by the ids of the attributes.</summary>
    public Dictionary<int, int> m_attr_dic
    {
        get
        {
            _attr_dic.Clear();
            if (OwnRow is { } row)
            {
                (int Id, int Amount)[] basics =
                [
                    (2, row.maxHP), (1, row.attack), (3, row.defense), (4, row.magicDefense), (7, row.crit), (5, row.hit), (6, row.dodge), (23, row.toughness),
                    (24, row.strength),
                ];
                Array.ForEach(basics, basic => AddToAttrDic(_attr_dic, basic.Id, basic.Amount));
            }
            foreach (var spirit in Spirits)
            {
                AddToAttrDic(_attr_dic, spirit.shuxing_id, (int)MathF.Ceiling(spirit.shuxing_num));
            }
            foreach (var (id, amount) in m_cur_refine_attr_dic)
            {
                AddToAttrDic(_attr_dic, id, amount);
            }
            return _attr_dic;
        }
    }

    /// <summary>What refining gives: this level and all before it.</summary>
    public Dictionary<int, int> m_cur_refine_attr_dic
    {
        get
        {
            if (_cur_refine_attr_dic == null)
            {
                _cur_refine_attr_dic = [];
                for (var place = this; place?.m_resRefine is { } row; place = place.m_last_fabao)
                {
                    AddToAttrDic(_cur_refine_attr_dic, row.attribute.id, row.attribute.num);
                }
            }
            return _cur_refine_attr_dic;
        }
    }

    /// <summary>What each level of this layer gives.</summary>
    public List<Dictionary<int, int>> m_cur_class_refine_attr_list => _cur_class_refine_attr_list ??=
    [
        .. from level in Enumerable.Range(MIN_REFINE_LEVEL, MAX_REFINE_LEVEL - MIN_REFINE_LEVEL + 1)
           let row = new Fabao(m_layer, level, 0).m_resRefine
           where row != null
           select new Dictionary<int, int> { [row.attribute.id] = row.attribute.num },
    ];

    public Fabao? m_last_fabao => _last_fabao ??= m_level > MIN_REFINE_LEVEL ? new(m_layer, m_level - 1, 0)
        : m_layer > MIN_REFINE_LAYER ? new(m_layer - 1, MAX_REFINE_LEVEL, 0) : null;

    public Fabao? m_next_fabao => _next_fabao ??= m_level < MAX_REFINE_LEVEL ? new(m_layer, m_level + 1, 0)
        : m_layer < MAX_REFINE_LAYER ? new(m_layer + 1, MIN_REFINE_LEVEL, 0) : null;

    public bool m_is_max_level => m_next_fabao == null;

    public bool m_is_enough_exp => CanGrow && m_exp >= m_total_exp;

    public bool m_can_add_exp => CanGrow && m_exp < m_total_exp && ShenqiControlSys.Instance.m_max_fabao_refine_exp > 0;

    /// <summary>The last level of the layer is full.</summary>
    public bool m_need_advance => m_is_enough_exp && m_level >= MAX_REFINE_LEVEL;

    public bool m_can_advance => m_need_advance && m_score >= m_advance_score;

    public bool m_show_red_point => m_can_add_exp || m_can_advance;

    /// <summary>The level of what it strikes with; 0 for nothing.</summary>
    public int m_ball_level => m_resRefine?.ballLevel ?? 0;

    public bool m_has_ball => m_ball_level > 0;

    /// <summary>Reading it fills in the times of the attack.</summary>
    public ResFabaoBall? m_resFabaoBall
    {
        get
        {
            if (_resFabaoBall == null && TableLoader.Instance.Find<ResFabaoBall>(m_ball_level) is { } row)
            {
                const float Second = 0.001f;
                _resFabaoBall = row;
                (m_attack_interval, m_attack_duration_time) = (row.atkRate * Second, row.atkTime * Second);
                (m_attack_CD, m_attack_total_CD) = (row.atkCd * Second, (row.atkTime + row.atkCd) * Second);
            }
            return _resFabaoBall;
        }
    }

    /// <summary>Seconds between two strikes.</summary>
    public float m_attack_interval { get; set; }

    /// <summary>For how many seconds the artifact strikes.</summary>
    public float m_attack_duration_time { get; set; }

    /// <summary>For how many seconds the artifact rests.</summary>
    public float m_attack_CD { get; set; }

    /// <summary>Both together.</summary>
    public float m_attack_total_CD { get; set; }

    private static ResShenqi? OwnRow => ShenqiControlSys.Instance.GetResShenqiNotFashionByRID(CAccMgr.Instance.RID);

    private static IEnumerable<faBaoShuxing> Spirits => WrapSys.DailySys_GetJingpoInfo()?.SelectMany(spirit => spirit.shuxing) ?? [];

    private bool CanGrow => m_is_legal && !m_is_max_level;

    public static void AddToAttrDic(Dictionary<int, int> map, int id, int amount) => map[id] = map.GetValueOrDefault(id) + amount;
}
