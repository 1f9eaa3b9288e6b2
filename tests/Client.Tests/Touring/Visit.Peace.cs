using System.Text.RegularExpressions;

namespace Client.Tests;

// A hero fights on by himself while his player reads.
public abstract partial class Visit
{
    private const int Shard = 414107, Gem = 710001, GeneralsRune = 425700;

    private static readonly int[] s_loot = [Server.Items.Gold, Server.Items.Stamina, Shard, Gem, GeneralsRune];

    /// <summary>How the window has looked when it was interrupted: once is enough for each look, whatever its words.</summary>
    private readonly HashSet<string> _looks = [];

    /// <summary>
    /// Coins, loot, blows and a mate's health come in, and a box closes. In the end all figures are what they were, so whatever looks otherwise
    /// was taken from somebody who had scrolled or chosen. What changes without any news does not count.
    /// </summary>
    private void Interrupt()
    {
        if (_hero != "veteran" || _stop.ClosesItself || _stop.Shown is not { } window || _standing.Contains(window.m_windowName)
            || !_looks.Add(string.Join('\n', Picture(window).Select(part => part.Value.StartsWith('"') ? part.Key : $"{part}"))))
        {
            return;
        }
        var lists = Below(window.Node).Select(node => node.Get<ScrollView>()!).Where(list => list is { Enabled: true, Panel.Clips: true })
            .Select(list => (View: list, Place: list.Node.LocalPosition)).ToArray();
        var fields = Below(window.Node).Select(node => node.Get<TextField>()!).Where(field => field is { Enabled: true, Value: "" }).ToArray();
        Array.ForEach(fields, field => field.Value = "Zhao");
        Array.ForEach(lists, list => Turn(list.View));
        // What the last click has begun comes to its end.
        _client.Frames(4, 1);
        var first = Picture(window);
        _client.Frames(1, 1);
        var before = Picture(window).Where(part => first.GetValueOrDefault(part.Key) == part.Value).ToArray();
        foreach (var count in new[] { 1, -1 })
        {
            _world.Server.Run(world => Happen(world.Find(CAccMgr.Instance.RID)!, count));
            _client.Frames(1, 0.05);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_CloseWindow, TarvoWindowEnum.error_ui_window);
        // A refresh may wait for an answer, or fill its list a moment later.
        _client.Frames(3, 1);
        var after = Picture(window);
        if (after.Count > 0 && Array.Find(before, part => after.GetValueOrDefault(part.Key) != part.Value) is { Key: { } path, Value: var look })
        {
            Note($"News took away {path}: {look} became {after.GetValueOrDefault(path)}.");
        }
        Array.ForEach(fields, field => field.Value = "");
        foreach (var (view, place) in lists.Where(list => !list.View.IsDestroyed))
        {
            view.MoveRelative(place - view.Node.LocalPosition);
        }
        _client.Frames(1);
    }

    private static void Happen(Server.Role role, int count)
    {
        foreach (var id in s_loot)
        {
            role.Give(id, Math.Max(count, 0));
            role.Take(id, Math.Max(-count, 0));
        }
        SCTaskChangeRsp blow = new();
        blow.tasks.AddRange(role.Get<Server.TaskBook>().Open.Where(task => !task.Value.IsDone)
            .Select(task => new TaskStat { id = task.Key, progress = task.Value.Progress, accept_time = (uint)task.Value.Began }));
        role.Push(CS_CMD.CS_LOGIC_CMD_TASK_CHANGE, new() { taskChange = blow });
        role.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_UPDATE_MEMBER, new() { teamPVEUpdateaMember = new() { rid = role.Id, key = "bloodper", value = 100 } });
    }

    /// <summary>Half way to the end of a list.</summary>
    private static void Turn(ScrollView list)
    {
        var (content, (min, max)) = (list.Content, list.Panel!.Region);
        list.MoveRelative(list.CanMoveVertically
            ? new(0, Math.Max(min.Y - content.Min.Y, 0) / 2, 0)
            : new(-Math.Max(content.Max.X - max.X, 0) / 2, 0, 0));
        var place = list.Node.LocalPosition;
        list.Node.Get<TarvoLimitScrollView>()?.ScrollTo(list.CanMoveVertically ? place.Y : -place.X);
    }

    [GeneratedRegex(@"-?(\d+\s?[a-z]*\s*)+")]
    private static partial Regex Amounts();

    /// <summary>Where lists stand, which marks and words show, and the number that is chosen. Other numbers may be clocks.</summary>
    private static Dictionary<string, string> Picture(WindowRoot window)
    {
        Dictionary<string, string> picture = [];
        Add(window.Node, window.Node.Name);
        return picture;

        void Add(Node node, string path)
        {
            // Effects come and go.
            if (node.OwnActive && !node.Name.StartsWith("fx_", StringComparison.Ordinal))
            {
                picture.TryAdd(path, node.Get<ScrollView>() != null ? $"{node.LocalPosition:0}"
                    : node.Get<Label>()?.Text is not { } text ? node.Get<Sprite>()?.SpriteName ?? ""
                    : node.Name == "buyNum" ? text : $"\"{Amounts().Replace(text, "")}\"");
                foreach (var child in node.Children)
                {
                    Add(child, $"{path}/{child.Name}");
                }
            }
        }
    }
}
