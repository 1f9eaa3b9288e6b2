/*
 * Names the effects a label can draw its letters with.
 */
namespace Engine;

public enum TextEffect
{
    None,
    Shadow,
    Outline,
}
