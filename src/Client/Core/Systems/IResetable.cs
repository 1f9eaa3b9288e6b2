namespace Client;

/// <summary>Drops what belongs to the signed-in role: runs on logout and when the account or server changes.</summary>
public interface IResetable
{
    void Reset();
}
