namespace Server;

/// <summary>Summoning, trials, and all ways in which a mount grows.</summary>
internal sealed partial class Mounts
{
    private const int Function = (int)EnumFunctionID.MountSys, TrialSpecies = 107;

    /// <summary>The seconds by which a client's clock may be ahead.</summary>
    private const int Leeway = 2;

    [Stored("mount-trained")]
    private sealed record Trained(int Species);

    [Stored("mount-trial-ends")]
    private sealed record TrialEnds(int Species);

    /// <summary>A mount that is the role's for good, and so may grow.</summary>
    private MountInfo Growing(Role role, int species)
    {
        var mount = role.Get<Stable>().Require(species);
        Refuse.If(mount.is_sample, CS_ERRNO.ERRNO_MOUNT_SAMPLE_NOT_ALLOW);
        if (mount.adv_time > 0 && mount.adv_time <= world.Now + Leeway)
        {
            Advance(role, mount);
        }
        return mount;
    }

    private void Advance(Role role, MountInfo mount)
    {
        mount.adv = mount.adv + 1;
        mount.adv_zhulin = 0;
        mount.adv_time = 0;
        mount.adv_flag = true;
        role.Cancel<Trained>(mount.id);
        world.Tell(new MountGrew(role, mount));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SUMMON)]
    private Answer Summon(Role role, CSMountSummon wish)
    {
        var (stable, row) = (role.Get<Stable>(), Row(wish.mountid, 1));
        Refuse.Unless(row?.Type == (int)MountType.MT_Default && stable.Find(wish.mountid) is null or { is_sample: true });
        MountInfo mount = new() { id = wish.mountid, adv = 1, is_sample = wish.is_sample };
        if (wish.is_sample)
        {
            Refuse.Unless(stable.Offered == mount.id, CS_ERRNO.ERRNO_MOUNT_SAMPLE_NOT_ALLOW);
            mount.sample_info = new() { start_time = world.Now, end_time = world.Now + (int)world.Constant(EnumConstants.EC_TrialLength) };
            role.Appoint((int)mount.sample_info.end_time, new TrialEnds(mount.id), mount.id);
        }
        else
        {
            Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
            role.Take(Lot.Of(row.CallItem));
            role.Cancel<TrialEnds>(mount.id);
        }
        stable.Offered = stable.Offered == mount.id ? 0 : stable.Offered;
        stable.Mounts.RemoveAll(trial => trial.id == mount.id);
        stable.Mounts.Add(mount);
        if (!mount.is_sample)
        {
            world.Tell(new MountGrew(role, mount));
        }
        return new SCPackageBody { singleMountInfo = mount };
    }

    /// <summary>A step of infusion, or the beginning of the training that follows the last. The first training brings the offer of a trial.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_ADV_START)]
    private void Train(Role role, CSMountAdvStart wish)
    {
        var mount = Growing(role, wish.mountid);
        var (row, next) = (Row(mount.id, mount.adv).OrRefuse(), Row(mount.id, mount.adv + 1).OrRefuse(CS_ERRNO.ERRNO_MOUNT_GRADEUP_OVERMAX));
        Refuse.If(mount.adv_time > 0, CS_ERRNO.ERRNO_MOUNT_ZHULING_OVERMAX);
        if (!wish.upgrade)
        {
            Refuse.If(mount.adv_zhulin++ >= row.zhulingNum, CS_ERRNO.ERRNO_MOUNT_ZHULING_OVERMAX);
            role.Take(row.zhulingItem.Select(line => new Lot(line.id, line.num)));
            world.Tell(new MountGrew(role, mount));
            return;
        }
        Refuse.If(mount.adv_zhulin < row.zhulingNum, CS_ERRNO.ERRNO_MOUNT_ZHULING_NOT_ENOUGH);
        role.Take(Lot.Of(next.CallItem));
        mount.adv_time = world.Now + (next.Time * 60);
        role.Appoint((int)mount.adv_time, new Trained(mount.id), mount.id);
        if (!role.Get<Stable>().HasTried && role.Get<Stable>().Find(TrialSpecies) == null)
        {
            world.Later(() => Offer(role));
        }
    }

    /// <summary>Each minute that has begun is paid for.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_ADV_FINISH)]
    private void Hurry(Role role, CSMountAdvFinish wish)
    {
        var mount = role.Get<Stable>().Require(wish.mountid);
        Refuse.If(mount.adv_time == 0);
        role.Take(Items.BoundDiamonds,
            (long)Math.Ceiling(Math.Ceiling(Math.Max(0, mount.adv_time - world.Now) / 60.0) * Row(mount.id, mount.adv + 1).OrRefuse().Cost));
        Advance(role, mount);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_PICK_ADV_FLAG)]
    private void Collect(Role role, CSMountPickAdvFlag wish)
    {
        var mount = Growing(role, wish.mountid);
        Refuse.If(mount.adv_time > 0);
        mount.adv_flag = false;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_CHANGE_SKILL)]
    private void ChooseSkill(Role role, CSMountChangeSkill wish)
    {
        var mount = role.Get<Stable>().Require(wish.mount_id);
        mount = mount.is_sample ? mount : Growing(role, mount.id);
        var skill = wish.is_awake ? Awakening(mount.id, wish.mount_level)?.skillID : Row(mount.id, wish.mount_level)?.skillID;
        Refuse.If(skill == null || wish.mount_level > (wish.is_awake ? mount.awake_level : mount.adv), CS_ERRNO.ERRNO_MOUNT_SKILL_NOT_OWN);
        role.Get<Stable>().Skill = skill.Value;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_EQUIP_SET)]
    private void Fit(Role role, CSMountEquipSet wish)
    {
        var mount = Growing(role, wish.mount_id);
        Refuse.Unless(wish is { pos: > 0, equip_id: > 0 } && Star(mount.id, mount.star)?.Equipment.ElementAtOrDefault(wish.pos - 1) == wish.equip_id,
            CS_ERRNO.ERRNO_MOUNT_EQUIP_SET_WRONG_POS);
        Refuse.If(mount.equip.Exists(piece => piece.pos == wish.pos), CS_ERRNO.ERRNO_MOUNT_EQUIP_SETED);
        role.Take(wish.equip_id, 1);
        mount.equip.Add(new() { id = wish.equip_id, pos = wish.pos });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_UPGRADE_STAR)]
    private void RaiseStar(Role role, CSMountUpgradeStar wish)
    {
        var mount = Growing(role, wish.mount_id);
        Star(mount.id, mount.star + 1).OrRefuse(CS_ERRNO.ERRNO_MOUNT_MAX_STAR);
        Refuse.If(mount.equip.Count < Star(mount.id, mount.star)?.Equipment.Count, CS_ERRNO.ERRNO_MOUNT_EQUIP_NOT_COMPLETED);
        mount.star++;
        mount.equip.Clear();
        world.Tell(new MountGrew(role, mount));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_EQUIP_COMPOSE)]
    private void Compose(Role role, CSMountEquipCompose wish) =>
        world.Get<Bag>().Compose(role, world.Tables.Find<MountEquipState>(wish.equip_id).OrRefuse().ID, 1);

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_AWAKE)]
    private void Awaken(Role role, CSMountAwake wish)
    {
        var mount = Growing(role, wish.mountid);
        Refuse.If(mount.adv < ResMount.TopLevel, CS_ERRNO.ERRNO_MOUNT_ADV_LESS);
        var next = Awakening(mount.id, mount.awake_level + 1).OrRefuse(CS_ERRNO.ERRNO_MOUNT_AWAKE_LEVEL_MAX);
        Refuse.If(wish.awake != mount.awake_process >= next.wakeNum,
            wish.awake ? CS_ERRNO.ERRNO_MOUNT_AWAKE_PROCESS_LESS : CS_ERRNO.ERRNO_MOUNT_AWAKE_PROCESS_MAX);
        role.Take(Lot.Of(wish.awake ? next.wakeItem : next.inputItem));
        (mount.awake_level, mount.awake_process) = wish.awake ? (mount.awake_level + 1, 0) : (mount.awake_level, mount.awake_process + 1);
        world.Tell(new MountGrew(role, mount));
    }

    /// <summary>The client counts the time itself.</summary>
    [Due]
    private void EndTraining(Role role, Trained what)
    {
        if (role.Get<Stable>().Find(what.Species) is { adv_time: > 0 } mount)
        {
            Advance(role, mount);
        }
    }

    [Due]
    private void EndTrial(Role role, TrialEnds what)
    {
        var stable = role.Get<Stable>();
        if (stable.Find(what.Species) is not { is_sample: true } trial)
        {
            return;
        }
        if (stable.Ridden == trial.id)
        {
            Dismount(role);
        }
        stable.Mounts.Remove(trial);
        stable.Skill = stable.Skill == Row(trial.id, trial.adv)?.skillID ? 0 : stable.Skill;
        SCMountSampleExpirePush news = new() { mount_id = trial.id, mount_level = trial.adv };
        stable.Expired = role.IsOnline ? null : news;
        role.Push(CS_CMD.SC_LOGIC_CMD_MOUNT_SAMPLE_EXPIRE_PUSH, new() { mountSampleExpirePush = news });
    }

    [Gm("trial", "offers the trial of a mount")]
    private static void Offer(Role role)
    {
        var stable = role.Get<Stable>();
        Refuse.If(stable.Find(TrialSpecies) != null);
        (stable.Offered, stable.HasTried) = (TrialSpecies, true);
        role.Push(CS_CMD.SC_LOGIC_CMD_MOUNT_SAMPLE_AVAILABLE_PUSH, new() { mountSampleAvailablePush = new() { mounts = { TrialSpecies } } });
    }
}
