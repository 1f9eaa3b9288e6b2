namespace Client;

/// <summary>Keyboard and wheel.</summary>
public partial class FightInput
{
    /// <summary>Keys of the keyboard, the skill keys that they stand for, and whether letting go counts too. One acts in a frame.</summary>
    private static readonly (Key Key, string Skill, bool HasRelease)[] s_skillKeys =
    [
        (Key.Y, "6", false), (Key.J, "X", false), (Key.K, "1", true), (Key.U, "Q", false), (Key.L, "2", true), (Key.I, "3", true),
        (Key.O, "4", true), (Key.V, "6", false), (Key.Space, "5", false),
    ];

    public void Update()
    {
        m_KeyBoardDir = new(Axis(Key.D, Key.Right, Key.A, Key.Left), Axis(Key.W, Key.Up, Key.S, Key.Down));
        if (m_PlayerController == null)
        {
            return;
        }
        if (Input.Wheel != 0)
        {
            EventSys.Instance.AddEventNow(EEventType.PushOrPullCamera, Input.Wheel);
        }
        if (!m_JoyStickDown && m_KeyBoardDir != default)
        {
            m_PlayerController.Move(GetMoveDir(m_KeyBoardDir));
        }
        foreach (var (key, skill, hasRelease) in s_skillKeys)
        {
            if (Input.WentDown(key) || (hasRelease && Input.WentUp(key)))
            {
                Cast(skill, Input.WentUp(key));
                break;
            }
        }
    }

    private static int Axis(Key plus, Key otherPlus, Key minus, Key otherMinus) =>
        Input.IsHeld(minus) || Input.IsHeld(otherMinus) ? -1 : Input.IsHeld(plus) || Input.IsHeld(otherPlus) ? 1 : 0;
}
