namespace Engine;

/// <param name="First">Its first spot.</param>
/// <param name="End">One past its last spot.</param>
/// <param name="Width">Without a blank that hangs over the end.</param>
/// <param name="Source">Where it starts in the text.</param>
/// <param name="IsBroken">It was begun by wrapping, not by a line feed.</param>
internal readonly record struct TextLine(int First, int End, float Width, int Source, bool IsBroken);
