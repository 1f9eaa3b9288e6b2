using tools.MapData;

namespace Client;

/// <summary>A place that notices the hero, once: it moves the level on, or wakes the triggers that wait for it.</summary>
public sealed class SceneCollider(ReqMapItem item) : SceneProp(item)
{
    private bool m_fired;

    public override string resPath => "Assets/Dornik/Resources/Prefab/MapElement/SceneTriggerCollider.prefab";

    public override bool isUpdate => false;

    public override void HandleColliderEnter(Collider collider, Node sourceObject)
    {
        if (m_fired || collider.Node.Tag != "Player" || collider.Node.Get<PlayerActorController>()?.sceneActor is not { m_IsHero: true }
            || SceneSys.Instance.curSceneController?.getCurrentState() is not { } state || !SceneTriggerComponent.ActiveInCurState(reqItem!.GetState(), state))
        {
            return;
        }
        m_fired = true;
        if (reqItem!.m_triggerType == (int)SceneTriggerExecuteType.NextStateTrigger)
        {
            SceneSys.Instance.NextState();
        }
        else
        {
            EventSys.Instance.AddEventNow(Event.SceneTrigger_Collider, reqItem.m_id);
        }
    }

    protected override void OnEnable()
    {
        m_fired = false;
        Place();
    }
}
