/*
 * Turns a pair of table rows, one for the monster and one for its level, into attributes of the
 * creature. Each number passes through Share and then one of three local helpers, for plain
 * numbers, rates and elements. All of them write to the slot that isOriginal selects. Hit points,
 * attack, defences and speed are not set here, so the caller has to supply them.
 */
using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>Attributes from the monster tables: what its level gives, by the share that the monster has of it.</summary>
public partial class CreatureData
{
    /// <summary>
    /// These numbers are the kinds that ElementAttribute adds to three times the element, so they
    /// have to follow the order of the types within an element.
    /// </summary>
    private const int Attack = 1;
    private const int Resistance = 2;
    private const int Piercing = 3;

    public void SetMonsterAttributesNew(ResMonster monster, ResMonsterModel monsterModel, bool isOriginal)
    {
        SetRate(Type.BuffDamageAdd, monsterModel.allDmgMul, monster.allDmgMul);
        SetRate(Type.BuffAttackedDamageAdd, monsterModel.allResMul, monster.allResMul);
        SetRate(Type.BuffAddHitRate, monsterModel.hitMul, monster.hitMul);
        SetRate(Type.DodgeRate, monsterModel.dodgeMul, monster.dodgeMul);
        SetRate(Type.CritRate, monsterModel.critMul, monster.critMul);
        SetRate(Type.CritValueRate, monsterModel.critDmg, monster.critDmg);
        SetRate(Type.critResister, monsterModel.critResister, monster.critResister);
        SetRate(Type.critDamageReduce, monsterModel.critDamageReduce, monster.critDamageReduce);
        SetElement(1, Resistance, monsterModel.fire_def, monster.fire_def);
        SetElement(2, Resistance, monsterModel.water_def, monster.water_def);
        SetElement(3, Resistance, monsterModel.metal_def, monster.metal_def);
        SetElement(4, Resistance, monsterModel.wood_def, monster.wood_def);
        SetElement(5, Resistance, monsterModel.earth_def, monster.earth_def);
        // Attack and piercing go only to the monster's own element, whereas resistance is written
        // for all five. An elementType outside 1 to 5 finds no type and is skipped.
        SetElement(monster.elementType, Attack, monsterModel.elementAtk, monster.elementAtk);
        SetElement(monster.elementType, Piercing, monsterModel.elementPiercing, monster.elementPiercing);
        Set(Type.physicalPiercing, Share(monsterModel.physicalPiercing, monster.physicalPiercing));
        Set(Type.magicalPiercing, Share(monsterModel.magicalPiercing, monster.magicalPiercing));
        Set(Type.resilience, Share(monsterModel.resilience, monster.resilience));

        // Original counts as a base to which other slots are added, and the total is reckoned at
        // once. Total is taken as it is and holds until another slot of the attribute changes.
        void Set(int type, float value) => SetValue(type, isOriginal ? Slot.Original : Slot.Total, value);
        // The ratio applies twice: in Share for the monster's part, and here to make a fraction of
        // the level's thousandths. A level's 200 with a monster's 1500 gives 300, then 0.3.
        void SetRate(int type, int ofLevel, int ofMonster) => Set(type, Share(ofLevel, ofMonster) * Constants.VALUE_RATIO);
        void SetElement(int element, int kind, int ofLevel, int ofMonster) =>
            SetElementAttribute(element, kind, Share(ofLevel, ofMonster), isOriginal);
    }

    /// <summary>Monsters have so many thousandths of what their level gives.</summary>
    protected static float Share(long ofLevel, long ofMonster) => ofLevel * (ofMonster * Constants.VALUE_RATIO);
}
