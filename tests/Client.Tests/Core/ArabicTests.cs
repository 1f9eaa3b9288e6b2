/*
 * Checks how text that mixes Arabic and Latin is turned round piece by piece. The first test
 * builds its expected text with the shaping call itself, so it pins the order of the pieces and
 * not the letter forms; the second compares exact letters.
 */
using TarvoArabFixer;

namespace Client.Tests;

public sealed class ArabicTests
{
    /// <summary>W and V stand for Arabic words, "{...}" for what the letter shaping makes of a run.</summary>
    [Theory]
    [InlineData("abc (d) [ff0000]e[-]", "abc (d) [ff0000]e[-]")]
    [InlineData("W", "{W}")]
    [InlineData("W\nV", "{V}\n{W}")]
    [InlineData("W^V", "{V}{W}")]
    [InlineData("W abc.", ".abc{W }")]
    [InlineData("abc W", "{ W}abc")]
    [InlineData("W (abc) V", "{ V}(abc){W }")]
    [InlineData("x(y W", "{ W}y)x")]
    [InlineData("[ff0000]abc[-] W", "{ W}[-]abc[ff0000]")]
    [InlineData("W 12, V", "{, V}12{W }")]
    [InlineData("a[b]c[/b] W", "{ W}a[/b]c[b]")]
    [InlineData("[ff0000]W[-]", "[-]{W}[ff0000]")]
    public void Pieces_come_out_from_the_last_to_the_first(string typed, string shown)
    {
        string Words(string text) => text.Replace("W", "\u0633\u0644\u0627\u0645").Replace("V", "\u0628\u064a\u062a");
        // Splitting at the braces leaves the runs to shape at odd indexes: "{V}{W}" gives "", V,
        // "", W, "", so only V and W are shaped.
        var expected = string.Concat(shown.Split('{', '}').Select((part, i) => i % 2 == 0 ? part : RightToLeft.Shape(Words(part))));
        Assert.Equal(expected, ArabicTextFix.FixArabText(Words(typed), out var hasArab));
        Assert.Equal(shown.Contains('{'), hasArab);
    }

    [Fact]
    public void Text_meshes_keep_the_colour_round_their_text()
    {
        Assert.Equal("<color=#ff0000>\u0628</color>", ArabicTextFix.FixArabTextForTextMesh("<color=#ff0000>\u0628</color>"));
        // The ^ parts the two letters and is dropped, as in "W^V" above.
        Assert.Equal("<color=#ff0000>\ufe8f\ufe8fab</color>", ArabicTextFix.FixArabTextForTextMesh("<color=#ff0000>ab\u0628^\u0628</color>"));
    }
}
