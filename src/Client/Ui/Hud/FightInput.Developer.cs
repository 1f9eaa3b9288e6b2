/*
 * Maps keys to shortcuts for testing: windows, buffs, attack strength and the end of a collapse.
 * PressAsDeveloper reads the keys in one chain, so a single shortcut acts per call and the earlier
 * one wins. EndCollapse serves the two keys that take buffs away.
 */
namespace Client;

/// <summary>Keys for those who work on the fight; they act only in a game started with "--developer".</summary>
public partial class FightInput
{
    private const int FirstCollapseBuff = 300003, SecondCollapseBuff = 300004, TestBuff = 300006;
    /// <summary>
    /// Added with Up and taken off with Down, so equal numbers of presses cancel out.
    /// </summary>
    private const double Strength = 100000;

    private static void PressAsDeveloper()
    {
        if (!Developer.IsOn)
        {
            return;
        }
        // Null without a hero; the keys that need him then do nothing to him, while the windows
        // and events still work.
        var hero = ActorManager.Instance?.GetHeroActor() as SceneActor;
        if (Input.WentDown(Key.P))
        {
            HandleAttrLogSwitch();
        }
        else if (Input.WentDown(Key.F1))
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, RessType.RT_FightWindow, true, 0);
        }
        else if (Input.WentDown(Key.F2))
        {
            EndCollapse(hero, FirstCollapseBuff, SecondCollapseBuff);
        }
        else if (Input.WentDown(Key.F3))
        {
            BaseUI.OpenScriptWindow(TarvoWindowEnum.holyweapon_ui_window);
        }
        else if (Input.WentDown(Key.F5))
        {
            hero?.SendActorComponentEvent(new ActorAddBuffEvent
            {
                m_fromActor = hero,
                m_targetActor = hero,
                m_buffId = TestBuff,
                m_causeType = BuffCauseType.Other
            });
        }
        else if (Input.WentDown(Key.F6))
        {
            // Takes back the buff that F5 gives, and reports the end of a collapse as F2 does.
            EndCollapse(hero, TestBuff);
        }
        else if (Input.IsHeld(Key.LeftControl) && (Input.WentUp(Key.Up) || Input.WentUp(Key.Down)) && hero != null)
        {
            // Without Control, the arrows walk. What the server has reckoned counts for a hero, and buffs.
            hero.attributeComponent.creatureData.AddAttrValue(
                CreatureAttributeType.PhysicalAttack, CreatureAttributeValueType.BuffEffect, Input.WentUp(Key.Up) ? Strength : -Strength,
                AttrChangeType.Attack, 0,
                hero.m_SerialID, hero.m_SerialID);
        }
        else if (Input.WentDown(Key.X))
        {
            EventSys.Instance.AddEventNow(Event.RightBtnClick, null);
        }
    }

    /// <summary>
    /// The event goes out even without a hero, and BossRootModule answers it by hiding the glow and
    /// the label; the buffs are then removed one by one.
    /// </summary>
    private static void EndCollapse(SceneActor? hero, params ReadOnlySpan<int> buffs)
    {
        EventSys.Instance.AddEventNow(Event.BossCollapseEnd);
        foreach (var buff in buffs)
        {
            hero?.SendActorComponentEvent(new ActorRemoveBuffEvent(buff));
        }
    }
}
