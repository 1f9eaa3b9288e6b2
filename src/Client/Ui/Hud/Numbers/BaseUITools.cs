namespace Client;

/// <summary>Puts widgets of the main screen over heads.</summary>
public static class BaseUITools
{
    private const int BossQuality = 3;

    public enum HeadIconType
    {
        HP,
        AttackTips,
    }

    /// <summary>False when it hid the widget instead. A time of -1 never runs out.</summary>
    public static bool SetPosition(Node trans, SceneActor? creature, float lastShowTime, float duration, HeadIconType type)
    {
        var isOver = lastShowTime != -1 && duration != -1 && GameRoot.m_gameTime - lastShowTime >= duration;
        if (creature?.gameObject is not { OwnActive: true }
            || (creature is NPCActor && creature.attributeComponent is { creatureData: MonsterData { m_quality: < BossQuality } } lesser
                && (lesser.m_isInvincible || isOver)))
        {
            TarvoUITools.SetActive(trans, false);
            return false;
        }
        SetPos(creature, trans, type);
        return true;
    }

    /// <summary>False when it hid the widget instead: its owner hangs on a rope.</summary>
    public static bool SetPosition(Node trans, Node creature)
    {
        if (creature.Get<StropTriggerBoxColider>() is { m_hasEnter: > 0 })
        {
            TarvoUITools.SetActive(trans, false);
            return false;
        }
        trans.LocalPosition = BaseUI.WorldToScreenPos(creature.Position);
        return true;
    }

    public static void SetPos(SceneActor creature, Node trans, HeadIconType type)
    {
        var (view, attributes) = (creature.viewComponent, creature.attributeComponent);
        if (type != HeadIconType.AttackTips && attributes.AIType == AIAgentType.CTrapAiAgent)
        {
            return;
        }
        var isDoor = creature is NPCActor && attributes.creatureData is MonsterData { m_aiType: (int)AIAgentType.GuildDoor };
        var height = type == HeadIconType.AttackTips ? 1 : isDoor ? view.height / 2 : view.height;
        trans.LocalPosition = BaseUI.WorldToScreenPos(view.position + new Vector3(0, height, 0));
    }
}
