namespace Client;

public static partial class TarvoTools
{
    public delegate void tweenFinishCB();

    /// <summary>Shows an effect below a node for so many seconds. One of that name that is there already is used again.</summary>
    public static void AddFx(string name, float time, Node? parent, Vector3 position)
    {
        if (AddGetFx(name, time, parent, position) is { } effect)
        {
            (effect.GetBelow<ActorEffectController>() ?? effect.Add<ActorEffectController>()).Init(null, null, false, 0, time);
            // The camera that shows the parent has to see it, too.
            effect.SetLayer(parent!.Layer, true);
        }
    }

    /// <summary>Shows an effect below a node, without an end.</summary>
    public static Node? AddGetFx(string name, float time, Node? parent, Vector3 position)
    {
        if (parent is not { IsDestroyed: false } || (parent.Find(name) ?? ResourceMgr.GetInstantiateAsset(RessType.RT_SkillItem, name)) is not Node effect)
        {
            return null;
        }
        effect.Name = name;
        WindowRoot.SetParentAndReset(effect, parent);
        effect.LocalPosition = position;
        effect.SetActive(true);
        return effect;
    }

    /// <summary>Lets a node fly from the middle of its parent to another node.</summary>
    public static void AddTweenPosition(Node trans, Node target, double duration, tweenFinishCB? cb)
    {
        trans.LocalPosition = default;
        var move = trans.GetOrAdd<TweenPosition>();
        (move.From, move.To, move.Duration) = (default, trans.ToLocal(target.Origin), (float)duration);
        move.ClearFinished();
        move.AddFinished(() => cb?.Invoke());
        move.Restart();
    }

    /// <summary>Lets texts flicker on a label, one a frame.</summary>
    public static void StartRandomText(Node label, List<object> texts, int times, int deltaTime, Action? done) =>
        GameRoot.StartMonoCoroutine(RandomText(label, texts, times, done));

    private static IEnumerator RandomText(Node label, List<object> texts, int times, Action? done)
    {
        for (var i = 0; i < times && texts.Count > 0; i++)
        {
            TarvoUITools.SetLabel(label, texts[Dice.Shared.Next(texts.Count)].ToString());
            yield return null;
        }
        yield return null;
        done?.Invoke();
    }
}
