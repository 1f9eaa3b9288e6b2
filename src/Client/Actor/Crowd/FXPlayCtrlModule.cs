/*
 * Decides from the quality row of the current map type whether an effect plays and in which
 * variant. Effects of kind SelfHurtEffect are rationed instead: its number in the row is a limit,
 * and FXCanShow hands out that many places in m_attackPlayerList. InitAttackPlayer empties the
 * places and reads the limit anew; it runs on Init, on Reset, on a manual change of quality and
 * from Update once the time is up.
 */
namespace Client;

/// <summary>Which effects play at the quality in force, and how many other players' do.</summary>
public sealed class FXPlayCtrlModule : ISystemModule
{
    public const float CLEAR_ATTACK_PLAYER_TIME = 15;

    private const int RaceBuff = 777;

    /// <summary>The players whose effects show, oldest first.</summary>
    private readonly List<long> m_attackPlayerList = [];

    /// <summary>When each rider last had a place in that list.</summary>
    private readonly Dictionary<long, float> m_saima_AddBuffTime_dic = [];

    /// <summary>
    /// Read only in InitAttackPlayer, so a new map type counts from the next refresh on. At 0
    /// nobody gets a place.
    /// </summary>
    private int m_attackPlayerLimit;
    private float m_upateTime;

    public SceneActorShowCtrlSys? m_parentInstance { get; private set; }

    /// <summary>How long a rider keeps his place.</summary>
    private static float saimaBuffTime => (TableLoader.Instance.Find<ResBuff>(RaceBuff)?.duration ?? 0) / 1000f;

    public override void Init() => InitPara();

    public override void SetParent(object? instance) => m_parentInstance = instance as SceneActorShowCtrlSys;

    public override void Reset() => InitAttackPlayer();

    public override void Release() => EventSys.Instance?.RemoveHander(this);

    public override void Update() => UpdateAttackPlayer();

    public void InitPara()
    {
        InitAttackPlayer();
        // Reset calls InitAttackPlayer directly and so doesn't register this handler again;
        // Release takes it off.
        EventSys.Instance.AddHandler(Event.ManualChangeQuality, InitAttackPlayer);
    }

    public void InitAttackPlayer()
    {
        m_attackPlayerLimit = GetFXPlayEffectSet(FXPlayType.SelfHurtEffect);
        m_attackPlayerList.Clear();
        m_saima_AddBuffTime_dic.Clear();
    }

    /// <summary>Now and then other players get their turn.</summary>
    public void UpdateAttackPlayer()
    {
        // Time adds up over frames, and the places are emptied once the sum exceeds the limit, not
        // when it equals it.
        if ((m_upateTime += Clock.Delta) > CLEAR_ATTACK_PLAYER_TIME)
        {
            m_upateTime = 0;
            InitAttackPlayer();
        }
    }

    /// <summary>0 hidden, 1 lighter, 2 normal, 3 richer; for the blows of others, how many players' show.</summary>
    public int GetFXPlayEffectSet(FXPlayType effectType)
    {
        var kind = (int)(MapMgr.Instance?.CurrentMapType ?? 0);
        // Without a map type or a matching row the answer is 0, which hides the effect or leaves
        // no places.
        return kind == 0 || QualitySys.Instance.GetResQualitySetConfig(kind, (int)Level) is not { } row ? 0 : effectType switch
        {
            FXPlayType.SelfAttackEffect => row.SelfAttackEffect,
            FXPlayType.SelfHurtEffect => row.SelfHurtEffect,
            FXPlayType.HitFireEffect => row.HitFireEffect,
            FXPlayType.HitWhiteEffect => row.HitWhiteEffect,
            FXPlayType.SelfCarryEffect => row.SelfCarryEffect,
            FXPlayType.OtherCarryEffect => row.OtherCarryEffect,
            _ => 0,
        };
    }

    public void AddAttackPlayer(long rid)
    {
        // A second entry for the same player would use up a place of the limit.
        if (!m_attackPlayerList.Contains(rid))
        {
            m_attackPlayerList.Add(rid);
        }
    }

    public void AddToSaimaDic(long rid, float time) => m_saima_AddBuffTime_dic[rid] = time;

    /// <summary>Whether a player has a place among those whose effects show, or gets one now. In races the places go round.</summary>
    public bool FXCanShow(long rid)
    {
        var isRace = MapMgr.Instance?.CurrentMapType is enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace;
        var now = (float)GameRoot.m_gameTime;
        // With limit 2 and places [A, B], C is refused outside races while A and B still show. In
        // a race, A's request turns the list into [B, A], and C can only take the place of B, the
        // first in the list. Below the limit, whoever asks is added, or keeps his position if he
        // is there already.
        if (m_attackPlayerList.Count >= m_attackPlayerLimit)
        {
            if (!isRace)
            {
                return m_attackPlayerList.Contains(rid);
            }
            if (!m_attackPlayerList.Remove(rid))
            {
                // The first in the list gives way only when more than saimaBuffTime has passed
                // since his last successful request. If no time was recorded for him, it counts as
                // 0.
                if (m_attackPlayerList is not [var oldest, ..] || now - m_saima_AddBuffTime_dic.GetValueOrDefault(oldest) <= saimaBuffTime)
                {
                    return false;
                }
                m_attackPlayerList.RemoveAt(0);
            }
        }
        AddAttackPlayer(rid);
        if (isRace)
        {
            AddToSaimaDic(rid, now);
        }
        return true;
    }

    /// <summary>
    /// For SelfHurtEffect the question itself can take a place or renew a rider's time, so don't
    /// ask it just to look. The other kinds only read the row.
    /// </summary>
    public bool CheckEnableFXPlayType(SceneActor? actor, FXPlayType fxType) =>
        fxType == FXPlayType.SelfHurtEffect ? actor != null && FXCanShow(actor.m_SerialID) : GetFXPlayEffectSet(fxType) is 1 or 2;

    /// <summary>The variant of an effect to play; empty when it may not.</summary>
    public string CheckEnableFXPlayType(SceneActor? actor, FXPlayType fxType, string resPath)
    {
        var quality = QualitySys.Instance;
        var ending = fxType != FXPlayType.SelfHurtEffect
            ? GetFXPlayEffectSet(fxType) switch { 1 => "_di.prefab", 2 => ".prefab", 3 => "_dadi.prefab", _ => "" }
            : CheckEnableFXPlayType(actor, fxType) ? quality.GetResPathLastNameByQualtiyTypeAndLevel(QualityType.ParticleQuality, Level) : "";
        // No ending means the effect may not play. A path without a dot, or with its only dot in
        // front, has no name to extend and comes back unchanged.
        if (ending.Length == 0 || resPath.LastIndexOf('.') is < 1)
        {
            return ending.Length == 0 ? "" : resPath;
        }
        // The ending replaces the extension: "a/b.prefab" at 1 becomes "a/b_di.prefab", and at 2
        // stays as it is.
        var wanted = resPath[..resPath.LastIndexOf('.')] + ending;
        if (!ResourceManager.Instance.ContaintsResources(wanted))
        {
            // Whatever the search puts into wanted is returned, since its result isn't checked.
            quality.TryFindVariant(QualityType.ParticleQuality, Level, resPath, out wanted);
        }
        return wanted;
    }

    private static QualityLevel Level => (QualityLevel)QualitySys.Instance.GetQualityLevelByType(QualityType.ParticleQuality);
}
