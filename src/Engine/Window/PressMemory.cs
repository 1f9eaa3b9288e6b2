namespace Engine;

/// <summary>
/// Makes one state a frame out of what a button or key did meanwhile. Each press shows for a frame, and between two presses there is one
/// without, however quickly they followed each other.
/// </summary>
internal struct PressMemory
{
    private bool _isDown;
    private bool _isShown;
    private int _due;
    private int _onlySeen;
    private int _onlyHeard;
    private bool _isActive;

    /// <summary>Held when last seen.</summary>
    public readonly bool IsDown => _isDown;

    /// <summary>Takes what was found out since the last call. The same press may be heard before or after it is seen.</summary>
    /// <param name="isDown">Whether it is held now.</param>
    /// <param name="heard">How many presses were reported.</param>
    public void Note(bool isDown, int heard)
    {
        if (isDown && !_isDown)
        {
            Count(ref _onlyHeard, ref _onlySeen);
        }
        for (var i = 0; i < heard; i++)
        {
            Count(ref _onlySeen, ref _onlyHeard);
        }
        _isActive |= isDown || heard > 0;
        _isDown = isDown;
    }

    /// <summary>The state for this frame.</summary>
    public bool Next()
    {
        if (!_isActive)
        {
            _onlySeen = _onlyHeard = 0;
        }
        _isActive = false;
        if (_due == 0)
        {
            return _isShown = _isDown;
        }
        _isShown = !_isShown;
        _due -= _isShown ? 1 : 0;
        return _isShown;
    }

    private void Count(ref int known, ref int unknown)
    {
        if (known > 0)
        {
            known--;
        }
        else
        {
            unknown++;
            _due++;
        }
    }
}
