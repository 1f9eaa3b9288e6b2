namespace Client;

/// <summary>A number that is to rise over somebody who was hit or healed.</summary>
public sealed class DamagePopupInfo(
    int damage, bool isCrit, bool isMonster, bool isCollapse, bool isParry, int isImmune, bool isCardCreature, bool addBlood, bool isCallEnemy,
    bool isRTPvp, bool isResurrectBuff, PointType attackerType, int attackerAtk, bool isRestraint)
{
    public string? mShowText;
    public float mStartTime;
    public Node? mTrans;
    public Vector3 mHitPos;

    /// <summary>Below 0: missed, or immune.</summary>
    public int mDamage = damage;
    public bool mIsCrit = isCrit, mIsMonster = isMonster, mIsParry = isParry;

    /// <summary>0 not, 1 to blows, 2 to magic, 3 to all.</summary>
    public int misImmune = isImmune;
    public bool mIsCollapse = isCollapse, mIsCardCreature = isCardCreature, m_addBlood = addBlood;

    /// <summary>The kind of label that shows it.</summary>
    public int damageType;
    public bool m_isCallEnemy = isCallEnemy, m_isRTPVP = isRTPvp, m_isResurrectBuff = isResurrectBuff, m_isBackAttack;
    public PointType m_attackerType = attackerType;
    public bool m_isBuffDamage;
    public int m_attackerAtk = attackerAtk;
    public bool m_isRestraint = isRestraint;
}
