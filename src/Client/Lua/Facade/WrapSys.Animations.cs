namespace Client;

/// <summary>Tweens, animations and effects in the windows of scripts.</summary>
public static partial class WrapSys
{
    public static Type PortingForLua_GetClassType() => typeof(PortingForLua);

    public static Camera PortingForLua_GetOrAddCamera(Node trans) => PortingForLua.GetOrAddCamera(trans);

    public static EventCamera PortingForLua_GetOrAddUICamera(Node trans) => PortingForLua.GetOrAddUICamera(trans);

    public static int PortingForLua_BinaryMoveLeft(int value, int count) => PortingForLua.BinaryMoveLeft(value, count);

    public static int PortingForLua_BinaryMoveRight(int value, int count) => PortingForLua.BinaryMoveRight(value, count);

    public static void PortingForLua_PlayAnimInAnimator(Node? trans, string name) => PortingForLua.PlayAnimInAnimator(trans, name);

    public static void PortingForLua_PlayAnimInAnimator(Node? trans, string name, LuaFunction func) => PortingForLua.PlayAnimInAnimator(trans, name, func);

    public static void PortingForLua_PlayAnimEndPlayIdle(Node trans) => PortingForLua.PlayAnimEndPlayIdle(trans);

    public static void PortingForLua_PlayTweensInChildren(Node trans) => PortingForLua.PlayTweensInChildren(trans);

    public static void PortingForLua_SetTweenerEnCallBackByName(Node root, string tween, LuaFunction cb) =>
        PortingForLua.SetTweenerEnCallBackByName(root, tween, cb);

    public static void PortingForLua_PlayAnimationByName(Node trans, string ani) => PortingForLua.PlayAnimationByName(trans, ani);

    public static void SetTweenDuaction(Node tweenTrans, float time) => PartOf<Tween>(tweenTrans).Duration = time;

    public static void TarvoTools_PlayAni(Node trans, string aniName, float percent, float speed)
    {
        if (trans.Get<Animator>() is { } animator)
        {
            animator.Play(aniName, percent);
            animator.Speed = speed;
        }
    }

    public static void TarvoTools_OnlyPlayAni(Node trans, string aniName) => trans.Get<Animator>()?.Play(aniName);

    /// <summary>Shows a copy of an effect for some seconds.</summary>
    public static void PlayFx(Node fx, float duration)
    {
        var copy = fx.Copy(fx.Parent);
        copy.SetActive(true);
        TimerSys.Instance.AddTimerEventByLeftTime(copy.Destroy, duration);
    }

    /// <summary>Counts down in pictures, each for as long as the node's tweens run.</summary>
    public static void PlayTimeCount(Node? trans, int timecount, Action? callback, LuaFunction lua_callback)
    {
        if (trans is not { IsDestroyed: false })
        {
            return;
        }
        trans.SetActive(timecount > 0);
        if (timecount > 0)
        {
            TarvoUITools.LoadUISprite(trans, $"bg_{timecount}", false);
            playDaoShuMusic();
            TarvoUITools.PlayForceAnimation(trans, () => PlayTimeCount(trans, timecount - 1, callback, lua_callback));
        }
        else
        {
            callback?.Invoke();
            lua_callback.Call();
        }
    }

    public static void CountDownAnim(Node? trans, LuaFunction func) => TarvoUITools.PlayForceAnimation(trans, () => func.Call());

    /// <summary>Shows the node for as long as it fades.</summary>
    public static void ClimbeTowerSys_TweenAlphaPlay(Node? trans, bool isForward, LuaFunction luaCB)
    {
        trans?.SetActive(true);
        if (trans?.Get<TweenAlpha>() is { } fade)
        {
            fade.Restart(isForward);
            fade.AddFinished(
                () =>
                {
                    trans.SetActive(false);
                    luaCB.Call();
                },
                once: true);
        }
    }

    /// <summary>Flies a star between two places of the world, then calls the script's function of this number.</summary>
    public static void SanguoTaskSys_PlayStarTweenAnim(Node trans, Vector3 from, Vector3 to, int seq)
    {
        trans.SetActive(true);
        var flight = trans.GetOrAdd<TweenPosition>();
        (flight.From, flight.To, flight.InWorld) = (from, to, true);
        TarvoUITools.PlayForceAnimation(trans, () =>
        {
            LuaRootSys.Instance.CallClientFunc(seq);
            trans.SetActive(false);
        });
    }

    /// <summary>Lets a list slide in or out, and turns the arrow on its button.</summary>
    public static void CardBattleSys_OnClickCardSubDropDown(Node? m_DropBtnIco, Node? m_DropList, bool m_isShowDropList)
    {
        if (m_DropBtnIco == null || m_DropList == null)
        {
            return;
        }
        Vector3 turned = new(0, 0, 180), hidden = new(-624, 600, 0), shown = new(-624, -237, 0);
        var turn = m_DropBtnIco.GetOrAdd<TweenRotation>();
        var slide = m_DropList.GetOrAdd<TweenPosition>();
        (turn.From, turn.To, slide.From, slide.To) = m_isShowDropList ? (turned, Vector3.Zero, hidden, shown) : (Vector3.Zero, turned, shown, hidden);
        (turn.Duration, slide.Duration) = (0.01f, 0.2f);
        turn.Restart();
        slide.Restart();
    }

    public static void AdventureBattleSys_OnClickCardSubDropDown(Node? m_DropBtnIco, Node? m_DropList, bool m_isShowDropList) =>
        CardBattleSys_OnClickCardSubDropDown(m_DropBtnIco, m_DropList, m_isShowDropList);
}
