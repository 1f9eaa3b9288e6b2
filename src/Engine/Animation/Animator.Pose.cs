namespace Engine;

public sealed partial class Animator
{
    private static readonly Dictionary<string, Node> s_named = [];

    /// <summary>How each bone stood before the first clip moved it; clips that leave a bone out bring it back there.</summary>
    private readonly Dictionary<Node, BonePose> _restOf = [];
    private AnimationRig? _rig;
    private int _hierarchy = -1;
    private Node?[] _bones = [];
    private BonePose[] _rest = [];
    private BonePose[] _pose = [];
    private BonePose[] _left = [];
    private bool _posed;
    private Renderer[] _renderers = [];

    private void Unbind()
    {
        _rig = null;
        _posed = false;
    }

    /// <summary>Finds the bones, again whenever nodes below have come or gone.</summary>
    private void Bind()
    {
        if (_rig is not null && _hierarchy == Node.HierarchyVersion)
        {
            return;
        }
        _rig ??= _controller!.Rig;
        _hierarchy = Node.HierarchyVersion;
        var names = _rig.Bones;
        if (_bones.Length != names.Length)
        {
            _bones = new Node?[names.Length];
            _rest = new BonePose[names.Length];
            _pose = new BonePose[names.Length];
            _left = new BonePose[names.Length];
            _posed = false;
        }
        s_named.Clear();
        Gather(Node);
        for (var i = 0; i < names.Length; i++)
        {
            var bone = names[i].Length == 0 ? Node : s_named.GetValueOrDefault(names[i]) ?? Node.Find(names[i]);
            _bones[i] = bone;
            if (bone is null)
            {
                _rest[i] = BonePose.Identity;
            }
            else if (!_restOf.TryGetValue(bone, out _rest[i]))
            {
                _restOf[bone] = _rest[i] = new BonePose(bone.LocalPosition, bone.LocalRotation, bone.LocalScale);
            }
        }
        s_named.Clear();
        _renderers = [.. Node.GetAllBelow<Renderer>(withInactive: true)];
    }

    /// <summary>
    /// Notes each name's first node, as a deep search would find it. What hangs below another animator, such as the rider of a
    /// mount, has bones of the same names but is not ours.
    /// </summary>
    private static void Gather(Node node)
    {
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            s_named.TryAdd(children[i].Name, children[i]);
        }
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].ChildCount > 0 && children[i].Get<Animator>() is null)
            {
                Gather(children[i]);
            }
        }
    }

    private bool IsSeen()
    {
        if (!Renderer.IsDrawing || _renderers.Length == 0)
        {
            return true;
        }
        foreach (var renderer in _renderers)
        {
            if (renderer.IsSeen)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Remembers the present pose, to fade away from it.</summary>
    private void KeepPose(float fade)
    {
        _fadeLength = _posed && fade > 0 ? fade : 0;
        _fadeTime = 0;
        if (_fadeLength > 0)
        {
            _pose.CopyTo(_left, 0);
        }
    }

    private void Pose()
    {
        if (_state is null || _controller is null)
        {
            return;
        }
        Bind();
        if (_bones.Length == 0)
        {
            return;
        }
        _rest.CopyTo(_pose, 0);
        if (_state.Clip is { } clip)
        {
            clip.Sample(Part(clip, _time), _rig!.MapOf(clip), _pose);
        }
        if (_fadeLength > 0)
        {
            var part = _fadeTime / _fadeLength;
            if (part >= 1)
            {
                _fadeLength = 0;
            }
            else
            {
                for (var i = 0; i < _pose.Length; i++)
                {
                    BonePose.Blend(_left[i], _pose[i], part, out _pose[i]);
                }
            }
        }
        for (var i = 0; i < _bones.Length; i++)
        {
            _bones[i]?.SetLocal(_pose[i].Position, _pose[i].Rotation, _pose[i].Scale);
        }
        _posed = true;
    }
}
