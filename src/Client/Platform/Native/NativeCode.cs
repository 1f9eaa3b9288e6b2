/*
 * Connects the client with Dornik2DLL: Init hands over the callbacks, the update methods pass on
 * the time of each step, and Release takes the callbacks back. Beside that it keeps a static table
 * from number to GCHandle, through which the callbacks find scene objects. Entries in the table
 * outlive Release; they leave it only through the methods that free them.
 */
using System.Runtime.InteropServices;

namespace Client;

/// <summary>Keeps the library of helpers going, and holds the objects that it knows by number.</summary>
[RegisterSystem(typeof(NativeCode), isInitNeed: true)]
public sealed class NativeCode : TCoreSystem<NativeCode>, IInitializeable, IUpdateable, IFixedUpdateable, ILateUpdateable
{
    public const int LOG_LEVEL_INFO = 0, LOG_LEVEL_WARNING = 1, LOG_LEVEL_ERROR = 2;

    private static readonly Dictionary<int, GCHandle> m_DictGCHandles = [];

    public sealed record ManagedCallbacks(
        Action<string, int> DebugLog, Action<int> FreeObjectHandle, Action<int, bool> SceneObjectSetActive, Action<int> SceneObjectDestroy);

    public void Init()
    {
        Dornik2DLL.Init();
        Dornik2DLL.OnInitialize(new(DebugLog, FreeObjectHandle, SceneObjectSetActive, SceneObjectDestroy));
    }

    public void Release() => Dornik2DLL.OnUnInitialize();

    public void Update() => Dornik2DLL.OnUpdate(Clock.Delta);

    public void FixedUpdate() => Dornik2DLL.OnFixedUpdate(Clock.FixedStep);

    public void LateUpdate() => Dornik2DLL.OnLateUpdate(Clock.Delta);

    /// <summary>A number that keeps the object alive until it is freed; -1 when there is none.</summary>
    public static int AllocObjectNativeIntPtr(object obj)
    {
        var handle = GCHandle.Alloc(obj);
        // Only the low 32 bits of the handle are kept, so in a 64-bit process two live handles can
        // give the same key: 0x100001000 and 0x200001000 both become 0x1000. The newcomer is then
        // refused and its handle freed, while the first entry stays valid.
        var key = unchecked((int)GCHandle.ToIntPtr(handle));
        if (m_DictGCHandles.TryAdd(key, handle))
        {
            return key;
        }
        Log.Error($"Duplicated IntPtr value {key} of GCHandle. Object : {obj}");
        handle.Free();
        return -1;
    }

    public static void FreeNativeObjectIntPtr(int key)
    {
        // Removing the entry before freeing means that a second call with the same key logs an
        // error instead of freeing the handle twice.
        if (m_DictGCHandles.Remove(key, out var handle))
        {
            handle.Free();
        }
        else
        {
            Log.Error($"Couldn't find GCHandle for IntPtr value {key}.");
        }
    }

    /// <summary>
    /// Works on a copy of the keys, because each call removes its entry from the table.
    /// </summary>
    public static void FreeAllNativeObjectIntPtrs() => Array.ForEach([.. m_DictGCHandles.Keys], FreeNativeObjectIntPtr);

    /// <summary>
    /// An unknown or freed key gives null without a log entry.
    /// </summary>
    public static object? NativeIntPtrToObject(int key) => m_DictGCHandles.TryGetValue(key, out var handle) ? handle.Target : null;

    public static void DebugLog(string pszLog, int nLogLevel)
    {
        // Levels other than warning and error are written as information.
        Action<string> write = nLogLevel switch { LOG_LEVEL_WARNING => Log.Warning, LOG_LEVEL_ERROR => Log.Error, _ => Log.Info };
        write(pszLog);
    }

    public static void FreeObjectHandle(int ptrObject) => FreeNativeObjectIntPtr(ptrObject);

    public static void SceneObjectSetActive(int ptrSceneObject, bool bActive) => (NativeIntPtrToObject(ptrSceneObject) as Node)?.SetActive(bActive);

    public static void SceneObjectDestroy(int ptrSceneObject)
    {
        (NativeIntPtrToObject(ptrSceneObject) as Node)?.Destroy();
        // The node must be looked up before this, since the key leads nowhere afterwards. The
        // handle is freed even when its object is not a Node.
        FreeNativeObjectIntPtr(ptrSceneObject);
    }
}
