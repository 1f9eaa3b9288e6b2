namespace Engine;

/// <summary>On or off, with a check mark. Of the toggles of a window with the same group number one is on at most.</summary>
public sealed class Toggle : Component, IPointerTarget
{
    private static readonly List<Toggle> s_others = [];

    /// <summary>0 for a toggle of its own.</summary>
    public int Group;

    /// <summary>A click on the one that is on switches the whole group off.</summary>
    public bool CanBeNone;

    /// <summary>Called with the toggle that changed, after the player changed it; a value set by code is silent.</summary>
    public Action<Toggle>? Changed;

    [Stored] private Widget? _checkMark;
    [Stored] private bool _value;

    /// <summary>Shown while it is on, hidden while it is off.</summary>
    public Widget? CheckMark
    {
        get => _checkMark;
        set
        {
            _checkMark = value;
            ShowMark();
        }
    }

    /// <summary>Its new value stands when the click handlers run.</summary>
    public bool Value
    {
        get => _value;
        set => Set(value, false);
    }

    public void OnBeforeClick()
    {
        if (Group == 0 || !_value || CanBeNone)
        {
            Set(!_value, true);
        }
    }

    protected override void OnWake() => ShowMark();

    private void Set(bool value, bool tells)
    {
        if (value && !_value && Group != 0)
        {
            SwitchOthersOff(tells);
        }
        var isNew = _value != value;
        _value = value;
        ShowMark();
        if (isNew && tells && Changed is not null)
        {
            GameLoop.Guarded(() => Changed(this), $"the change of the toggle \"{Node}\"");
        }
    }

    /// <summary>Switches the others of the group off, also those that are hidden: windows are filled before they show.</summary>
    private void SwitchOthersOff(bool tells)
    {
        var window = Node.GetAbove<UIEventHandleProxy>();
        var first = s_others.Count;
        (window?.Node ?? Node.Root).GetAllBelow(s_others, withInactive: true);
        for (var i = first; i < s_others.Count; i++)
        {
            var other = s_others[i];
            if (!ReferenceEquals(other, this) && other.Group == Group && other._value && other.Node.GetAbove<UIEventHandleProxy>() == window)
            {
                other.Set(false, tells);
            }
        }
        s_others.RemoveRange(first, s_others.Count - first);
    }

    private void ShowMark()
    {
        if (_checkMark is { IsDestroyed: false } mark)
        {
            mark.Alpha = _value ? 1 : 0;
        }
    }
}
