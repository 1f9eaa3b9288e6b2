namespace Client;

/// <summary>What scripts can't well do by themselves with numbers, cameras, animations and tweens.</summary>
[ScriptVisible]
public static class PortingForLua
{
    private const string Idle = "idle";

    public delegate void lua_call_back();

    public static int BinaryMoveLeft(int value, int count) => value << count;

    public static int BinaryMoveRight(int value, int count) => value >> count;

    public static Camera GetOrAddCamera(Node trans) => trans.GetOrAdd<Camera>();

    public static EventCamera GetOrAddUICamera(Node trans) => trans.GetOrAdd<EventCamera>();

    /// <summary>Plays a state from its start; the function runs when its time is over.</summary>
    public static void PlayAnimInAnimator(Node? trans, string name, LuaFunction? func = null)
    {
        if (trans?.GetBelow<Animator>() is not { } animator)
        {
            Log.Error(trans == null ? "Transform is null" : "Animator  is null");
            return;
        }
        animator.Play(name, 0);
        TimerSys.Instance.AddTimerEventByLeftTime(() => func?.Call(), animator.Status.Length);
    }

    public static void PlayAnimEndPlayIdle(Node trans)
    {
        if (trans.GetBelow<Animator>() is { Status: { Name: not Idle, Time: >= 0.99f } } animator)
        {
            animator.Play(Idle, 0);
        }
    }

    public static void PlayAnimationByName(Node trans, string name)
    {
        foreach (var animator in trans.GetAllBelow<Animator>())
        {
            animator.Enabled = true;
            animator.Play(name);
        }
    }

    public static void PlayTweensInChildren(Node trans) => trans.GetAllBelow<Tween>().ForEach(tween => tween.Restart());

    public static void SetTweenerEnCallBackByName(Node root, string tween, LuaFunction cb) => SetTweenerEnCallBackByName(root, tween, () => cb.Call());

    /// <summary>The callback takes the place of all that the node's tween of this class had.</summary>
    public static void SetTweenerEnCallBackByName(Node root, string tween, lua_call_back cb) => Replace(root.Get(tween) as Tween, cb);

    /// <summary>The callback takes the place of all that the first tween on or below the node had.</summary>
    public static void SetTweenerEndCallBack(Node root, lua_call_back cb) => Replace(root.GetBelow<Tween>(), cb);

    private static void Replace(Tween? tween, lua_call_back cb)
    {
        tween?.ClearFinished();
        tween?.AddFinished(cb.Invoke);
    }
}
