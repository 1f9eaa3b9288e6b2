/*
 * Fills the panels from the present choices and moves them aside for a show. InitOtherInfo marks
 * looks, sex and weapon; HandleWeapon writes the profession's texts, at once or, during a show,
 * from a timer one second later. SlidePanels sends the panels out when InitWindowDetail starts a
 * show, and PlayBackAnimtion brings them in again once the camera animation reports its end. Both
 * directions use the tweens on the panels themselves, chosen by group number.
 */
namespace Client;

/// <summary>What the panels show, and how they make room for the hero's show.</summary>
public sealed partial class HandleCreateWindow
{
    private const int MostStars = 5;
    private const int NotTaughtHereText = 2710002;

    /// <summary>Seconds of a show before the profession's text changes.</summary>
    private const float TextDelay = 1;

    /// <summary>The tweens of a panel: out, in, and one that plays backwards on the way in.</summary>
    private const int OutGroup = 1;
    private const int InGroup = 2;
    private const int BothGroup = 3;

    /// <summary>The panels are away while the hero shows his skill.</summary>
    private bool m_isPlaying;

    public void InitOtherInfo(bool isAnimation)
    {
        // Buttons beyond the number of looks are hidden: with two looks, head3 disappears.
        for (var k = 1; k <= Looks; k++)
        {
            var button = GetTrans("head" + k);
            SetActive(button, k <= m_avatarList.Count);
            if (k <= m_avatarList.Count)
            {
                SetActive(GetTrans(button, "select"), k == m_head);
                SetSprite(GetTrans(button, "ico"), TableLoader.Instance.Find<ResAvatar>(m_avatarList[k - 1])?.head);
            }
        }
        ShowSelected("male", m_sex == Sex.Male);
        ShowSelected("female", m_sex != Sex.Male);
        if (isAnimation)
        {
            ShowWeaponButtons();
            var canCreate = m_curResCharacterCreate is { createable: not 0 };
            SetActive(m_createBtn, canCreate);
            SetActive(m_uncreateableTipsTrans, !canCreate);
            SetLabel(m_uncreateableTipsTrans, "[ff0000]" + TextData.GetText(m_isLanceShieldJobOpen ? NotTaughtHereText : (int)EnumText.ET_NotTaughtYet));
            // HandleWeapon reads the choices when the timer fires, not now, so after quick changes
            // the text still belongs to the latest profession.
            TimerSys.Instance.AddTimerEventByLeftTime(HandleWeapon, TextDelay);
        }
        else
        {
            HandleWeapon();
        }
        // An empty name leaves the input field as it is.
        if (m_input != null && m_curName.Length > 0)
        {
            m_input.Value = m_curName;
            SetLabel(GetTrans("rolename"), TextMarkup.Defuse(m_curName));
        }
    }

    /// <summary>Title, difficulty and text of the chosen profession.</summary>
    public void HandleWeapon()
    {
        // The timer can outlast the window, and an empty table leaves no row to show.
        if (IsDestroyed || m_curResCharacterCreate is not { } row)
        {
            return;
        }
        ShowWeaponButtons();
        for (var n = 1; n <= m_MaxOpenWeapon; n++)
        {
            SetActive("font" + n, n == m_weapon);
        }
        // A starLevel of 3 shows start1 to start3 and hides the other two.
        for (var k = 1; k <= MostStars; k++)
        {
            SetActive(GetTrans(GetTrans("starLevel"), "start" + k), k <= row.starLevel);
        }
        SetLabel(GetTrans("feature"), row.feature);
        SetActive(GetTrans(GetTrans("lable"), "lable2"), m_isWeaponElementOpen);
        SetActive(GetTrans(GetTrans("lable"), "wuxing"), m_isWeaponElementOpen);
        SetActive(GetTrans(GetTrans("introduction"), "details_btn"), m_isWeaponElementOpen);
        if (m_isWeaponElementOpen)
        {
            SetLabel(GetTrans("wuxing"), TextData.GetText(TableLoader.Instance.Find<ResWeaponSeries>(row.WeaponSeriesID)?.TextID ?? 0));
        }
        else
        {
            // Without the element lines these two nodes get fixed heights; MoveTo keeps their
            // other coordinates.
            MoveTo(GetTrans(GetTrans("lable"), "starLevel"), -24.69f);
            MoveTo(GetTrans(GetTrans("introduction"), "lable2"), -101.6f);
        }
    }

    private static void MoveTo(Node? node, float y)
    {
        if (node != null)
        {
            node.LocalPosition = node.LocalPosition with { Y = y };
        }
    }

    private void ShowWeaponButtons()
    {
        for (var n = 1; n <= m_MaxOpenWeapon; n++)
        {
            ShowSelected("weapon" + n, n == m_weapon);
            SetActive(TryGetTrans("weapon" + n, "shuxing"), m_isWeaponElementOpen);
        }
    }

    private void ShowSelected(string button, bool isSelected)
    {
        SetActive(GetTrans(GetTrans(button), "select"), isSelected);
        SetActive(GetTrans(GetTrans(button), "unselect"), !isSelected);
    }

    /// <summary>
    /// Called by the event that ends the camera animation. Clearing the flag lets the next show
    /// slide the panels out again.
    /// </summary>
    private void PlayBackAnimtion()
    {
        m_isPlaying = false;
        RestHero();
        SlidePanels(false);
    }

    private void SlidePanels(bool isOut)
    {
        PlayInOutAnimation(GetTrans("left"), isOut, !isOut);
        PlayInOutAnimation(GetTrans("right"), isOut, !isOut);
        PlayInOutAnimation(TryGetTrans("rightanchor"), isOut, false);
    }

    private void PlayInOutAnimation(Node? panel, bool isout, bool isActive)
    {
        if (panel == null)
        {
            return;
        }
        // The titles go as soon as a panel leaves, and come back only when a tween of the way in
        // has finished.
        if (isout)
        {
            ShowTitles(false);
        }
        if (isActive || !isout)
        {
            panel.SetActive(false);
            panel.SetActive(true);
        }
        var tweens = panel.GetAllBelow<Tween>(withInactive: true);
        // All tweens stop first, so that one still running in the other direction does not pull
        // against the new one.
        tweens.ForEach(tween => tween.Enabled = false);
        foreach (var tween in tweens)
        {
            // Going out restarts groups 1 and 3, coming in restarts group 2 and runs group 3 in
            // reverse. Tweens of any other group stay stopped.
            if (tween.Group == (isout ? OutGroup : InGroup))
            {
                if (!isout)
                {
                    // Callbacks from an earlier run are dropped, so that repeated shows do not
                    // pile them up. In the oversea edition the callback keeps the titles hidden.
                    tween.ClearFinished();
                    tween.AddFinished(() => ShowTitles(!Version.Instance.CheckIsOversea()), once: true);
                }
                tween.Restart();
            }
            else if (tween.Group == BothGroup)
            {
                tween.Restart(isout);
            }
        }
    }

    private void ShowTitles(bool show)
    {
        // Switches what lies below each font node, while HandleWeapon switches the nodes
        // themselves. A title is visible only when both agree, so this cannot bring up the title
        // of another profession.
        for (var n = 1; n <= m_MaxOpenWeapon; n++)
        {
            SetActiveChildren(GetTrans("font" + n), show);
        }
    }

    private void SetActiveChildren(Node? node, bool state)
    {
        foreach (var child in node?.Children ?? [])
        {
            SetActive(child, state);
        }
    }
}
