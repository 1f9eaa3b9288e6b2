/*
 * Loads in two steps. The first brings the model, which is hidden and registered under param1 so
 * that later triggers can find it. Its callback then loads a prefab with the moves, and
 * InitMonsterAnimator puts them on the figure's animator. Act returns before either step need be
 * done.
 */
namespace Client;

/// <summary>Loads the model of a monster as a hidden figure for a cut-scene.</summary>
public sealed class ScenePreloadMonsterTrigger : InstantTrigger
{
    /// <summary>
    /// HandleSkip passes over triggers that answer false here.
    /// </summary>
    public override bool CanSkip() => false;

    protected override void Act()
    {
        if (TableLoader.Instance.Find<ResMonster>(Row.monsterID) is { } monster)
        {
            var path = $"{ResourcePathConst.ENEMY_MONSTER_PATH}{monster.modelPath}.prefab";
            ActorManager.Instance.ActorInstancePool.CreateInstance(
                QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, path, true, true), CreateSceneTriggerInstance, monster, false);
        }
    }

    private static void InitMonsterAnimator(EngineObject? template, string? error, string path, object? figure)
    {
        // The figure may have been destroyed while its moves were loading.
        if (figure is Node { IsDestroyed: false } node && TarvoTools.MovesOf(template) is { } moves)
        {
            TarvoTools.ReplaceAnimator(node.GetBelow<Animator>(true), moves);
        }
    }

    private void CreateSceneTriggerInstance(InstanceObject? instance, string? error, string path, object? monster, bool isReuse)
    {
        if (instance?.m_GameObject is not { } figure)
        {
            return;
        }
        Hang(figure, SceneSys.Instance.propManager?.propsParentRoot);
        // Inactive and without colliders, the figure neither shows nor stands in the way until a
        // trigger such as MonsterPlayAnimTrigger switches it on.
        figure.SetActive(false);
        figure.Layer = LayerConstants.Door;
        figure.GetAllBelow<Collider>(true).ForEach(collider => collider.Enabled = false);
        Shade(figure);
        SceneSys.Instance.sceneTriggerManager?.AddSceneCreature(instance, Row.param1);
        // A name in param3 goes before the monster's own modelPath, so one model can act with the
        // moves of another.
        var moves =
            $"Assets/Dornik/Resources/Prefab/AnimatorController/Monster/{(Row.param3.Length > 0 ? Row.param3 : ((ResMonster)monster!).modelPath)}.prefab";
        // Without such a prefab the figure keeps the animator it came with.
        if (ResourceManager.Instance.ContaintsResources(moves))
        {
            ResourceManager.Instance.LoadResourceAsync(moves, typeof(EngineObject), InitMonsterAnimator, figure);
        }
    }
}
