/*
 * Swaps the two weapon hands on screen in steps. ChangeWeaponBtnBg moves the leading hand, and
 * when that tween ends ChangeWeaponSkillIcon starts its second tween and exchanges the skill
 * icons. Meanwhile HandlePeerlessAnim slides the peerless button and has a timer change its
 * background. The tweens may be null, in which case their step is skipped.
 */
namespace Client;

/// <summary>A change of weapons as a swap of two hands, for a template that gives these tweens and calls these steps.</summary>
public partial class PlaySkillModule
{
    private const float Quick = 0.15f, Slow = 0.21f;

    private bool m_isMain;

    public TweenPosition? autoMainHandPos1 { get; set; }

    public TweenPosition? autoMainHandPos2 { get; set; }

    public TweenPosition? autoOffHandPos1 { get; set; }

    public TweenPosition? autoOffHandPos2 { get; set; }

    public TweenRotation? mainWeaponRotation { get; set; }

    public TweenRotation? offhandWeaponRotation { get; set; }

    public void ChangeWeaponBtnBg()
    {
        if (IsWindowActive())
        {
            // Kept for the second half, so that it moves the same hand even if m_IsSkillGroup1
            // changes in between.
            var hand = (m_isMain = m_IsSkillGroup1) ? autoMainHandPos1 : autoOffHandPos1;
            hand?.AddFinished(ChangeWeaponSkillIcon, once: true);
            hand?.Restart();
            HandlePeerlessAnim(Slow);
        }
    }

    public void ChangeWeaponSkillIcon()
    {
        (m_isMain ? autoMainHandPos2 : autoOffHandPos2)?.Restart();
        ChangeSkillIcon();
    }

    public void ChangeSkillIcon()
    {
        for (var n = 1; n <= 3; n++)
        {
            // Pairs 1 with 6, 2 with 7 and 3 with 8; a pair with a missing half is left alone.
            if (TryGetTrans($"skill{n}Btn", "btn_bg") is { } front && TryGetTrans($"skill{n + 5}Btn", "btn_bg") is { } back)
            {
                var icon = GetSpriteName(front);
                LoadUISprite(front, GetSpriteName(back));
                LoadUISprite(back, icon);
            }
        }
    }

    public void HandlePeerlessAnim(float time)
    {
        foreach (var slide in Slides(time))
        {
            slide.Restart();
            if (time is Quick or Slow)
            {
                TimerSys.Instance.AddTimerEventByLeftTime(time == Quick ? ChangePeerlessBg1 : ChangePeerlessBg2, time);
            }
        }
    }

    public void ChangePeerlessBg1() => ChangePeerlessBg(Quick);

    public void ChangePeerlessBg2() => ChangePeerlessBg(Slow);

    public void MainWeaponPlayOver() => TurnOn(mainWeaponRotation);

    public void OffHandPlayOver()
    {
        TurnOn(offhandWeaponRotation);
        if (offhandWeaponRotation is { } off && mainWeaponRotation is { } main)
        {
            off.Easing = off.Easing == Easing.Out ? Easing.In : Easing.Out;
            (off.Curve, main.Curve) = (main.Curve, off.Curve);
        }
    }

    public void SetTweenEndFunc(Node trans)
    {
        var tween = trans.GetBelow<Tween>();
        // Handlers from earlier calls are dropped first, so they do not pile up.
        tween?.ClearFinished();
        tween?.AddFinished(() => SetActive(trans, false));
    }

    private static void TurnOn(TweenRotation? turn)
    {
        if (turn != null)
        {
            // Each call turns on by half a circle and wraps: from 0 to -180 becomes -180 to -360,
            // and the next call gives 0 to -180 again.
            var (from, to) = (turn.From.Z - 180, turn.To.Z - 180);
            (turn.From, turn.To) = (turn.From with { Z = from == -360 ? 0 : from }, turn.To with { Z = to < -360 ? -180 : to });
        }
    }

    /// <summary>
    /// Matches the exact duration, so a slide whose time is not the very value passed in is not
    /// found.
    /// </summary>
    private List<TweenPosition> Slides(float seconds) =>
        [.. GetTrans("peerlessRoot")!.Components.OfType<TweenPosition>().Where(slide => slide.Duration == seconds)];

    private void ChangePeerlessBg(float seconds)
    {
        InitPeerlessBg(EquipSys.Instance.GetCurSecondaryWeaponSet());
        Slides(seconds).ForEach(slide => slide.Play(false));
    }
}
