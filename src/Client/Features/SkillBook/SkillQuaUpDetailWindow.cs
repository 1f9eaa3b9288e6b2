/*
 * Compares a skill before and after an advance on two sides of one window. The opener passes a
 * SkillItem, from which InitWindow takes the player's record and the detail row of the stage
 * reached; without both, the labels stay as they are. Gains on either side are reckoned against
 * the skill's first row, with the helpers of NewSkillDetailWindow.
 */
namespace Client;

/// <summary>Shows what an advance has made of a skill.</summary>
public sealed class SkillQuaUpDetailWindow : WindowRoot
{
    private SkillItem? m_skillItem;

    public override void InitParams(object? parameters) => m_skillItem = parameters as SkillItem;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false);
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        PlayTweensInChildren(Node, true);
        if (m_skillItem is { m_SkillInfo: { } record, m_SkillDetail: { } row })
        {
            var first = PSkillSys.GetSkillDetailTableData(record.id) ?? row;
            SetLabel(GetTrans("describe", "label"), row.Describes);
            // Detail rows lie at id + advance. For id 910100 at advance 2 the left side reads
            // 910101 and the right side uses the row passed in; at advance 1 the left side is the
            // first row itself. A missing row falls back to the first.
            ShowSide(1, record.adv - 1, PSkillSys.GetSkillDetailTableData(record.id + record.adv - 1) ?? first);
            ShowSide(2, record.adv, row);
            SetActive("arrow1", NewSkillDetailWindow.ShowsElementGain(row, first));

            void ShowSide(int side, int advance, SkillDetail stage)
            {
                var block = GetTrans($"skill{side}");
                LoadUISprite(GetTrans(block, "EquipOne"), row.icon);
                SetLabel(GetTrans(block, "lv"), record.lev);
                SetColor(GetTrans(block, "quality"), HexToColor(QualityColors.Skills.Hex(advance)));
                SetLabel(GetTrans(block, "EquipName"), GetSkillColor(advance) + row.Name);
                SetLabel(GetTrans($"shuxing{side}"), NewSkillDetailWindow.StageGain(stage, first));
                SetLabel(GetTrans($"wuxin{side}"), NewSkillDetailWindow.Gain(stage.EleBaseDamage, first.EleBaseDamage));
                LoadUISprite(GetTrans($"wuxingico{side}"), NewSkillDetailWindow.ElementSprite(row));
                SetActive($"attr{side}", NewSkillDetailWindow.ShowsElementGain(row, first));
            }
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "closeBtn")
        {
            InitWindow(false, 1);
        }
    }
}
