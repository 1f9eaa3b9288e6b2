namespace Client;

/// <summary>Keyboard and wheel.</summary>
public partial class FightInput
{
    /// <summary>What a notch of the wheel counts for, beside two fingers that spread.</summary>
    public const float WheelStep = 0.2f;

    /// <summary>How far the knob of the stick goes out for a held key.</summary>
    private const float KnobWay = 60;

    /// <summary>Keys of the keyboard, the skill keys that they stand for, and whether letting go counts too. One acts in a frame.</summary>
    private static readonly (Key Key, string Skill, bool HasRelease)[] s_skillKeys =
    [
        (Key.Y, "6", false), (Key.J, "X", false), (Key.K, "1", true), (Key.U, "Q", false), (Key.L, "2", true), (Key.I, "3", true),
        (Key.O, "4", true), (Key.V, "6", false), (Key.Space, "5", false), (Key.Z, "Z", false),
    ];

    /// <summary>The player walks or fights by the keyboard.</summary>
    public static bool IsKeyHeld => KeyDirection != default || Array.Exists(s_skillKeys, static entry => Input.IsHeld(entry.Key));

    private static Vector2 KeyDirection => new(Axis(Key.D, Key.Right, Key.A, Key.Left), Axis(Key.W, Key.Up, Key.S, Key.Down));

    /// <summary>The key of the plain attack is held, and its press has counted.</summary>
    private bool _isStriking;

    public void Update()
    {
        // A stick that is hidden under the finger reports no more, and must not hold the hero.
        var (before, isStickHeld) = (m_KeyBoardDir, m_JoyStickDown);
        m_JoyStickDown = false;
        var isCovered = TarvoWindowMgr.Instance?.IsSceneCovered() == true;
        // Who comes from a fight may still hold its keys when somebody speaks to him.
        var canStrike = !isCovered && !NoInputAutoSys.IsListening;
        _isStriking &= canStrike && Input.IsHeld(Key.J);
        if (_nextGoal != null && (m_PlayerController?.m_disableInput == true || ActorManager.Instance?.GetHeroActor() is { StateType: ActorStateType.Dead }))
        {
            // He falls, or a story takes him: afterwards the player has other plans.
            ForgetGoal();
        }
        if (m_PlayerController == null || !CanSteer)
        {
            // A key that is let go meanwhile is noticed afterwards.
            return;
        }
        // He stands and listens, unless somebody beats him meanwhile.
        var listens = NoInputAutoSys.IsSpeechShown && ActorManager.Instance?.GetHeroActor() is not PlayerActor { actorAIComponent.IsBeaten: true };
        m_KeyBoardDir = isCovered || listens ? default : KeyDirection;
        if (_nextGoal is { } goal && m_PlayerController.MayWalk)
        {
            WalkTo(goal);
        }
        if (!isStickHeld)
        {
            WalkByKeys(before);
        }
        if (isCovered)
        {
            return;
        }
        if (Input.Wheel != 0)
        {
            EventSys.Instance.AddEventNow(Event.PushOrPullCamera, Input.Wheel * WheelStep);
        }
        foreach (var (key, skill, hasRelease) in s_skillKeys)
        {
            if (((canStrike && Input.WentDown(key)) || (hasRelease && Input.WentUp(key))) && !(key == Key.Space && GoOnKey.IsStillMeant()))
            {
                Press(skill, Input.WentUp(key));
                return;
            }
        }
        PressAsDeveloper();
        // Like its button, the key of the plain attack strikes on while it is held.
        if (_isStriking)
        {
            Cast(SkillKey.NormalAttack, false);
        }
    }

    private void Press(string skill, bool isRelease)
    {
        if (!isRelease && !(CheckCanCastSkill(skill) && PlaySkillModule.MayFight()))
        {
            return;
        }
        if (skill == SkillKey.Peerless)
        {
            CFightInfoSys.Instance.setUsePeerless();
        }
        if (!isRelease)
        {
            TellGuide(skill);
        }
        _isStriking |= skill == SkillKey.NormalAttack;
        Cast(skill, isRelease);
    }

    /// <summary>To the guide, a key is the button that it stands for.</summary>
    private static void TellGuide(string skill)
    {
        const NewPlayerGuideConditionType Click = NewPlayerGuideConditionType.ClickButton;
        if (skill == SkillKey.Peerless)
        {
            NewPlayerGuideSys.Instance.CheckEndGuilde();
        }
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(Click))
        {
            NewPlayerGuideSys.Instance.Trigger(Click, [
                skill switch
                {
                    SkillKey.NormalAttack => "attackBtn",
                    SkillKey.Dodge => "defenseBtn",
                    SkillKey.Peerless => "peerlessBtn",
                    SkillKey.ChangeWeapon1 => "changeWeaponBtn",
                    _ => $"skill{skill}Btn",
                },
                "play_ui_window", ""]);
        }
    }

    private void WalkByKeys(Vector2 before)
    {
        if (m_KeyBoardDir != default)
        {
            m_PlayerController!.Move(GetMoveDir(m_KeyBoardDir));
        }
        if (m_KeyBoardDir != before)
        {
            // The stick shows where the keys lead.
            var way = m_KeyBoardDir == default ? default : Vector2.Normalize(m_KeyBoardDir) * KnobWay;
            EventSys.Instance.AddEventNow(Event.UI_Msg_TouchAlpha, way == default ? 0 : 1, new Vector3(way, 0));
        }
    }

    private static int Axis(Key plus, Key otherPlus, Key minus, Key otherMinus) =>
        Input.IsHeld(minus) || Input.IsHeld(otherMinus) ? -1 : Input.IsHeld(plus) || Input.IsHeld(otherPlus) ? 1 : 0;
}
