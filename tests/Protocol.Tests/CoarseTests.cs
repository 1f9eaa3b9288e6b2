/*
 * Checks that Coarse.AddTo simplifies a flat mesh without moving the border between its colours.
 * The sheet is 10 x 10 cells in two halves, which repeat the corners at x = 5 because a corner has
 * one colour.
 */
using System.Numerics;
using ContentBuilder;
using Engine;

namespace Protocol.Tests;

public sealed class CoarseTests
{
    [Fact]
    public void Flat_sheet_needs_few_triangles_and_keeps_its_two_colours()
    {
        const int Cells = 10, Half = Cells / 2;
        List<MeshVertex> corners = [];
        List<int> triangles = [];
        foreach (var (left, colour) in new[] { (0, 0xff0000ffu), (Half, 0xffff0000u) })
        {
            var first = corners.Count;
            for (var i = 0; i < (Half + 1) * (Cells + 1); i++)
            {
                corners.Add(new() { Position = new(left + (i % (Half + 1)), i / (Half + 1), 0), Normal = -Vector3.UnitZ, Color = colour });
            }
            for (var i = 0; i < Half * Cells; i++)
            {
                // Turns a cell's number into its lower left corner: in a half, cell 7 is row 1,
                // column 2, and so corner 6 + 2 = 8.
                var at = first + (i / Half * (Half + 1)) + (i % Half);
                triangles.AddRange([at, at + Half + 1, at + 1, at + 1, at + Half + 1, at + Half + 2]);
            }
        }
        var mesh = new Mesh("sheet", [.. corners], [.. triangles]) { BindPoses = [Matrix4x4.Identity], BoneNames = ["root"] };
        var coarse = Coarse.AddTo(new ModelFile { Meshes = { mesh } }).Meshes[0].CoarseIndices;
        Assert.InRange(coarse.Length / 3, 4, 20);
        var areas = coarse.Chunk(3).GroupBy(three => corners[three[0]].Color, three =>
            Vector3.Cross(corners[three[1]].Position - corners[three[0]].Position, corners[three[2]].Position - corners[three[0]].Position).Length() / 2);
        // Both colours must still cover 5 * 10 = 50, so neither may spread over the other.
        Assert.Equal([Half * Cells, Half * Cells], areas.Select(area => (int)MathF.Round(area.Sum())));
    }
}
