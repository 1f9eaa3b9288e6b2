using Protocol;

namespace tarvo_resource;

public partial class ResWeapon
{
    /// <summary>What becomes of this form of an ornament by a level.</summary>
    public ResWeapon? FormAt(TableSource tables, int level)
    {
        var form = this;
        while (form != null && form.upgradelevel > form.ID.level && level >= form.upgradelevel)
        {
            form = tables.Find<ResWeapon>(new WeaponId { equip = ID.equip, level = form.upgradelevel });
        }
        return form;
    }
}
