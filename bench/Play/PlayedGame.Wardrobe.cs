/*
 * Times how long the hero takes to change costume and shows whether repeated changes leave nodes,
 * textures or memory behind. TryOnCostumes opens the fashion window, puts on each costume in turn,
 * then makes 200 more changes and prints the same figures after both rounds, so that the two lines
 * can be compared. Nodes supplies the node count.
 */
using Client;
using Engine;

namespace Bench;

internal sealed partial class PlayedGame
{
    private static int Nodes()
    {
        static int Count(Node node) => 1 + node.Children.Sum(Count);
        // Distinct keeps the kept scene from being counted twice if it is among the loaded ones.
        return Scenes.Loaded.Append(Scenes.Kept).Distinct().SelectMany(scene => scene.Roots).Sum(Count);
    }

    /// <summary>Aims: a costume is on within 50 ms of processor time, and 200 changes leave nothing behind.</summary>
    private void TryOnCostumes()
    {
        const int Changes = 200;
        var wardrobe = (ShizhuangMainWindow)TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.appearance_ui_window, true,
            ShizhuangMainWindow.FashionState)!;
        int[] costumes = [.. FashionSys.Instance.m_fashionLLL.SelectMany(family => family).Select(colour => colour[0].m_avatarID)];
        double Change(int turn)
        {
            var (costume, before) = (costumes[turn % costumes.Length], FrameMeter.Now());
            wardrobe.ChangPlayerClothes(costume);
            Until(() => Hero!.m_CurrentPrefabID == costume);
            Frames(1);
            return FrameMeter.Now() - before;
        }

        Frames(120);
        double[] first = [.. Enumerable.Range(0, costumes.Length).Select(Change).Order()];
        Console.WriteLine($"  first time: drawn after {first[first.Length / 2]:0.0} ms, at worst {first[^1]:0.0} ms; {Nodes()} nodes, {Graphics.TextureCount} textures, {Memory()}");
        // Sorted, so the middle index gives the median: entry 100 of 200.
        double[] again = [.. Enumerable.Range(0, Changes).Select(Change).Order()];
        Console.WriteLine($"  {Changes} more: drawn after {again[Changes / 2]:0.0} ms, at worst {again[^1]:0.0} ms; {Nodes()} nodes, {Graphics.TextureCount} textures, {Memory()}");
        wardrobe.InitWindow(false, 0);
        Frames(60);
    }
}
