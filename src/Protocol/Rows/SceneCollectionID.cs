/*
 * Compares keys by seq, country and type; IsSame needs a non-null other.
 */
namespace tarvo_resource;

public partial class SceneCollectionID
{
    public bool IsEquals(int seq, int country, int type) => this.seq == seq && this.country == country && this.type == type;

    public bool IsSame(SceneCollectionID other) => IsEquals(other.seq, other.country, other.type);
}
