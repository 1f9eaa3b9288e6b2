namespace Client;

/// <summary>One costume in one colour and for one length of time, and what the hero has of it.</summary>
[ScriptVisible]
public sealed class FashionState(int id, int time, FashionState.FashionLockType lockType)
{
    /// <summary>The <see cref="time"/> of what is owned for good.</summary>
    public const int ForGood = -1;

    public const string Met = "[189304]", Unmet = "[a91515]";

    private const int BaseLookText = 2622004, Durations = 3;

    public readonly int m_avatarID = id;
    public FashionLockType mLockType = lockType;

    /// <summary>There is too little dye for this colour.</summary>
    public bool IsNotEnoughItem;

    /// <summary>When it runs out, in the server's seconds; 0 while it is not owned. Only the record named by a row's destId has one.</summary>
    public int time = time;

    public FashionState(ResAvatar row)
        : this(row.ID, 0, FashionLockType.Lock) => avatar = row;

    public enum FashionType
    {
        Avatar = 1,
        Weapon = 2,
        Shenqi = 3,
    }

    public enum FashionLockType
    {
        Lock = 0,
        UnlockEnable = 1,
        Unlock = 2,
    }

    /// <summary>An empty row when the table has none.</summary>
    public ResAvatar avatar => field ??= TableLoader.Instance.Find<ResAvatar>(m_avatarID) ?? new();

    /// <summary>A picture of the hero in it, where there is one.</summary>
    public string icon => (TableLoader.Instance.Find<ResAvatar>(FashionSys.OnHero(m_avatarID)) ?? avatar).icon;

    public FashionType mFashionType => (FashionType)avatar.is_fashion;

    /// <summary>It holds the ownership of its colour.</summary>
    public bool IsMain => m_avatarID == avatar.destId;

    /// <summary>It is not dyed.</summary>
    public bool IsOrig => avatar.iforigin == 1;

    public bool IsLock => mLockType == FashionLockType.Lock;

    public bool IsUnlockEnable => mLockType == FashionLockType.UnlockEnable;

    public bool IsUnlock => mLockType == FashionLockType.Unlock;

    public bool IsWear => mFashionType switch
    {
        FashionType.Avatar => Fashion.curWearFashionID == avatar.destId,
        FashionType.Weapon => Fashion.curWearWeaponAvatars.TryGetValue(avatar.weapon_set, out var worn) && worn == avatar.destId,
        FashionType.Shenqi => Fashion.curWearShenqiFashionID == avatar.destId,
        _ => false,
    };

    /// <summary>What it takes, in pairs of a name and a state; none when it is owned for good.</summary>
    public List<string>? m_conditions => RefreshLockType(true);

    /// <summary>Its bonuses, each a name with its number.</summary>
    public List<string> m_attributes =>
        field ??= [.. Bonuses.Index().Where(bonus => bonus.Item != 0).Select(bonus => TextData.GetText(EnumText.ET_HealthWord + bonus.Index) + bonus.Item)];

    public int[] Bonuses => [avatar.hp, avatar.attack, avatar.defense, avatar.magicDefense, avatar.crit, avatar.hit, avatar.dodge];

    private static FashionSys Fashion => FashionSys.Instance;

    /// <summary>Decides whether it is owned, can be had now, or is locked. The clock has no say: the server tells when time is up.</summary>
    /// <param name="isNeedReturn">The conditions are wanted.</param>
    public List<string>? RefreshLockType(bool isNeedReturn)
    {
        IsNotEnoughItem = false;
        var owned = Fashion.GetFashionStateByID(avatar.destId)?.time ?? 0;
        if (owned == ForGood)
        {
            mLockType = FashionLockType.Unlock;
            return null;
        }
        List<string> lines = [];
        var told = isNeedReturn ? lines : null;
        var canBeHad = IsOrig ? Holds(avatar.itemid, avatar.itemnum, 1, told) == true : CanBeDyed(told);
        mLockType = owned > 0 ? FashionLockType.Unlock : canBeHad ? FashionLockType.UnlockEnable : FashionLockType.Lock;
        if (IsUnlockEnable && IsOrig)
        {
            Fashion.MarkActivatable(this);
        }
        return lines;
    }

    /// <summary>Null for an item that does not exist.</summary>
    private static bool? Holds(int item, int count, int shownCount, List<string>? lines)
    {
        if (PackSys.Instance.GetResItem(item) is not { } row)
        {
            return null;
        }
        var held = PackSys.Instance.GetItemByID(item).num;
        lines?.AddRange([(held >= count ? Met : Unmet) + row.name,
            TextData.GetText(held >= count ? EnumText.ET_CountEnough : EnumText.ET_CountShort, $"{held}", $"{shownCount}")]);
        return held >= count;
    }

    private bool CanBeDyed(List<string>? lines)
    {
        var hasBase = Enumerable.Range(avatar.oriclothID, Durations).Any(each => Fashion.GetFashionStateByID(each) is { IsUnlock: true });
        lines?.AddRange([
            (hasBase ? Met : Unmet) + TextData.GetText(BaseLookText, Fashion.GetFashionStateByID(avatar.oriclothID)?.avatar.name),
            TextData.GetText(hasBase ? EnumText.ET_DoneInBrackets : EnumText.ET_NotYetInBrackets)]);
        var hasDye = Holds(avatar.costID, avatar.costnum, avatar.costnum, lines);
        IsNotEnoughItem = hasDye == false;
        return hasBase && hasDye == true && avatar.ifextracondition != 1;
    }
}
