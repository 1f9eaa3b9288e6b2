using tools.MapData;

namespace Client;

/// <summary>What the records of map files say, in the client's own terms.</summary>
public static class MapPlaces
{
    public static Vector3 GetVector3(this ReqVector3? place) => place == null ? default : new(place.x, place.y, place.z);

    public static Vector4 GetVector4(this ReqVector4? value) => value == null ? default : new(value.x, value.y, value.z, value.w);

    /// <summary>The state of the level in which an item takes part.</summary>
    public static CBaseGameType.state GetState(this ReqMapItem item) => new(item.m_pass, item.m_batch);
}
