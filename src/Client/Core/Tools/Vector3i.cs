namespace Client;

public struct Vector3i(int i, int j, int m)
{
    public int x = i;
    public int y = j;
    public int z = m;
}
