namespace Client;

public static partial class TarvoTools
{
    private const float YawOfCode = 360f / 65535;

    /// <summary>The axis that a planar routine leaves out.</summary>
    public enum AxleType
    {
        x = 0,
        y = 1,
        z = 2,
    }

    /// <summary>The direction as it travels in messages: its yaw, with 360 degrees as 65535.</summary>
    public static int CompressMoveDir(Vector3 moveDir) => (int)((Geometry.Angles(Geometry.Look(moveDir)).Y * 65535 / 360) + 0.5f);

    public static Vector3 UncompressMovEulerAngel(int moveDir) => new(0, moveDir * YawOfCode, 0);

    public static Quaternion UncompressMoveDir(int moveDir) => Geometry.Rotation(UncompressMovEulerAngel(moveDir));

    /// <summary>One step of an angle towards another: a share of the way, but neither less nor more than the given degrees.</summary>
    public static float LerpAngleClamp(float from, float to, float delta, float minDelta, float maxDelta)
    {
        if (MathF.Abs(Geometry.AngleDifference(from, to)) < minDelta)
        {
            return to;
        }
        var step = Geometry.LerpAngle(from, to, delta) - from;
        return step == 0 ? from : from + MathF.CopySign(Math.Clamp(MathF.Abs(step), minDelta, Math.Max(minDelta, maxDelta)), step);
    }

    public static Vector3 LerpAngle(Vector3 from, Vector3 to, float delta, float minDelta, float maxDelta) =>
        new(
            LerpAngleClamp(from.X, to.X, delta, minDelta, maxDelta),
            LerpAngleClamp(from.Y, to.Y, delta, minDelta, maxDelta),
            LerpAngleClamp(from.Z, to.Z, delta, minDelta, maxDelta));

    public static float Get2DDistance(Vector3 pos1, Vector3 pos2, AxleType type)
    {
        var way = pos1 - pos2;
        switch (type)
        {
            case AxleType.x: way.X = 0; break;
            case AxleType.y: way.Y = 0; break;
            case AxleType.z: way.Z = 0; break;
        }
        return way.Length();
    }

    /// <summary>On the ground, from the attacker to the edge of the defender.</summary>
    public static float Get2MonsterDis(Node? attacker, Node? defenser)
    {
        if (ObjectIsNULL(attacker) || ObjectIsNULL(defenser))
        {
            return 0;
        }
        var radius = defenser.Get<CharacterController>()?.Radius ?? 0;
        return Get2DDistance(attacker.Position, defenser.Position, AxleType.y) - (radius * defenser.LocalScale.Z);
    }

    /// <summary>
    /// Whether someone who walks along <paramref name="dir"/> has reached a point: it is near, or no longer ahead.
    /// </summary>
    /// <param name="pos">Where they are.</param>
    /// <param name="targetPos">The point.</param>
    /// <param name="dir">Where they walk to.</param>
    /// <param name="needCheckAngelLv">How far off the heading the point may lie: see <see cref="GetAngelLimit"/>.</param>
    public static bool IsGetPosition(Vector3 pos, Vector3 targetPos, Vector3 dir, int needCheckAngelLv)
    {
        if (pos != targetPos && dir == Vector3.Zero)
        {
            return false;
        }
        var way = targetPos - pos;
        var ahead = way == Vector3.Zero ? way : Vector3.Normalize(way) with { Y = 0 };
        if (Geometry.Same(ahead, Vector3.Zero) || way.LengthSquared() < 1.5f)
        {
            return true;
        }
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(ahead, dir), -1, 1)) * 57.29578f;
        return angle >= GetAngelLimit(needCheckAngelLv);
    }

    public static int GetAngelLimit(int needCheckAngelLv) => needCheckAngelLv switch
    {
        0 => 5,
        1 => 90,
        _ => 0,
    };

    public static bool IsInTime(float t, float Start, float end) => Start <= t && t <= end;

    /// <summary>The ground below or above a point, or zero where there is none.</summary>
    public static Vector3 GetRayCastGroundPosition(Vector3 rayxz) => FindGround(rayxz) ?? Vector3.Zero;

    public static Vector3 GetRayCastGroundPositionForHero(Vector3 heroPos) => GroundBelow(heroPos with { Y = heroPos.Y + 2 }) ?? Vector3.Zero;

    /// <summary>The highest ground at a place, whatever its own height.</summary>
    public static Vector3? FindGround(Vector3 place) => GroundBelow(place with { Y = 1000 });

    /// <summary>Whether a box with one of the tags is near. Boxes whose name holds "_a" don't count.</summary>
    public static bool CheckHasCollider(Node trans, float radius, int layer, string targetTag, string targetTag_sec)
    {
        foreach (var collider in Physics.Overlap(trans.Position, radius, layer, triggers: true))
        {
            if (collider is BoxCollider && !collider.Node.Name.Contains("_a")
                && (collider.Node.Tag == targetTag || (targetTag_sec.Length > 0 && collider.Node.Tag == targetTag_sec)))
            {
                return true;
            }
        }
        return false;
    }

    public static Vector3 GetPosInRange(Vector3 centre, float radius, AxleType ignoreAxle)
    {
        var r = Dice.Shared.Range(0, radius);
        var (sin, cos) = MathF.SinCos(Dice.Shared.Range(0, 360) * MathF.PI / 180);
        return centre + ignoreAxle switch
        {
            AxleType.x => new Vector3(0, r * cos, r * sin),
            AxleType.y => new Vector3(r * cos, 0, r * sin),
            AxleType.z => new Vector3(r * cos, r * sin, 0),
            _ => Vector3.Zero,
        };
    }

    public static Vector2 ListToVect2(List<int>? list) => list?.Count switch
    {
        1 => new(list[0], 0),
        2 => new(list[0], list[1]),
        _ => Vector2.Zero,
    };

    public static Vector2 ListToVect2(List<float>? list)
    {
        if (list?.Count == 2)
        {
            return new(list[0], list[1]);
        }
        Log.Warning("[Con not convert to vector2]");
        return Vector2.Zero;
    }

    public static float CalculateByFormulaID(int ID, float values0, float values1, float values2) => ID == 1 ? (values0 * values1) + values2 : 0;

    private static Vector3? GroundBelow(Vector3 top) =>
        Physics.Ray(top, -Vector3.UnitY, out var hit, mask: 1 << LayerConstants.Ground) ? top with { Y = hit.Point.Y + 0.1f } : null;
}
