namespace Client;

/// <summary>Something of the client's that a script is handed to do later: <c>action:Invoke()</c>.</summary>
[ScriptVisible]
public sealed class ScriptAction(Action action)
{
    public void Invoke() => action();
}
