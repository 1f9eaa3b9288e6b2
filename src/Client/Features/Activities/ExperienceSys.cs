/*
 * Keeps the numbers and the one switch of an experience boost in memory; the event and answer
 * handlers do nothing, so values change just when a caller sets them.
 */
namespace Client;

/// <summary>The settings of a daily boost to experience. No server offers one, so its news change nothing.</summary>
[RegisterSystem(typeof(ExperienceSys), isInitNeed: false)]
public sealed class ExperienceSys : TCoreSystem<ExperienceSys>, IInitializeable
{
    public int weeklyHour = 7, weeklyExtraHour = 7, weeklyHourLeft, weeklyExtraHourLeft;
    public float initialEnhancement = 1, currentConsumeTime, currentEnhancement;

    /// <summary>
    /// False gives Off, although On is the enum's zero value, so a default AutoDrinkLiquor does not
    /// match the initial setting.
    /// </summary>
    private bool isAutoDrink;

    public enum AutoDrinkLiquor
    {
        On,
        Off,
    }

    public void Init() => EventSys.Instance.AddHandler(Event.UI_Msg_EnableDailyExpEnhance, OnEnableDaily);

    public void InitData(SCPackage answer) { }

    public void OnEnableDaily() { }

    public void HandleExpEnhance(EEventType id, object? param1, object? param2) { }

    public AutoDrinkLiquor GetAutoDrinkLiquor() => isAutoDrink ? AutoDrinkLiquor.On : AutoDrinkLiquor.Off;

    public void SetAutoDrinkLiquor(bool state) => isAutoDrink = state;

    public void ApplyNewEnhancement(float value) => currentEnhancement *= value;
}
