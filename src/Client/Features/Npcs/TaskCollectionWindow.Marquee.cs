namespace Client;

/// <summary>For what comes in five qualities: a light runs over them, and stops at the one that the hero gets.</summary>
public partial class TaskCollectionWindow
{
    private const int Qualities = 5;

    /// <summary>Seconds from one quality to the next.</summary>
    private const float m_paomadengSpeed = 0.06f;
    private const float SecondsToRead = 0.5f;

    /// <summary>The window's own clock.</summary>
    private float m_lastUpdateTime;

    /// <summary>What has been drawn and is not shown yet.</summary>
    private CollectShowData? _drawn;

    public void SetPaomadengSection()
    {
        if (m_curShowData is not { } data)
        {
            InterruptCollection();
            return;
        }
        Array.ForEach([m_resultTrans, m_scheduleTrans, m_chooseTrans, m_getItemTrans], node => SetActive(node, false));
        Array.ForEach([m_informationTrans, GetTrans(m_informationTrans, "info"), m_sliderTrans], node => SetActive(node, true));
        SetActBtnInfo(data, "");
        SetLabel(GetTrans(m_informationTrans, "info"), data.collectStr);
        for (var quality = 1; quality <= Qualities; quality++)
        {
            var (icon, row) = (m_icoTransList[quality - 1], QualityRow(data.collType, quality));
            SetActive(GetTrans(icon, "title"), false);
            if (row == null)
            {
                continue;
            }
            SetSprite(icon, row.icon);
            SetSprite(GetTrans(icon, "frame"), $"frame_common_level{quality}");
            if (quality >= 2 && row.reward is [var factor, ..])
            {
                SetLabelActive(GetTrans(icon, "title"), string.Format(CultureInfo.InvariantCulture, "+{0:0}%", (factor - 1) * 100));
            }
        }
        StopRoutines();
        StartRoutine(HandlePaomadengResult(data));
    }

    /// <summary>The hero carries it from now on.</summary>
    public void SetResultSection(int type, int quality)
    {
        TaskSys.Instance.SaveTaskItem(type, quality);
        if (QualityRow(type, quality) is { } item)
        {
            SetResultSection(item);
        }
    }

    public void SetResultSection(ResTaskItem item)
    {
        SetActive(m_resultTrans, true);
        SetLabel(GetTrans(m_resultTrans, "title"), item.collectStr);
        m_resultTween?.Restart();
    }

    private static ResTaskItem? QualityRow(int type, int quality) => TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = type, quality = quality });

    /// <summary>The tasks go on. A hero who walks away from the running light has its quality all the same: the server has drawn it.</summary>
    private void EndDraw()
    {
        if (_drawn is { } data)
        {
            _drawn = null;
            TaskSys.Instance.SaveTaskItem(data.collType, data.stopIndex + 1);
        }
        if (TaskSys.Instance.needDelayRefresh)
        {
            TaskSys.Instance.needDelayRefresh = false;
            TaskSys.Instance.DelayReferesh();
        }
    }

    private IEnumerator HandlePaomadengResult(CollectShowData data)
    {
        m_collectTime = m_lastUpdateTime + (data.collectTime / 1000);
        data.minIndex = Math.Min(Math.Max(0, data.minIndex), data.stopIndex);
        // A quality that doesn't exist is not kept: one above the best would bar its kind for good.
        if (data.stopIndex is >= 0 and < Qualities)
        {
            _drawn = data;
            SetActive(m_chooseTrans, true);
            var index = data.minIndex - 1;
            do
            {
                index = index + 1 < Qualities ? index + 1 : data.minIndex;
                m_chooseTrans?.LocalPosition = m_icoTransList[index]?.LocalPosition ?? default;
                yield return Wait.Seconds(m_paomadengSpeed);
            }
            while (m_lastUpdateTime < m_collectTime || index != data.stopIndex);
            (canCloseWindow, _drawn) = (false, null);
            SetResultSection(data.collType, data.stopIndex + 1);
        }
        var wasAuto = isAutoCollection;
        StopCollectAnim();
        if (wasAuto)
        {
            RestartAI();
        }
        yield return Wait.Seconds((m_resultTween?.Duration ?? 0) + SecondsToRead);
        (m_curActType, _isInCollecting, canCloseWindow) = (CollectionActType.CAT_NON, false, true);
        EndDraw();
        SetShowActBtnSection();
        TaskSys.Instance.GoOnAfterGathering(data.collType);
    }
}
