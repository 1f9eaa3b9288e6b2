namespace Client;

/// <summary>Whether a piece beats what is worn. The two hands never hold one series.</summary>
public sealed partial class EquipSys
{
    /// <summary>Ids that lie closer are variants of one piece.</summary>
    private const int SameKindSpan = 20;

    /// <param name="piece">A piece from the bag.</param>
    /// <param name="pos">None for wherever it fits.</param>
    public bool CheckIsBetter(EquipData? piece, EquipPos pos)
    {
        if (piece?.m_tableData is not { } row || HeroLevel < row.equiplevel || (IsWeapon(piece) && !CheckHasUnlockWeapon(piece)))
        {
            return false;
        }

        // Another series belongs into the second hand while that is free.
        var isForSecondHand = pos == EquipPos.MainWeapon && !CheckEquipAvailable(Second) && CheckCanWearSecondaryWeapon(piece);
        return !isForSecondHand && Compare(piece, pos, static (worn, other) => (worn?.m_tableScore ?? 0) < other.m_tableScore);
    }

    public bool CheckIfSameEqu(EquipData? piece, EquipPos pos) => piece?.m_tableData != null
        && Compare(piece, pos, static (worn, other) => worn?.m_tableData is not { } row || Math.Abs(row.ID - other.m_tableData!.ID) < SameKindSpan);

    public bool CheckIsBestInBag(EquipData? piece) => piece?.m_tableData is { } row
        && !Spare.Exists(other => other.m_tableData is { } rival && rival.type == row.type && rival.set == row.set && rival.score > row.score);

    /// <summary>The best piece in the bag that a slot can take.</summary>
    public EquipData? GetBestSpare(EquipPos pos) => Spare
        .Where(piece => piece.m_tableData is { } row && row.pos == Math.Min((int)pos, (int)EquipPos.MainWeapon) && HeroLevel >= row.equiplevel
            && (pos != EquipPos.SecondaryWeapon || CheckCanWearSecondaryWeapon(piece)))
        .MaxBy(piece => piece.m_tableScore);

    /// <summary>The best piece for a slot that was not offered yet. Its rivals never will be.</summary>
    public EquipData? CheckHasBetterEquip(EquipPos pos)
    {
        var slot = Math.Min((int)pos, (int)EquipPos.MainWeapon);
        var candidates = Spare.FindAll(piece => !piece.m_remind && piece.m_tableData?.pos == slot && IsWorthOffering(piece, pos));
        var best = candidates.MaxBy(piece => piece.m_tableScore);
        candidates.ForEach(piece => piece.m_remind = !ReferenceEquals(piece, best));
        return best;
    }

    /// <summary>The power that wearing the piece brings, once it has taken over what the worn one has grown.</summary>
    public int GetGain(EquipData piece, EquipPos pos)
    {
        if (GetLower(piece, pos) is not { m_tableData: not null } worn)
        {
            return piece.m_score;
        }
        EquipData heir = new(piece) { m_strengthLv = Math.Max(piece.m_strengthLv, worn.m_strengthLv), m_awake = Math.Max(piece.m_awake, worn.m_awake) };
        heir.CalcScore();
        return heir.m_score - worn.m_score;
    }

    /// <summary>The piece is still in the bag.</summary>
    public bool IsLegalEquip(EquipData? piece) => piece != null && GetUnEquipedEquip(piece.m_equipID) != null;

    /// <summary>The worn piece that this one would replace.</summary>
    public EquipData? GetLower(EquipData? piece, EquipPos pos) => piece?.m_tableData is not { } row ? null : pos switch
    {
        EquipPos.SecondaryWeapon => CheckCanWearSecondaryWeapon(piece) ? Second : null,
        EquipPos.MainWeapon => CheckCanWearMainWeapon(piece) ? Main : null,
        not EquipPos.None => GetEquipedEquip(pos),
        _ when !IsWeapon(piece) => GetEquipedEquip((EquipPos)row.pos),
        _ when !CheckEquipAvailable(Main) => CheckEquipAvailable(Second) ? Second : null,
        _ when IsSameSeries(Main, piece) => Main,
        _ when CheckEquipAvailable(Second) => IsSameSeries(Second, piece) ? Second : null,
        _ => CheckCanWearSecondaryWeapon() ? Main : null,
    };

    /// <summary>The bag marks the piece as worth wearing.</summary>
    public bool IsRemindCanEquip(EquipData? piece) => piece?.m_tableData is { } row && HeroLevel >= row.equiplevel && (IsWeapon(piece)
        ? IsWeaponBetter(Main, piece) || (!IsSameSeries(Main, piece) && IsWeaponBetter(Second, piece))
        : !(GetEquipedEquip((EquipPos)row.pos)?.m_tableData?.score >= row.score));

    public bool IsWeaponBetter(EquipData? worn, EquipData bagWeapon) =>
        worn?.m_tableData is not { } row || (row.score < bagWeapon.m_tableData?.score && IsSameSeries(worn, bagWeapon));

    /// <summary>The first slot that the piece would improve.</summary>
    private EquipPos BetterSlot(EquipData piece)
    {
        var own = (EquipPos)piece.m_tableData!.pos;
        return IsWorthOffering(piece, own) ? own : IsWeapon(piece) && IsWorthOffering(piece, EquipPos.SecondaryWeapon) ? EquipPos.SecondaryWeapon
            : EquipPos.None;
    }

    /// <summary>
    /// What polishing gave the worn piece stays with it, so a better kind may still be weaker. A third series is not offered to who has chosen his two.
    /// </summary>
    private bool IsWorthOffering(EquipData piece, EquipPos pos) => CheckIsBetter(piece, pos) && GetGain(piece, pos) > 0
        && ((int)pos <= ArmourSlots || GetCurSecondaryWeaponSet() == 0 || CheckIsMainOrSecWeaponSet(SetOf(piece)));

    /// <summary>Tests a piece against the worn one whose place it could take.</summary>
    private bool Compare(EquipData piece, EquipPos pos, Func<EquipData?, EquipData, bool> test) => pos switch
    {
        EquipPos.SecondaryWeapon => CheckCanWearSecondaryWeapon(piece) && test(Second, piece),
        EquipPos.MainWeapon => CheckCanWearMainWeapon(piece) && test(Main, piece),
        not EquipPos.None => test(GetEquipedEquip(pos), piece),
        _ when !IsWeapon(piece) => test(GetEquipedEquip((EquipPos)piece.m_tableData!.pos), piece),
        _ when IsSameSeries(Main, piece) => test(Main, piece),
        _ when IsSameSeries(Second, piece) => test(Second, piece),
        _ when !CheckEquipAvailable(Main) => true,
        _ when !CheckEquipAvailable(Second) => CheckCanWearSecondaryWeapon(),
        _ => test(Main, piece) || test(Second, piece),
    };
}
