namespace Client;

/// <summary>The library of helpers behind <see cref="NativeCode"/>. It is managed code here: its clocks, and the scene grid.</summary>
public static partial class Dornik2DLL
{
    /// <summary>How it reaches the client; none while it is shut down.</summary>
    public static NativeCode.ManagedCallbacks? Callbacks { get; private set; }

    /// <summary>The seconds that it was told of, by kind of step.</summary>
    public static (double Update, double Fixed, double Late) Time;

    public static void Init() { }

    public static int OnInitialize(NativeCode.ManagedCallbacks callbacks)
    {
        (Callbacks, Time) = (callbacks, default);
        return 0;
    }

    public static void OnUnInitialize() => Callbacks = null;

    public static void OnUpdate(float deltaTime) => Time.Update += deltaTime;

    public static void OnFixedUpdate(float deltaTime) => Time.Fixed += deltaTime;

    public static void OnLateUpdate(float deltaTime) => Time.Late += deltaTime;
}
