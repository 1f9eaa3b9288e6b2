using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// What makes a node do something. Override the hooks that you need; each runs guarded, so a fault in one stops nothing else.
/// Public fields, and others marked <see cref="StoredAttribute"/>, are what templates fill and copies carry over.
/// </summary>
public abstract class Component : EngineObject
{
    private readonly HookSet _hooks;
    private bool _enabled = true;
    private bool _woken;
    private bool _running;
    private bool _started;

    protected Component() => _hooks = HookSet.Of(GetType());

    /// <summary>The node it sits on. Stays readable after destruction.</summary>
    public Node Node { get; private set; } = null!;

    /// <summary>Its own switch. Frame hooks run only while it is on and the node is active.</summary>
    public bool Enabled
    {
        get => _enabled && !IsDestroyed;
        set
        {
            if (_enabled != value && !IsDestroyed)
            {
                _enabled = value;
                Refresh();
            }
        }
    }

    /// <summary>Switched on, on an active node.</summary>
    public bool IsRunning => _running;

    /// <summary>Runs once, the first time the node is active; at once when added to an active node.</summary>
    protected virtual void OnWake() { }

    /// <summary>Each time the component starts running, also when an ancestor was switched on.</summary>
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first frame hook.</summary>
    protected virtual void OnStart() { }

    /// <summary>Every 0.02 s of scaled time, before physics.</summary>
    protected virtual void OnFixedStep() { }

    protected virtual void OnFrame() { }

    /// <summary>Runs after all frame hooks, routines and animations of the frame.</summary>
    protected virtual void OnLateFrame() { }

    /// <summary>Runs before the camera on the same node draws; <see cref="OnAfterRender"/> runs when it has.</summary>
    protected virtual void OnBeforeRender() { }

    protected virtual void OnAfterRender() { }

    protected virtual void OnContactBegin(Collider other) { }

    protected virtual void OnContactStay(Collider other) { }

    protected virtual void OnContactEnd(Collider other) { }

    /// <summary>The program was minimised or the machine slept (true), or is back.</summary>
    protected virtual void OnPause(bool paused) { }

    protected virtual void OnQuit() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>Takes the component off its node at the end of the frame's updates.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
        {
            GameLoop.DestroyLater(this);
        }
    }

    public void DestroyNow()
    {
        if (!IsDestroyed)
        {
            Finish();
            Node.Remove(this);
        }
    }

    /// <summary>
    /// Starts a routine; its first step runs before the call returns. It ends silently when the node is switched off or destroyed.
    /// Yield null to wait for the next frame, a <see cref="Wait"/>, or another routine.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps, string name = "") => Routine.Start(this, steps, name);

    public void StopRoutine(string name) => Routine.Stop(this, name);

    public void StopRoutines()
    {
        if (RoutineCount > 0)
        {
            Routine.Stop(this, null);
        }
    }

    /// <summary>Calls a method by name after some scaled seconds, once or again and again.</summary>
    public void CallLater(string method, float delay, float repeat = 0) => StartRoutine(CallingLater(method, delay, repeat), "call " + method);

    public void CancelCalls(string method) => StopRoutine("call " + method);

    /// <summary>How many routines run for this component.</summary>
    internal int RoutineCount { get; set; }

    /// <summary>The loop's lists that hold this component, a bit each.</summary>
    internal int Listed { get; set; }

    internal void Attach(Node node) => Node = node;

    internal void CopySwitch(Component from) => _enabled = from._enabled;

    /// <summary>Wakes, enables or disables as the node's state asks.</summary>
    internal void Refresh()
    {
        // A constructor may switch its component off before there is a node.
        if (IsDestroyed || Node is null)
        {
            return;
        }
        if (!_woken && Node.Active)
        {
            _woken = true;
            Guard(Hook.Wake);
        }
        var run = _enabled && Node.Active && !IsDestroyed;
        if (run == _running)
        {
            return;
        }
        SetRunning(run);
        if (run)
        {
            GameLoop.Enter(this);
            Guard(Hook.Enabled);
        }
        else
        {
            Guard(Hook.Disabled);
        }
    }

    internal bool Has(Hook hook) => _hooks.Has(hook);

    internal void Finish()
    {
        if (IsDestroyed)
        {
            return;
        }
        if (_running)
        {
            SetRunning(false);
            Guard(Hook.Disabled);
        }
        StopRoutines();
        if (_woken)
        {
            Guard(Hook.Destroyed);
        }
        IsDestroyed = true;
    }

    internal void StartOnce()
    {
        if (!_started && _running && Has(Hook.Start))
        {
            _started = true;
            Guard(Hook.Start);
        }
    }

    /// <summary>Runs one hook; a fault is logged with its place and goes no further.</summary>
    internal void Guard(Hook hook, Collider? other = null, bool paused = false)
    {
        if (!_hooks.Has(hook))
        {
            return;
        }
        try
        {
            switch (hook)
            {
                case Hook.Wake: OnWake(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.Start: OnStart(); break;
                case Hook.FixedStep: OnFixedStep(); break;
                case Hook.Frame: OnFrame(); break;
                case Hook.LateFrame: OnLateFrame(); break;
                case Hook.BeforeRender: OnBeforeRender(); break;
                case Hook.AfterRender: OnAfterRender(); break;
                case Hook.ContactBegin: OnContactBegin(other!); break;
                case Hook.ContactStay: OnContactStay(other!); break;
                case Hook.ContactEnd: OnContactEnd(other!); break;
                case Hook.Pause: OnPause(paused); break;
                case Hook.Quit: OnQuit(); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Destroyed: OnDestroyed(); break;
            }
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"{GetType().Name} on \"{Node}\", {hook}");
        }
    }

    internal void Call(string method, object? argument)
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var found = GetType().GetMethods(Any).FirstOrDefault(m => m.Name == method && m.GetParameters().Length <= 1);
        if (found is null || IsDestroyed)
        {
            return;
        }
        try
        {
            found.Invoke(this, found.GetParameters().Length == 0 ? null : [argument]);
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"{GetType().Name} on \"{Node}\", {method}");
        }
    }

    private void SetRunning(bool on)
    {
        _running = on;
        if (Has(Hook.ContactBegin) || Has(Hook.ContactStay) || Has(Hook.ContactEnd))
        {
            Node.CountHearer(on);
        }
    }

    private IEnumerator CallingLater(string method, float delay, float repeat)
    {
        yield return Wait.Seconds(delay);
        Call(method, null);
        while (repeat > 0)
        {
            yield return Wait.Seconds(repeat);
            Call(method, null);
        }
    }
}
