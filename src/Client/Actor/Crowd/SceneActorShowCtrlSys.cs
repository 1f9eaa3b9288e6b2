/*
 * Owns two modules, one for effects and one for the number of full figures, and passes Reset and
 * Update on to them through m_modulMgr. Init has to register them before they can answer.
 * Questions about effects are first sorted here by the kind of path and actor, then go to the
 * effects module; while that is missing, effects play and paths stay unchanged.
 */
namespace Client;

/// <summary>Keeps crowded scenes quick: how many players are full figures, and whose effects play.</summary>
[RegisterSystem(typeof(SceneActorShowCtrlSys), isInitNeed: false)]
public sealed class SceneActorShowCtrlSys : TCoreSystem<SceneActorShowCtrlSys>, IInitializeable, IResetable, IUpdateable
{
    private const string HitEffect = "hit_effect";
    private const string PlainHitEffect = "hit_effect_1";

    private readonly SystemModuleMgr m_modulMgr = new();

    /// <summary>
    /// Only a module that was found is kept; after a null the next call looks again.
    /// </summary>
    public FXPlayCtrlModule? FXPlayCtrlModuleInstance => field ??= m_modulMgr.GetModule<FXPlayCtrlModule>();

    public PlayerNumCtrlModule? PlayNumCtrlModuleInstance => field ??= m_modulMgr.GetModule<PlayerNumCtrlModule>();

    public void Init()
    {
        m_modulMgr.SetParent(this);
        m_modulMgr.RegisterModule<FXPlayCtrlModule>();
        m_modulMgr.RegisterModule<PlayerNumCtrlModule>();
    }

    public void Release()
    {
        m_modulMgr.UnRegsiter<FXPlayCtrlModule>();
        m_modulMgr.UnRegsiter<PlayerNumCtrlModule>();
    }

    public void Reset() => m_modulMgr.ModuleReset();

    public void Update() => m_modulMgr.ModuleUpdate();

    /// <summary>A player has left the map.</summary>
    public void RemovePlayerActor(long rid) => PlayNumCtrlModuleInstance?.DeleteShowPlayer(rid);

    public bool CheckEnableFXPlayType(SceneActor actor, FXPlayType fxType) => FXPlayCtrlModuleInstance?.CheckEnableFXPlayType(actor, fxType) ?? true;

    public string CheckEnableFXPlayType(SceneActor actor, FXPlayType fxType, string resPath) =>
        FXPlayCtrlModuleInstance?.CheckEnableFXPlayType(actor, fxType, resPath) ?? resPath;

    /// <summary>Which variant of an attack's or a hit's effect plays for an actor; empty when none does.</summary>
    public string CheckEnableAttackSkillEffect(SceneActor actor, string resPath)
    {
        // This test comes before the one for players, so hit effects follow one setting for every
        // actor and never take a place in the list of players.
        if (resPath.Contains(HitEffect))
        {
            var isPlain = Version.Instance.CheckIsAndroid() || Version.Instance.CheckIsPrePublish();
            // "hit_effect.prefab" becomes "hit_effect_1.prefab" here. A path that already has the
            // suffix is left alone, or it would end in "_1_1".
            return CheckEnableFXPlayType(
                actor, FXPlayType.HitFireEffect, isPlain && !resPath.Contains(PlainHitEffect) ? resPath.Replace(HitEffect, PlainHitEffect) : resPath);
        }
        // Other players' blows go through the limited places, so the result can differ from one
        // call to the next. The hero and previews depend on the quality row alone.
        return actor is not PlayerActor
            ? QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.ParticleQuality, resPath, true, true)
            : CheckEnableFXPlayType(actor, actor.m_IsHero || actor.m_IsPreview ? FXPlayType.SelfAttackEffect : FXPlayType.SelfHurtEffect, resPath);
    }

    /// <summary>Switches on or off what glows and smokes on a model.</summary>
    public void CheckEnableCarryFXEffect(SceneActor? actor, Node? model)
    {
        if (actor == null || model == null)
        {
            return;
        }
        var isAllowed = CheckEnableFXPlayType(actor, actor.m_IsHero ? FXPlayType.SelfCarryEffect : FXPlayType.OtherCarryEffect);
        // Inactive nodes are included because those switched off by an earlier call must be found
        // again to be switched on.
        foreach (var particles in model.GetAllBelow<ParticleSystem>(withInactive: true))
        {
            particles.Node.OwnActive = isAllowed;
        }
        foreach (var mesh in model.GetAllBelow<MeshRenderer>(withInactive: true))
        {
            // Only meshes with this mark in their name are switched; the others, such as a body
            // without it, stay as they are.
            if (mesh.Node.Name.Contains("fx_"))
            {
                mesh.Node.OwnActive = isAllowed;
            }
        }
    }
}
