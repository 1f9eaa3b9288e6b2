/*
 * Queues the sounds of a skill and plays each when its step begins. Queue settles the name first,
 * by Choose if it is a number, and drops the sound if there is none or if IsAddEffectQueue refuses
 * it.
 */
namespace Client;

public sealed class SoundEffecthandle() : StepHandle<CSound>(EffectExecuteType.Local)
{
    /// <summary>Where many fight, the others are not heard crying out.</summary>
    public static bool IsAddEffectQueue(string sound, long playerID)
    {
        var map = MapMgr.Instance;
        // In the single battle every sound counts as noise, whatever its name.
        var isNoise = sound.StartsWith("Voice", StringComparison.Ordinal) || sound == "UI/UI_reborn" || map.isSingleJingZhouBattle();
        return !((map.isJingZhouBattle() || map.IsGuildCityBattle()) && isNoise && playerID != CAccMgr.Instance.RID);
    }

    protected override IReadOnlyList<CSound> StepsOf(CSkill skill) => skill.m_sound;

    protected override void Queue(CSound pattern, in Cast cast)
    {
        var (isChosen, repeats) = (CSkill.IsNumString(pattern.m_soundName), pattern.m_isRepeat == 1);
        // The choice falls once, before the rounds, so each round repeats the same cry.
        var name = isChosen ? Choose(pattern.m_soundName) : pattern.m_soundName;
        // Chosen cries skip the check for crowded battles.
        if (name == null || !(isChosen || IsAddEffectQueue(name, cast.Logic.GetOwner().m_SerialID)))
        {
            return;
        }
        for (var round = 0; round < (repeats ? cast.Rounds : 1); round++)
        {
            // The round shifts the copy's times by whole round lengths. The name for females lasts
            // only on a sound that is neither chosen nor repeated.
            var sound = cast.Copy(pattern, round);
            (sound.m_soundName, sound.m_soundNameFemale) = (name, isChosen || repeats ? "" : sound.m_soundNameFemale);
            cast.Logic.QueueEffect(sound);
        }
    }

    protected override void Begin(ActorFightLogicComponent logic, CSound step) => logic.PlayGameStateSound(step);

    private static string? Choose(string id)
    {
        if (!int.TryParse(id, out var number) || TableLoader.Instance.Find<ResBattleSound>(number) is not { } row)
        {
            Log.Error($"miss sound id{id}");
            return null;
        }
        // Null here means silence, not an error: the roll failed, or the row has no sounds for the
        // weapon set. Sets count from 1, the list from 0. A PlayRate of 0 never plays.
        return Dice.Shared.Range(0, 101) < row.PlayRate
            && row.profession.ElementAtOrDefault(EquipSys.Instance.GetCurMainWeaponSet() - 1)?.sound is { Count: > 0 } sounds
            ? sounds[Dice.Shared.Range(0, sounds.Count)]
            : null;
    }
}
