namespace Engine;

/// <summary>Finds room for small pictures on a texture, in shelves of similar height with a free pixel between them.</summary>
internal sealed class PagePacker(Texture texture)
{
    private readonly List<Shelf> _shelves = [];
    private int _used;

    private record struct Shelf(int Y, int Height, int X);

    public Texture Texture { get; } = texture;

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        width++;
        height++;
        var best = -1;
        for (var i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            if (shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && Texture.Width - shelf.X >= width &&
                (best < 0 || shelf.Height < _shelves[best].Height))
            {
                best = i;
            }
        }
        if (best < 0)
        {
            if (width > Texture.Width || _used + height > Texture.Height)
            {
                x = y = 0;
                return false;
            }
            best = _shelves.Count;
            _shelves.Add(new(_used, height, 0));
            _used += height;
        }
        var place = _shelves[best];
        (x, y) = (place.X, place.Y);
        _shelves[best] = place with { X = place.X + width };
        return true;
    }
}
