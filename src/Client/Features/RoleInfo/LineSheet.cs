namespace Client;

/// <summary>Lines one below the other, as many as there is to say. Their holder has a hidden child "line" that shows what one looks like.</summary>
public static class LineSheet
{
    /// <param name="prefix">The lines are called so, with their number from <paramref name="first"/> on.</param>
    /// <param name="fill">Gets each line and its place from 0.</param>
    public static void Fill(Node? sheet, string prefix, int first, int count, Action<Node, int> fill)
    {
        if (TarvoUITools.GetTransFast(sheet, "line") is not { } model)
        {
            return;
        }
        for (var index = 0; index < count || sheet!.Find(prefix + (first + index)) != null; index++)
        {
            var name = prefix + (first + index);
            var line = sheet!.Find(name) ?? model.Copy(sheet);
            (line.Name, line.OwnActive) = (name, index < count);
            line.LocalPosition = model.LocalPosition - (Vector3.UnitY * index * model.Get<Widget>()!.Height);
            if (index < count)
            {
                fill(line, index);
            }
        }
    }
}
