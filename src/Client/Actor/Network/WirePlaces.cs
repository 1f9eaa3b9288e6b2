namespace Client;

/// <summary>Messages carry places in whole centimetres.</summary>
public static class WirePlaces
{
    public static Vector3 ToMetres(this Possition place) => new Vector3(place.x, place.y, place.z) / 100;

    public static void Set(this Possition place, Vector3 metres) =>
        (place.x, place.y, place.z) = ((int)(metres.X * 100), (int)(metres.Y * 100), (int)(metres.Z * 100));
}
