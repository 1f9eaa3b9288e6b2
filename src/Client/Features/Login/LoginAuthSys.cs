namespace Client;

/// <summary>Takes the player from the login screen into the first map.</summary>
[Pending]
[RegisterSystem(typeof(LoginAuthSys), isInitNeed: true)]
public sealed class LoginAuthSys : TCoreSystem<LoginAuthSys>, IInitializeable, IResetable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void LoadMainCityData() { }
}
