namespace Server;

/// <summary>Pays the gifts of key levels, and keeps which functions are open.</summary>
internal sealed class Functions(World world) : Feature
{
    [Stored("forbidden-functions")]
    private sealed class Forbidden
    {
        public List<int> Ids = [];
    }

    [Stored("level-gifts")]
    private sealed class Gifts
    {
        /// <summary>No level up to this one pays again, should the hero be put back.</summary>
        public int Paid;
    }

    /// <summary>Whether the hero may use a function: for other features to refuse what the client would not offer.</summary>
    public bool IsOpen(Role role, int function) =>
        role.Level >= world.Tables.Find<ResOpenNewFunctionAdvance>(function)?.ConditionLevel && !role.Zone.Get<Forbidden>().Ids.Contains(function);

    [Hears]
    private void PayGift(LevelReached deed)
    {
        if (deed.Level > deed.Role.Get<Gifts>().Paid && world.Tables.Find<Reskeylevel>(deed.Level) is { } gift)
        {
            deed.Role.Get<Gifts>().Paid = deed.Level;
            var weapon = world.Tables.Find<ResItem>(deed.Role.Get<Outfit>().Worn.GetValueOrDefault(Outfit.MainHand)?.id ?? 0);
            deed.Role.Give(
                gift.ItemsFor(world.Tables, weapon?.set ?? 0).Select(line => new Lot(line.id, line.num)), deed.Level == deed.Role.Level ? Role.ShownLater : 0);
            deed.HasGift = true;
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        answer.sysForbidRsp = new();
        answer.sysForbidRsp.forbids.AddRange(role.Zone.Get<Forbidden>().Ids.Select(id => new SysForbit { id = id, flag = 1 }));
    }

    [Gm("forbid", "closes a function for everybody; with 0 behind it, opens it again")]
    private static void Forbid(Role role, int function, int isForbidden = 1)
    {
        var ids = role.Zone.Get<Forbidden>().Ids;
        ids.Remove(function);
        if (isForbidden != 0)
        {
            ids.Add(function);
        }
        foreach (var player in role.Zone.Listeners)
        {
            SCPackageBody push = new();
            Tell(player, push);
            player.Push(CS_CMD.CS_LOGIC_CMD_SYS_FORBID, push);
        }
    }
}
