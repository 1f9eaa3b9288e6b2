namespace Client;

public sealed partial class TarvoScollView
{
    private int m_req;

    /// <summary>The layer of items that are built a few at a time; 0 for that of the list.</summary>
    public int m_InBatchLayer;

    /// <summary>Builds a long list a few items at a time, so that the window opens at once. A newer call replaces an unfinished one.</summary>
    public void InitScrollViewInBatch(List<CScrollGet> getList, int eachBatchNum, bool needRepositon = false)
    {
        Begin(needRepositon);
        var request = ++m_req;
        var (at, done, last) = (0, 0, -1);
        void Step()
        {
            while (at < getList.Count && done >= getList[at].m_count)
            {
                last = getList[at].m_count > 0 ? getList[at].m_index : last;
                (at, done) = (at + 1, 0);
            }
            if (request != m_req || _frame == null || _frame.Root.IsDestroyed || at == getList.Count)
            {
                return;
            }
            var batch = getList[at];
            BeginLine(batch.m_index, done > 0 ? batch.m_index : last);
            var (from, count) = (done, Math.Min(eachBatchNum, batch.m_count - done));
            Build(batch.m_index, count, (item, i) =>
            {
                if (m_InBatchLayer != 0)
                {
                    SetLayer(item, m_InBatchLayer);
                }
                batch.m_callBack?.Invoke(item, from + i);
            });
            done += count;
            TimerSys.Instance.AddTimerEventByLeftTime(Step, count * Clock.RealDelta * 0.25f);
        }

        Step();
    }

    /// <summary>Shows in the scroll bar where the list stands.</summary>
    public void UpdateProgressBar() => _frame?.Scroll.ShowBars();

    /// <summary>Makes items smaller the farther they are from the middle.</summary>
    public void UpdateTransform()
    {
        foreach (var (content, share) in FromMiddle())
        {
            content.LocalScale = new(Math.Max(0.9f - (0.15f * share), 0.1f));
        }
    }

    /// <summary>Pulls items of a horizontal list towards the middle.</summary>
    public void UpdateSpacing()
    {
        if (!IsVertical)
        {
            foreach (var (content, share) in FromMiddle())
            {
                var side = Math.Sign(_frame!.Center.X - content.Parent!.LocalPosition.X - _frame.Root.LocalPosition.X);
                content.LocalPosition = content.LocalPosition with { X = 0.15f * share * 240 * side };
            }
        }
    }

    /// <summary>What each item shows, and its distance from the middle in cells.</summary>
    private IEnumerable<(Node Content, float Share)> FromMiddle()
    {
        if (_frame == null || _kinds.Count == 0)
        {
            yield break;
        }
        var cell = Vector2.Max(_kinds[0].m_scale, Vector2.One);
        foreach (var item in _pools[0].Used)
        {
            if (item.ChildCount > 0)
            {
                var away = item.LocalPosition + _frame.Root.LocalPosition;
                yield return (item.Children[0], MathF.Abs(IsVertical ? (away.Y - _frame.Center.Y) / cell.Y : (away.X - _frame.Center.X) / cell.X));
            }
        }
    }
}
