namespace Engine;

/// <summary>All bones that the clips of a controller move, in one order for all of them.</summary>
internal sealed class AnimationRig
{
    private readonly Dictionary<AnimationClip, int[]> _maps = [];

    public AnimationRig(IReadOnlyList<AnimationState> states)
    {
        Dictionary<string, int> places = [];
        foreach (var state in states)
        {
            if (state.Clip is { } clip && !_maps.ContainsKey(clip))
            {
                var map = new int[clip.Bones.Length];
                for (var i = 0; i < map.Length; i++)
                {
                    var name = clip.Bones[i].Name;
                    if (!places.TryGetValue(name, out map[i]))
                    {
                        places[name] = map[i] = places.Count;
                    }
                }
                _maps[clip] = map;
            }
        }
        Bones = new string[places.Count];
        foreach ((var name, var place) in places)
        {
            Bones[place] = name;
        }
    }

    public string[] Bones { get; }

    /// <summary>The place in <see cref="Bones"/> of each bone of a clip.</summary>
    public int[] MapOf(AnimationClip clip) => _maps[clip];
}
