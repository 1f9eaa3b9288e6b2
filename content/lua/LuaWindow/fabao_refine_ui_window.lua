-- The Seal of Days as an artifact, there called the War Seal: it is refined level by level, and strikes harder with each layer.

fabao_refine_ui_window = require("ScriptWindow").Class()
fabao_refine_ui_window.event = EEventType.FabaoRefine_Changed

local Text, Cells, Lines, ShopTip = LevelPage.Text, 3, 4, 10
local Materials = { 430801, 430802, 430803 }

function fabao_refine_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function fabao_refine_ui_window:Opened()
    ArtifactSys.type = ArtifactSys.Seal
    self:Hear(EEventType.FabaoRefine_Refine, function(isLucky)
        if isLucky then
            WrapSys.BaseUI_ShowTips(4030826, nil)
        end
    end)
end

function fabao_refine_ui_window:Refresh()
    local window, seal, shown = self.window, WrapSys.GetMyFabao(), WrapSys.ShenqiControlSys_GetHeroFabaoData()
    local isThere = seal ~= nil and shown ~= nil and WrapSys.ShenqiSys_IsOpenFabaoRefine()
    window:SetActive("known", isThere)
    window:SetActive("nothing", not isThere)
    if not isThere then
        return
    end
    local row, ball = ArtifactSys.Row(ArtifactSys.Seal, shown.grade, shown.star), seal.m_resFabaoBall
    window:InitArtifactPrefabAndEffect(row.prefab, window:GetTrans("artifactModelRoot"), ball and ball.Effect or "")
    self:Label("place", Text(4030806, seal.m_layer, seal.m_level))
    self:Label("power", Text(4030802, seal.m_score))
    window:SetActive("ball", ball ~= nil)
    self:Label("no_ball", ball and "" or Text(4030807))
    if ball then
        window:SetSprite(window:GetTrans("ball_icon"), ball.icon)
        self:Label("ball_name", ball.name)
        self:Label("ball_text", ball.describe)
    end
    -- What the next levels bring; at the last, what was gained there.
    local step = seal
    for i = 1, Lines do
        step = step and step.m_next_fabao
        window:SetActive("gain" .. i, step ~= nil)
        if step then
            local gift = step.m_resRefine.attribute
            local name = WrapSys.TableLoader_GetEntry("tarvo_resource.ResFabaoxilianshuxingList", gift.id).name
            local line = window:GetTrans("gain" .. i)
            window:SetLabel(line:Find("what"), Text(4030806, step.m_layer, step.m_level))
            window:SetLabel(line:Find("gift"), name .. " +" .. gift.num)
        end
    end
    local needsAdvance, isTop = seal.m_need_advance, seal.m_is_max_level
    window:SetSlider(window:GetTrans("progress"), isTop and 1 or math.min(seal.m_exp / seal.m_total_exp, 1), nil)
    self:Label("progress", isTop and Text(EnumText.ET_Complete) or seal.m_exp .. "/" .. seal.m_total_exp)
    window:SetActive("feeding", not needsAdvance and not isTop)
    window:SetActive("advancing", needsAdvance)
    self:Label("needed", needsAdvance and Text(4030808, seal.m_score, seal.m_advance_score) or "")
    window:SetGray(window:GetTrans("btn_advance"), not seal.m_can_advance, false)
    for i = 1, Cells do
        window:ShowCell(window:GetTrans("cell" .. i), Materials[i], 0)
        window:SetLabel(window:GetTrans("cell" .. i):Find("num"), tostring(WrapSys.PackSys_GetSPItemCountByID(Materials[i])))
    end
end

-- One of the cheapest, or as much as this level takes.
function fabao_refine_ui_window:Feed(isAll)
    local seal, items = WrapSys.GetMyFabao(), {}
    local lacking = seal.m_total_exp - seal.m_exp
    for _, id in ipairs(Materials) do
        local worth, count = WrapSys.PackSys_GetResItem(id).attr[0], WrapSys.PackSys_GetSPItemCountByID(id)
        local used = math.min(count, isAll and math.ceil(lacking / worth) or #items == 0 and 1 or 0)
        if used > 0 and lacking > 0 then
            items[#items + 1] = { id = id, num = math.tointeger(used) }
            lacking = lacking - used * worth
        end
    end
    if #items == 0 then
        return WrapSys.PackSys_ShowItemTips(Materials[1], 1, ShopTip)
    end
    WrapSys.ShenqiSys_SendFabaoRefine(items)
end

function fabao_refine_ui_window:Click(name)
    if name == "btn_feed" or name == "btn_feed_all" then
        self:Feed(name == "btn_feed_all")
    elseif name == "btn_advance" then
        if WrapSys.GetMyFabao().m_can_advance then
            WrapSys.ShenqiSys_SendFabaoAdvance()
        else
            WrapSys.BaseUI_ShowTips(4030809, nil)
        end
    elseif name == "btn_all" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.fabao_shuxing_ui_window, true, 0, "")
    elseif name == "btn_seal" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.yuxi_tujian_ui_window, true, 0, "")
    end
end

return fabao_refine_ui_window
