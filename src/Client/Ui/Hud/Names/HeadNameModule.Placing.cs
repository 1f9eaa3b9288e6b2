namespace Client;

/// <summary>
/// Where the labels stand. They are as large from anywhere, a little smaller behind the hero than beside him, and lie on whole pixels, so
/// that their letters stay sharp. Where names would lie over each other, the nearer one shows; but a player beside the hero has his above the hero's.
/// </summary>
public partial class HeadNameModule
{
    /// <summary>How much larger a label is drawn for each metre of distance: it then looks equally large from anywhere.</summary>
    private const float SizeOfAMetre = 0.03f;

    /// <summary>The farther away, the higher: else the name would sink into the head.</summary>
    private const float RiseOfSize = 1.5f;

    /// <summary>Names far behind the hero are so small. They shrink by steps, since letters are drawn anew for each size.</summary>
    private const float SmallestName = 0.7f, NameStep = 0.1f;

    private const float SecondsBetweenSorting = 0.1f, FadesInASecond = 5;

    private readonly List<FieldActorHeadName> _inSight = [];
    private float _sortingIn;

    /// <summary>The depth up to which names have their full size.</summary>
    private float _fullSizeDepth = float.MaxValue;

    /// <summary>Places the names in each frame, after the camera has moved.</summary>
    private void CameraLateUpdate(Node camera)
    {
        var (eye, turn) = (camera.Position, camera.Rotation);
        var (right, up, ahead) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(Vector3.UnitY, turn), camera.Forward);
        var half = App.ScreenSize / 2;
        // Half the height of the picture in metres, a metre away from the camera.
        var opening = MathF.Tan((Camera.Main?.FieldOfView ?? 60) * MathF.PI / 360);
        var growth = SizeOfAMetre * m_parentInstance!.m_widthHeightRadio;
        Vector3 unit = new(opening * UiRoot.PixelScale / (half.Y * growth));
        _inSight.Clear();
        foreach (var record in m_rtActorNameLabels.Values)
        {
            if (record.sceneActor is not { } actor || record.m_nameTrans is not { } label)
            {
                continue;
            }
            var isShown = actor is { m_IsActive: true, m_IsHide: false, IsShield: false, m_IsPreview: false };
            label.Children[0].SetActive(isShown);
            if (isShown)
            {
                Place(record, label, HeadObjectSys.PlaceOver(actor.viewComponent), float.MinValue);
                if (actor.m_IsHero && record.Depth > 0)
                {
                    _fullSizeDepth = record.Depth * 1.25f;
                }
            }
        }
        foreach (var (rid, seat) in m_RiderInstData)
        {
            if (m_rtRiderNameLabels.GetValueOrDefault(rid)?.Value is { m_nameTrans: { } label } record && UpdateRiderNameLabelPos(label, seat))
            {
                // They sit close together: the names stand above each other, the driver's lowest.
                var driver = m_rtActorNameLabels.GetValueOrDefault(seat.master_rid);
                Place(record, label, label.Position, driver?.Top ?? float.MinValue);
                driver?.Top = record.Top;
            }
        }

        void Place(FieldActorHeadName record, Node label, Vector3 place, float lowest)
        {
            var shown = label.Children[0];
            var size = Vector3.Dot(ahead, place - eye) * growth / (1 - (RiseOfSize * growth * ahead.Y));
            if (size > 0)
            {
                place.Y += RiseOfSize * size;
                var depth = size / growth;
                var pixel = opening * depth / half.Y;
                var spot = new Vector2(Vector3.Dot(right, place - eye), Vector3.Dot(up, place - eye)) / pixel;
                var lift = MathF.Round(record.Rise(Clock.Delta) * UiRoot.PixelScale);
                var corner = half + (record.PlatePlace * UiRoot.PixelScale);
                var whole = record.ToPixel(new Vector2(spot.X, Math.Max(spot.Y, lowest * UiRoot.PixelScale)) + corner) - corner;
                place += ((whole.X - spot.X) * pixel * right) + ((whole.Y + lift - spot.Y) * pixel * up);
                record.Resize(Math.Clamp(_fullSizeDepth / depth, SmallestName, 1), NameStep);
                record.Stand(whole / UiRoot.PixelScale, depth);
                if (Math.Abs(whole.X) < half.X && Math.Abs(whole.Y) < half.Y)
                {
                    _inSight.Add(record);
                }
            }
            record.Fade(Clock.Delta * FadesInASecond);
            if (record.IsInvisible)
            {
                return;
            }
            if (size > 0)
            {
                label.LocalScale = new(size);
                if (shown.LocalScale != unit)
                {
                    shown.LocalScale = unit;
                }
            }
            label.Position = place;
            label.Rotation = turn;
        }

        PlaceOthers(camera);
        _sortingIn -= Clock.Delta;
        if (_sortingIn <= 0)
        {
            _sortingIn = SecondsBetweenSorting;
            MakeRoom();
        }
    }

    /// <summary>First all names get their room, the nearest before the others, then titles get what is left.</summary>
    private void MakeRoom()
    {
        _inSight.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
        var own = _inSight.Find(static record => record.IsHeros);
        for (var i = 0; i < _inSight.Count; i++)
        {
            var record = _inSight[i];
            record.StandOver(own);
            record.IsCovered = !record.MustShow && MeetsName(record.NameBox, i, record);
        }
        for (var i = 0; i < _inSight.Count; i++)
        {
            var record = _inSight[i];
            record.ShowTitle(!record.IsCovered && !MeetsName(record.TitleBox, _inSight.Count, record) && !MeetsTitle(record.TitleBox, i));
        }
    }

    /// <summary>Whether one of the first names lies there.</summary>
    private bool MeetsName(UiBox box, int count, FieldActorHeadName itself)
    {
        for (var i = 0; i < count; i++)
        {
            if (_inSight[i] is { IsCovered: false } other && other != itself
                && (box.Meets(other.NameBox) || (other.IsHeros && !itself.MustShow && box.Meets(other.TitleBox))))
            {
                return true;
            }
        }
        return false;
    }

    private bool MeetsTitle(UiBox box, int count)
    {
        for (var i = 0; i < count; i++)
        {
            if (_inSight[i].IsTitleShown && box.Meets(_inSight[i].TitleBox))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>A part of the picture, in units of the interface.</summary>
    internal readonly record struct UiBox(Vector2 Min, Vector2 Max)
    {
        public bool Meets(UiBox other) => Min.X < other.Max.X && Max.X > other.Min.X && Min.Y < other.Max.Y && Max.Y > other.Min.Y;
    }
}
