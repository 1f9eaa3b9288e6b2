/*
 * Gives access to the sprite table of RichTextCache by reference, not as a copy;
 * RebuildDictionaries loads it first if needed.
 */
namespace Client;

/// <summary>What all rich texts share.</summary>
public sealed class TextMeshData
{
    public bool textDataEditMode, showInlineFoldout, showUIAtlasFoldout, showMasterFoldout = true, disableAnimatedText;
    public Dictionary<string, RichTextAtlasData> atlass = [];

    public void RebuildDictionaries() => atlass = RichTextCache.atlass;
}
