/*
 * Puts passing signs on the main screen: icons that fly to their button, and a countdown to a
 * guild war. The three move handlers pick an icon and a target, and Fly does the flight, the
 * landing and the removal of the node. The war handler starts a repeated call that lowers a shared
 * field, while a flag in the guild system bars a second countdown.
 */
namespace Client;

/// <summary>Signs that something happened: a new function flies to its button, and other guilds march.</summary>
public partial class HandlePrimaryWindow
{
    private const string ReadyEffect = "fx_jineng_lengque";

    /// <summary>
    /// Seconds left, not a moment in time; each tick lowers it by one.
    /// </summary>
    private int m_iGuildWarBeginTime;

    /// <summary>A new skill flies to its button. Scripts number the buttons 0, -1, -2 and -3.</summary>
    private void HandleMoveToPrimarySkill(Node node, int number)
    {
        const float Seconds = 0.55f;
        node.SetActive(true);
        var slot = -number;
        if (slot is < 0 or > 3)
        {
            return;
        }
        // Slots count from 0 but nodes from 1: number -2 gives slot 2 and skill3Root.
        var root = GetTrans($"skill{slot + 1}Root");
        var skill = PSkillSys.Instance.GetPSkillTreeByID(EquipSys.Instance.GetCurMainWeaponSet())?.m_skillList[slot].data;
        Fly(node, skill?.m_icon, GetTrans(root, "btn_bg"), () =>
        {
            if (LoadFx(ReadyEffect, GetTrans(root, $"skill{slot + 1}Btn")) is { } effect)
            {
                TimerSys.Instance.AddTimerEventByLeftTime(effect.Destroy, Seconds);
            }
        });
    }

    private void HandleMoveToPrimaryMenu(Node node, string? sprite)
    {
        node.SetActive(true);
        Fly(node, sprite, GetTrans("allFunction", "icon"), null);
    }

    /// <summary>
    /// Two tables lead to the button: the function's row gives the icon and a direction, and the
    /// row under that direction names the button. The node is shown only when both rows exist.
    /// </summary>
    private void HandleMoveToPrimarySysBtn(Node node, int function)
    {
        if (TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(function) is not { } row)
        {
            Log.Error($"resOpenNewFunctionAdvance is null id :{function}");
        }
        else if (TableLoader.Instance.Find<ResPrimaryIcon>(row.direction) is not { } button)
        {
            Log.Error($"ResPrimaryIcon is null id :{row.direction}");
        }
        else
        {
            node.SetActive(true);
            Fly(node, row.SmallIcon, GetTrans(GetTrans("sysBtnRoot"), button.btnName), null);
        }
    }

    private void Fly(Node node, string? icon, Node? target, Action? arrived)
    {
        const float Seconds = 0.6f;
        SetSprite(GetTrans(node, "icon"), icon);
        var flight = node.Get<TweenPosition>() ?? Tween.On<TweenPosition>(node, Seconds);
        flight.InWorld = true;
        flight.StartFromHere();
        // Without a target the node ends where it began, yet the callback and the removal still
        // run. From is read here, so StartFromHere has to come first.
        flight.To = target?.Position ?? flight.From;
        TarvoUITools.PlayForceAnimation(node, () =>
        {
            arrived?.Invoke();
            node.Destroy();
        });
    }

    /// <summary>Another guild has declared war: counts the time down until it comes.</summary>
    private void HandleDisplayWildGuildWar()
    {
        var guild = GuildSys.Instance;
        if (guild.m_MyGuildWaringStates.Count == 0)
        {
            UpdateBangZhanBtnState(false);
            return;
        }
        // Who opens this window asks for the wars anew.
        if (guild.m_bWildWaring || !m_open)
        {
            return;
        }
        UpdateBangZhanBtnState(true);
        m_iGuildWarBeginTime = guild.m_MyGuildWaringStates[0].time;
        Log.Info($"A war between guilds begins in {m_iGuildWarBeginTime} s.");
        CallLater(nameof(UpdateActivityBeginLeftTime), 0, 1);
        // Stays set until the countdown ends or the window closes; meanwhile further war messages
        // don't restart the time.
        guild.m_bWildWaring = true;
    }

    /// <summary>
    /// Lowers before it writes: from 3 the label reads 2, 1, 0, and the fourth call ends the
    /// countdown. Being without a guild ends it early.
    /// </summary>
    private void UpdateActivityBeginLeftTime()
    {
        if (GuildSys.Instance.CheckHasJoinGuild() && m_iGuildWarBeginTime > 0)
        {
            m_iGuildWarBeginTime--;
            SetLabel(GetTrans("bangzhan", "label"), TarvoTools.GetSecToStr(m_iGuildWarBeginTime, withHour: true));
            return;
        }
        CancelCalls(nameof(UpdateActivityBeginLeftTime));
        UpdateBangZhanBtnState(false);
        GuildSys.Instance.m_bWildWaring = false;
    }

    private void UpdateBangZhanBtnState(bool state)
    {
        SetActive("bangzhan", state);
        // Handled by RefreshServerLevelTransPosition, which looks at whether the button is active,
        // so the state is set first.
        EventSys.Instance.AddEvent(Event.RefreshBreakthroughBtnPosition);
    }

    /// <summary>The buttons at the side make room for the server's level.</summary>
    private void RefreshServerLevelTransPosition()
    {
        const int BesideLevel = 143, Usual = 99;
        var y = GetTrans("server_level") is { OwnActive: true } ? BesideLevel : Usual;
        var (training, war) = (GetTrans("xiulian"), GetTrans("bangzhan"));
        if (training is not { OwnActive: true } && war is not { OwnActive: true })
        {
            return;
        }
        // Only the height changes. A hidden button is moved along with a visible one.
        training?.LocalPosition = training.LocalPosition with { Y = y };
        war?.LocalPosition = war.LocalPosition with { Y = y };
    }
}
