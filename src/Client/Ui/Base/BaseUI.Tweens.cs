namespace Client;

public partial class BaseUI
{
    /// <inheritdoc cref="TarvoUITools.PlayForceAnimation"/>
    public static void PlayForceAnimation(Node? trans, Action? callBack, bool isForward = true, bool isPlay = true, Type? type = null) =>
        TarvoUITools.PlayForceAnimation(trans, callBack, isForward, isPlay, type);

    public static void PlayTweenCallBack(Node? trans, Action? callBack, bool isForward = true, bool isPlay = true, bool includeChidren = false) =>
        TarvoUITools.PlayForceAnimation(trans, callBack, isForward, isPlay, includeChidren: includeChidren);

    /// <summary>Calls a script function by its name at the end.</summary>
    public static void PlayForceAnimation_Lua(Node? trans, string luaCallBack, bool isForward, bool isPlay, bool includeChidren = false) =>
        PlayTweenCallBack(trans, () => WindowBaseLua.m_luaMgr?.CallLuaFunction(luaCallBack), isForward, isPlay, includeChidren);

    /// <summary>Plays the tweens and calls the given script function at the end.</summary>
    public static void PlayForceAnimation_Lua(Node? trans, LuaFunction luaCallBack, bool isForward, bool isPlay, bool includeChidren = false) =>
        PlayTweenCallBack(trans, () => luaCallBack.Call(), isForward, isPlay, includeChidren);

    /// <summary>The whole tree, with tweens that are switched off.</summary>
    public static void PlayForceAnimationAndActive(Node? trans, LuaFunction luaCallBack, bool isForward, bool isPlay) =>
        PlayForceAnimation_Lua(trans, luaCallBack, isForward, isPlay, true);

    /// <summary>Back to the beginning, also tweens that are switched off.</summary>
    public static void ResetTweenAnim(Node? trans) => trans?.GetAllBelow<Tween>(withInactive: true).ForEach(tween => tween.ResetToStart());

    public static void PlayTweenAnim(Node? trans) => trans?.GetAllBelow<Tween>(withInactive: true).ForEach(tween => tween.Enabled = true);

    /// <summary>From the start; on a node that shows.</summary>
    /// <param name="trans">The tree.</param>
    /// <param name="playOrNot">Forwards or backwards.</param>
    public static void PlayTweensInChildren(Node? trans, bool playOrNot) => Shown(trans).ForEach(tween => tween.Restart(playOrNot));

    public static void StopTweensInChildren(Node? trans) => Shown(trans).ForEach(tween => tween.Enabled = false);

    /// <summary>Sets where moves and turns end.</summary>
    public static void SetToOfTweensInChildren(Node? trans, float a, float b, float c)
    {
        foreach (var tween in Shown(trans))
        {
            if (tween is TweenPosition move)
            {
                move.To = new(a, b, c);
            }
            else if (tween is TweenRotation turn)
            {
                turn.To = new(a, b, c);
            }
        }
    }

    public static void SetActiveTween(Node? trans, bool isActive)
    {
        if (trans?.Get<Tween>() is { } tween)
        {
            tween.Enabled = isActive;
        }
    }

    /// <summary>Plays an effect from its beginning, also one that has ended before.</summary>
    public static void Replay(Node? effect)
    {
        effect?.SetActive(false);
        effect?.SetActive(true);
        PlayTweensInChildren(effect, true);
    }

    /// <summary>Restarts the tweens of the node itself.</summary>
    public static void SetTweenActive(Node? trans)
    {
        foreach (var tween in trans?.Components.OfType<Tween>() ?? [])
        {
            tween.Restart();
        }
    }

    /// <summary>Lights up stars, the last one with a tween of its own, and puts out those behind it.</summary>
    public void PlayStarAnim(string starName, int startIndex, int endIndex, int curStar)
    {
        for (var i = startIndex; i <= endIndex; i++)
        {
            var star = TarvoUITools.GetTrans(GetTrans("star" + i), "star") ?? GetTrans("star_" + i);
            star?.SetActive(i <= curStar);
            if (i <= curStar)
            {
                TarvoUITools.PlayForceAnimation(star, null, group: i == curStar ? 1 : 0);
            }
        }
    }

    public static void PlayAnimatorAnim(Node? trans, string animName) => trans?.GetBelow<Animator>(withInactive: true)?.Play(animName);

    /// <summary>Puts an effect below a node, or finds the one that is there.</summary>
    public Node? LoadFx(string str, Node? trans = null, bool isAddParticleMask = false) =>
        LoadFxWork(str, trans, Vector3.One, default, isAddParticleMask);

    /// <param name="isAddMask">Lists that it lies in cut it off at their edges.</param>
    public Node? LoadFxWork(string str, Node? trans, Vector3 scala, Vector3 localposition, bool isAddMask = false)
    {
        var effect = FindOrLoadFx(str, trans, scala, localposition);
        if (isAddMask)
        {
            AddParticleMask(effect);
        }
        return effect;
    }

    public static void AddParticleMask(Node? trans) => trans?.GetOrAdd<TarvoParticleMask>();

    /// <summary>Shows a model in one of the window's nodes.</summary>
    /// <param name="cammoRoot">The name of the node that its camera hangs on.</param>
    public void ShowUtil3Dview(string rootTransName, string modelName, RessType ressType, string textureName, float scale, string cammoRoot,
        float rotiaon, float offsetY, float offsetZ, bool isRotation)
    {
        if (GetTrans(rootTransName) is { } root)
        {
            root.GetOrAdd<Util3DView>().InitUtil3DView(
                new(modelName, RessType.RT_None, root, cammoRoot, m_windowRoot, textureName, scale, rotiaon, offsetY, offsetZ, isRotation));
        }
    }

    /// <summary>Takes the heights of thrown actors from the tweens of a template.</summary>
    public static void SetDamageAnimation(Node? damageTrans)
    {
        DamageState.m_hitAnimation = damageTrans?.Get<TweenAlpha>()?.Curve ?? DamageState.m_hitAnimation;
        DamageState.m_hit2Animation = damageTrans?.Get<TweenColor>()?.Curve ?? DamageState.m_hit2Animation;
    }

    private Node? FindOrLoadFx(string str, Node? trans, Vector3 scala, Vector3 localposition)
    {
        if (IsDestroyed)
        {
            return null;
        }
        trans ??= Node;
        if (TarvoUITools.TryGetTrans(trans, str) is { } known && known != trans)
        {
            return known;
        }
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_SkillItem, str) is not Node effect)
        {
            Log.WarnOnce($"There is no effect called \"{str}\".");
            return null;
        }
        effect.Name = str;
        effect.SetLayer(Node.Layer, true);
        effect.SetParent(trans, false);
        (effect.LocalPosition, effect.LocalScale) = (localposition, scala == default ? Vector3.One : scala);
        return effect;
    }

    /// <summary>Leads a label's colour round through these, so many seconds from one to the next.</summary>
    public static void AddColorChange(Node? node, float duration, string[] colors)
    {
        if (node != null && colors.Length > 0)
        {
            var change = node.GetOrAdd<TarvoTweenColor>();
            change.Duration = duration;
            change.SetColorList(colors);
            change.StartChange();
        }
    }

    /// <summary>Leads a label's colour round through those in a text, with commas between them.</summary>
    public static void AddColorChangeBySplit(Node? node, float duration, string colors)
    {
        if (colors.Length > 0)
        {
            AddColorChange(node, duration, colors.Split(','));
        }
    }

    /// <summary>Puts the stars below a node in their order among the widgets of the panel above them.</summary>
    public static void SetChildTransQueue(Node? trans, int queue)
    {
        foreach (var child in trans?.Children ?? [])
        {
            if (child.Name.Contains("star", StringComparison.Ordinal))
            {
                child.GetOrAdd<TarvoRenderQueueController>().m_rendererQueue = queue;
            }
            SetChildTransQueue(child, queue);
        }
    }

    private static List<Tween> Shown(Node? trans) => trans is { Active: true } ? trans.GetAllBelow<Tween>() : [];
}
