/*
 * Checks the built tables against each other and against the built effects, sounds and animation
 * controllers. Check runs Faults, which goes through skills, combo steps, damages, monsters and
 * buffs. Nearly every test ends in Need, which notes a fault and lets the run go on, so that Check
 * can throw one exception with all of them. The tables and files have to be built before this
 * runs, since it only reads them.
 */
using Protocol;
using tarvo_resource;

namespace ContentBuilder;

/// <summary>Refuses skills that would do nothing, show nothing or never end. It reads what the other parts have built.</summary>
internal sealed class SkillRules(TableSource tables, string built)
{
    private const int Flies = 7;

    /// <summary>
    /// Null stands for a controller without a file, so that the disk is asked only once for each
    /// name.
    /// </summary>
    private readonly Dictionary<string, AnimationController?> _controllers = [];
    private readonly List<string> _faults = [];

    public static IEnumerable<string> Sources(string content) =>
        ((string[])["tables", "effects", "states", "controllers", "figures", "beasts"]).SelectMany(folder => Recipes.Files(content, folder));

    /// <exception cref="InvalidDataException">With each thing that is wrong.</exception>
    public static void Check(string built)
    {
        if (new SkillRules(new TableFolder(built), built).Faults() is { Count: > 0 } faults)
        {
            // Several steps can lead to the same skill and controller, so the same text can come
            // up more than once.
            throw new InvalidDataException(string.Join('\n', faults.Distinct()));
        }
    }

    private List<string> Faults()
    {
        Array.ForEach(tables.All<ResSkill>(), CheckSkill);
        Array.ForEach(tables.All<ResCombo>(), CheckStep);
        foreach (var damage in tables.All<ResDamage>())
        {
            Effect($"damage {damage.ID}", damage.Effect);
            damage.Sound.ForEach(sound => Sound($"damage {damage.ID}", sound));
        }
        foreach (var monster in tables.All<ResMonster>())
        {
            monster.skill.ForEach(skill => State(skill, $"Monster/{monster.modelPath}"));
            CheckOrders(monster);
        }
        foreach (var buff in tables.All<ResBuff>())
        {
            buff.fx.ForEach(fx => Effect($"buff {buff.ID}", fx.name));
            Need(Started(buff.ID).All(id => tables.Find<ResBuff>(id) != null), $"buff {buff.ID}: it starts a buff that has no row");
            Need(!Returns(buff.ID, Started), $"buff {buff.ID}: it starts itself, and would never stop");
        }
        return _faults;
    }

    private void CheckOrders(ResMonster monster)
    {
        const int CoinToss = 10;
        foreach (var entry in $"{monster.nearSkillOrder},{monster.farSkillOrder}".Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            // Places count from 1, so with two skills 2 passes and 3 fails. 0 passes for any
            // monster, and 10 needs just one skill.
            Need(
                int.TryParse(entry, out var place) && place >= 0 && (place == CoinToss ? 1 : place) <= monster.skill.Count,
                $"monster {monster.ID}: its order names skill {entry}, which it lacks");
        }
        // Types 2, 3 and 12 are in both sets and need both orders; a type in neither may leave
        // both empty.
        var (isNear, isFar) = (monster.aiType is 1 or 2 or 3 or 7 or 12 or 19 or 23, monster.aiType is 2 or 3 or 12);
        Need(
            !(isNear && string.IsNullOrEmpty(monster.nearSkillOrder)) && !(isFar && string.IsNullOrEmpty(monster.farSkillOrder)),
            $"monster {monster.ID}: it has no order of skills for a range from which it attacks");
    }

    /// <summary>Whether some way leads from a row back to it.</summary>
    private static bool Returns(int start, Func<int, IEnumerable<int>> next)
    {
        HashSet<int> seen = [];
        // The start isn't put into seen at the outset: it gets there only if some row leads to it.
        // Loops that leave it out end too, because seen rows aren't followed again. With 1 to 2, 2
        // to 3 and 3 to 2, the answer is no for 1 and yes for 2 and 3.
        for (Queue<int> open = new(next(start)); open.TryDequeue(out var id);)
        {
            if (seen.Add(id))
            {
                next(id).ToList().ForEach(open.Enqueue);
            }
        }
        return seen.Contains(start);
    }

    /// <summary>
    /// A buff that has no row or another effect type starts nothing, so the walk in Returns ends
    /// there.
    /// </summary>
    private IEnumerable<int> Started(int id) =>
        tables.Find<ResBuff>(id) is { effecttype: (int)Client.BuffEffectType.BET_TriggerBuff } buff ? buff.effectmiscValue.Where(other => other != 0) : [];

    private void CheckSkill(ResSkill skill)
    {
        var who = $"skill {skill.ID}";
        if (tables.Find<ResSkillDisplay>(skill.ID) is not { } display)
        {
            _faults.Add($"{who}: add its row to ResSkillDisplayList");
            return;
        }
        // Missing damage rows drop out and the rest keep their order, so an effect is matched with
        // a hit by its place among the carried ones, not among all attacks: with the shapes 2, 5
        // and 6, the first two effects carry 5 and 6.
        ResDamage[] carried = [.. display.Attack.Select(attack => tables.Find<ResDamage>(attack.ID)).OfType<ResDamage>().Where(hit => hit.DamageScopeType > 4)];
        Need(carried.Length <= display.Effect.Count, $"{who}: each hit of the shapes 5 and 6 needs an effect that carries it");
        foreach ((var index, var effect) in display.Effect.Index())
        {
            Effect(who, effect.Type);
            // The prefix turns male_x into female_x, which must exist as well. Other names pass as
            // the empty text, which Effect accepts.
            Effect(who, effect.Type.StartsWith("male_", StringComparison.Ordinal) ? "fe" + effect.Type : "");
            Effect(who, effect.Position == Flies && carried.ElementAtOrDefault(index) is { DamageScopeParam3: > 0 } ? effect.Type + "_tanshe" : "");
        }
        foreach (var sound in display.Sound)
        {
            Sound(who, sound.Name);
            Sound(who, sound.FemaleName);
        }
    }

    private void CheckStep(ResCombo step)
    {
        var who = $"combo {step.ID.ID}, step {step.ID.ComboID}";
        ResCombo? Step(int index) => tables.Find<ResCombo>(new ResComboID { ID = step.ID.ID, ComboID = index });
        Need(step.NextSkill == 0 || Step(step.NextSkill) != null, $"{who}: NextSkill names no step");
        Need(!Returns(step.ID.ComboID, index => Step(index) is { NextSkill: not 0 and var next } ? [next] : []), $"{who}: its chain runs in a circle");
        Need(step.Key != "6" || step.NextSkill != 0 || tables.Find<ResSkillDisplay>(step.SkillID) is not { SceneDisappear: [] },
            $"{who}: a peerless skill needs a SceneDisappear, or it never ends");
        // The next step releases the charge, so its skill is the one that needs the time. Without
        // a next step the lookup falls back to ID 0.
        Need(tables.Find<ResSkill>(step.SkillID) is not { ChargeSkill: 1 }
            || tables.Find<ResSkill>(Step(step.NextSkill)?.SkillID ?? 0) is { ChargeSkillTime: > 0 },
            $"{who}: the skill that releases a charge needs the ChargeSkillTime too");
        // Artifacts attack by themselves. A weapon's model says which states its bearer has.
        var kinds = tables.All<ResItem>()
            .Where(item => item.type == (int)Client.ITEM_TYPE.TYPE_Weapon && (step.NeedWeapon == 0 || item.set == step.NeedWeapon) && !step.Key.StartsWith('Y'))
            .SelectMany(item => item.fx.Concat(item.fx_r).Take(1)).Select(model => model.Split('_')[0]).Distinct();
        // Four controllers for each kind: axe asks for male_axe, male_axe_simple, female_axe and
        // female_axe_simple.
        foreach (var name in from kind in kinds from sex in (string[])["male", "female"] from place in (string[])["", "_simple"] select $"{sex}_{kind}{place}")
        {
            State(step.SkillID, name);
        }
    }

    private void State(int skill, string controller)
    {
        if (!_controllers.TryGetValue(controller, out var states))
        {
            var path = Path.Combine(built, "Prefab/AnimatorController", controller + ClipFile.Extension);
            using Stream? file = File.Exists(path) ? File.OpenRead(path) : null;
            _controllers[controller] = states = file == null ? null : ClipFile.Read(file, controller);
        }
        // A skill without a row or an AnimName passes. A controller without a file fails here like
        // one that lacks the state.
        if (tables.Find<ResSkill>(skill) is { AnimName: { Length: > 0 } state })
        {
            Need(states?.State(state) != null, $"skill {skill}: {controller} has no state \"{state}\"; add it to its sheet in content/states");
        }
    }

    private void Effect(string who, string? name) => Need(
        string.IsNullOrEmpty(name) || File.Exists(Path.Combine(built, "Prefab/SkillItem", name + ModelFile.Extension)),
        $"{who}: content/effects has no SkillItem/{name}");

    /// <summary>
    /// A name that reads as a whole number is an ID in ResBattleSound; any other needs a wav file
    /// or an audio event of that name.
    /// </summary>
    private void Sound(string who, string? name) => Need(
        string.IsNullOrEmpty(name) || (int.TryParse(name, out var row) ? tables.Find<ResBattleSound>(row) != null
            : File.Exists(Path.Combine(built, "Common/Sounds", name + ".wav")) || Array.Exists(tables.All<ResAudioEvent>(), sound => sound.@event == name)),
        $"{who}: there is no sound {name}");

    private void Need(bool holds, string otherwise)
    {
        if (!holds)
        {
            _faults.Add("content/tables: " + otherwise);
        }
    }
}
