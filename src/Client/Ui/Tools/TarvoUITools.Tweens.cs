namespace Client;

public static partial class TarvoUITools
{
    /// <summary>Plays the tweens on a node from their start.</summary>
    /// <param name="node">The node that carries them.</param>
    /// <param name="callBack">Runs once when the first one finishes; at once when there is none.</param>
    /// <param name="isForward">Towards their ends, or back to their beginnings.</param>
    /// <param name="isPlay">Play them, or finish them with the next frame.</param>
    /// <param name="type">Only those of exactly this class.</param>
    /// <param name="group">Only those of this group; -1 for all.</param>
    /// <param name="includeChidren">Also those on the active nodes below.</param>
    public static void PlayForceAnimation(
        Node? node, Action? callBack, bool isForward = true, bool isPlay = true, Type? type = null, int group = -1, bool includeChidren = false)
    {
        var isFirst = true;
        foreach (var tween in !IsThere(node) ? [] : includeChidren ? node.GetAllBelow<Tween>() : node.Components.OfType<Tween>().ToList())
        {
            if ((type != null && tween.GetType() != type) || (group != -1 && tween.Group != group))
            {
                continue;
            }
            if (isFirst)
            {
                isFirst = false;
                tween.ClearFinished();
                if (callBack != null)
                {
                    tween.AddFinished(callBack, once: true);
                }
            }
            tween.IsForward = isForward;
            tween.ResetToStart();
            if (!isPlay)
            {
                tween.Progress = isForward ? 1 : 0;
                tween.Show(tween.Progress);
            }
            tween.Play(isForward);
        }
        if (isFirst)
        {
            callBack?.Invoke();
        }
    }

    public static void PlayTweenCallBack(Node? node, Action? callBack, bool isForward = true, bool isPlay = true) =>
        PlayForceAnimation(node, callBack, isForward, isPlay);

    /// <summary>Moves a scrolled panel softly.</summary>
    public static void AnimToPos(Node node, Vector3 target, float strength) => SpringPanel.Begin(node, target, strength);

    /// <summary>The animation of a monster's figure, or its short form for previews.</summary>
    public static string GetMosnterAnimatorName(string modelName, PlayerAnimatorType type)
    {
        var name = modelName.Replace("(Clone)", "", StringComparison.Ordinal);
        return name.Length > 0 && type == PlayerAnimatorType.Simple ? name + "_simple" : name;
    }

    public static void InitMonsterAnimator(Node? model, string modelName, PlayerAnimatorType type)
    {
        if (modelName.Length > 0)
        {
            InitAnimator(model, RessType.RT_MonsterAnimController, GetMosnterAnimatorName(modelName, type));
        }
    }

    /// <summary>Gives a figure the animation of a template, or of its other form when that one does not exist.</summary>
    public static void InitAnimator(Node? model, RessType ressType, string animatorName)
    {
        const string Simple = "_simple";
        if (!IsThere(model) || animatorName.Length == 0 || model.Get<Animator>() is not { } animator)
        {
            return;
        }
        if (!ResourceManager.Instance.ContaintsResources($"{ResourcePathConst.MONSTER_ANIMCONR_PATH}{animatorName}.prefab"))
        {
            animatorName = animatorName.Contains(Simple, StringComparison.Ordinal) ? animatorName[..animatorName.LastIndexOf('_')] : animatorName + Simple;
        }
        if (ResourceMgr.GetInstantiateAsset(ressType, animatorName) is Node template)
        {
            animator.Controller = template.Get<Animator>()?.Controller ?? animator.Controller;
            template.Destroy();
        }
    }

    /// <summary>Calls the function if what the node plays has reached its end; else never.</summary>
    public static void DoAfterAnimatorForLua(Node? node, LuaFunction? function)
    {
        if (node?.Get<Animator>()?.Status.Time >= 1)
        {
            function?.Call();
        }
    }

    public static bool IsNeedChangeAnimator(string modelName) => modelName != "monster_zixia";
}
