namespace Client;

/// <summary>The skill buttons, and which of them a kind of map forbids.</summary>
public partial class FightInput
{
    /// <summary>The key that the tables of combos know a button by; empty when it stands for none.</summary>
    public static string SkillMessageTypeToKey(SkillMessageType type) => type switch
    {
        SkillMessageType.Skill01 => "1",
        SkillMessageType.Skill02 => "2",
        SkillMessageType.Skill03 => "3",
        SkillMessageType.Skill04 => "4",
        SkillMessageType.Dodge => "5",
        SkillMessageType.Peerless => "6",
        SkillMessageType.Resurrect => "9",
        SkillMessageType.NormalAttack => "X",
        SkillMessageType.CallCard => "0",
        SkillMessageType.ChangeWeapon1 => "Z",
        SkillMessageType.Transport => "R",
        SkillMessageType.Collect => "C",
        SkillMessageType.SpecificCollect => "V",
        SkillMessageType.Xiwu => "T",
        SkillMessageType.FabaoAttack => ShenqiControlSys.Instance.GetCurFabaoAttackComboKey(),
        _ => "",
    };

    /// <summary>A button was pressed, or let go: then the second type is the button.</summary>
    public void HandleSkill(SkillMessageType pressed, SkillMessageType? skillType)
    {
        var key = SkillMessageTypeToKey(pressed);
        var isRelease = key.Length == 0;
        Cast(isRelease && skillType is { } released ? SkillMessageTypeToKey(released) : key, isRelease);
    }

    public bool CheckCanCastSkill(string pressedKey) =>
        (pressedKey != SkillKey.Peerless || PlaySkillModule.HasPeerless)
        && m_ForbiddenSkillDic?.GetValueOrDefault(MapMgr.Instance.CurrentMapType)?.Contains(pressedKey) != true;

    public void RegisterForbiddenSkill(enPworldMapType maptype, string? pressedKey)
    {
        if (pressedKey == null || m_ForbiddenSkillDic == null)
        {
            return;
        }
        if (!m_ForbiddenSkillDic.TryGetValue(maptype, out var keys))
        {
            m_ForbiddenSkillDic[maptype] = keys = [];
        }
        if (!keys.Contains(pressedKey))
        {
            keys.Add(pressedKey);
        }
    }

    public void UnRegisterForbiddenSkill(enPworldMapType maptype, string pressedKey) => m_ForbiddenSkillDic?.GetValueOrDefault(maptype)?.Remove(pressedKey);

    public void UnRegisterAllForbiddenSkill(enPworldMapType maptype) => m_ForbiddenSkillDic?.GetValueOrDefault(maptype)?.Clear();

    /// <summary>A window that opens lets go of a skill that is being charged.</summary>
    public void HandleWindowChange(TarvoWindowEnum window, bool isOpen)
    {
        if (!isOpen || window is TarvoWindowEnum.hint_ui_window or TarvoWindowEnum.err_tips_ui_window or TarvoWindowEnum.msgeverywhere_ui_window
            || ActorManager.Instance?.GetHeroActor() is not { ActiveState: SkillState { CurrentCombo: { } combo } } hero || !combo.IsCurChargeSkill)
        {
            return;
        }
        var skill = SkillEvent.Default;
        (skill.m_Combo, skill.IsRelease) = (combo, true);
        hero.SendStateEvent(skill);
    }

    /// <summary>Writes what the hero's attributes are made of to the log.</summary>
    public static void HandleAttrLogSwitch() => (ActorManager.Instance?.GetHeroActor() as SceneActor)?.attributeComponent.creatureData.DebugAttr();

    private void Cast(string key, bool isRelease)
    {
        if (key.Length > 0 && CheckCanCastSkill(key))
        {
            m_PlayerController?.CastSkill(key, isRelease);
        }
    }
}
