namespace Client;

public struct Vector2i(int i, int j)
{
    public int x = i;
    public int y = j;

    public Vector2i(Vector2 vec)
        : this((int)vec.X, (int)vec.Y) { }
}
