namespace Client;

public enum Sex
{
    None = -1,
    Male = 1,
    Female = 2,
}
