namespace Engine;

/// <summary>Gives a node of a template an <see cref="Animator"/> with one state of a second, in which a part below it grows evenly: a gauge, say.</summary>
public sealed class Motion : Component
{
    public string State = "";

    /// <summary>The name of the node that grows.</summary>
    public string Part = "";

    public Vector3 From, To = Vector3.One;

    protected override void OnWake()
    {
        var clip = new ClipBuilder(State, 1) { Smooth = false }.Scale(Part, 0, From).Scale(Part, 1, To).Build();
        var animator = Node.GetOrAdd<Animator>();
        (animator.Culling, animator.RootMotion, animator.Controller) = (AnimatorCulling.Always, false, new(State, [new(State, clip)]));
    }
}
