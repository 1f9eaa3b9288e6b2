/*
 * Sets the axes a ScrollView may move along; Free allows both.
 */
namespace Engine;

public enum ScrollMovement
{
    Horizontal,
    Vertical,
    Free,
}
