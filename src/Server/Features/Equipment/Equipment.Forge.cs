namespace Server;

/// <summary>What the forge needs of the pieces.</summary>
internal sealed partial class Equipment
{
    public static Stat PolishedStat(int code) => s_polished[code - 1];

    /// <summary>The worn piece of an id; refuses a spare one.</summary>
    public static UEquip WornPiece(Role role, int id, int caseId = 0) =>
        role.Get<Outfit>().Worn.Values.FirstOrDefault(piece => piece.id == id && caseId == 0).OrRefuse(CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);

    /// <summary>A spare piece, in a case of its own from now on.</summary>
    public static UEquip Encase(Role role, int id, int caseId)
    {
        var outfit = role.Get<Outfit>();
        var piece = TakeSpare(outfit, id, caseId);
        piece.case_id = caseId == PlainCase ? ++outfit.LastCase : caseId;
        outfit.Cases.Add(piece);
        return piece;
    }

    /// <summary>Takes spare pieces away and tells the player.</summary>
    public static void UseUp(Role role, IEnumerable<(int Id, int Case)> keys)
    {
        var gone = new SCEquipDelPush();
        foreach (var (id, caseId) in keys)
        {
            var piece = TakeSpare(role.Get<Outfit>(), id, caseId);
            if (caseId == PlainCase)
            {
                gone.items.Add(new() { id = id, num = 1 });
            }
            else
            {
                gone.cases.Add(piece);
            }
        }
        if (gone.items.Count + gone.cases.Count > 0)
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_EQUIP_DEL_PUSH, new() { equipDelPush = gone });
        }
    }

    /// <summary>Puts a new, identified piece into the bag, without a word to the client.</summary>
    public UEquip Smith(Role role, int id)
    {
        var outfit = role.Get<Outfit>();
        outfit.Cases.Add(Polish(new() { id = id, case_id = ++outfit.LastCase }, (least, most) => world.Chance.Next(least, most + 1)));
        return outfit.Cases[^1];
    }

    /// <summary>Changes the stars of worn pieces, shows that to the others, and gives the suit.</summary>
    public SCEquipSuitChangeRsp Restar(Role role, Action change)
    {
        change();
        ShowWeapons(role);
        return Dressed(role).equipSuitChangeRsp;
    }
}
