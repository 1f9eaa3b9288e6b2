-- The Seal of Days: the calendar's coins fill its stars, and each stage brings a gift.

yuxi_tujian_ui_window = require("ScriptWindow").Class()

local Text, Coin, Rows, Stars, Gifts, HealthText = LevelPage.Text, 100001, 3, 10, 440200, 2619010
local Stats = { "maxHP", "attack", "defense", "magicDefense" }

local function RowOf(stage, star)
    return WrapSys.TableLoader_GetEntry("tarvo_resource.ResShenqiList", "tarvo_resource.ResShenqiID", { Rows, stage, star })
end

function yuxi_tujian_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function yuxi_tujian_ui_window:Opened()
    WrapSys.DailySys_PullData(self.refresh)
end

function yuxi_tujian_ui_window:Refresh()
    local window, seal = self.window, WrapSys.DailySys_GetYuxiInfo()
    if not seal then
        return
    end
    local stage, star = seal.yuxiRisings, seal.yuxiStar
    local isLastStar = star % Stars == 0
    local row, next = RowOf(stage, star), isLastStar and RowOf(stage + 1, 1) or not isLastStar and RowOf(stage, star + 1) or nil
    self.isFull = seal.yuxiInto >= row.exp
    self:Label("seal_name", row.name)
    window:InitArtifactPrefabAndEffect(row.prefab, window:GetTrans("artifactModelRoot"), "")
    for i = 1, Stars do
        window:SetSprite(window:GetTrans("star" .. i), i <= star and "star" or "star_empty")
    end
    window:SetSlider(window:GetTrans("progress"), self.isFull and 1 or seal.yuxiInto / row.exp, nil)
    self:Label("progress", row.exp > 0 and seal.yuxiInto .. "/" .. row.exp or "")
    for i, stat in ipairs(Stats) do
        local line = window:GetTrans("stat" .. i)
        window:SetLabel(line:Find("what"), Text(HealthText + i - 1))
        window:SetLabel(line:Find("now"), tostring(row[stat]))
        window:SetLabel(line:Find("next"), next and "+" .. next[stat] - row[stat] or "")
    end
    self:Label("power", Text(4040054, row.score + WrapSys.DailySys_GetJingpoTotalScore()))
    local gift = WrapSys.PackSys_GetItemPackage(Gifts + seal.rewardRising + 1)
    window:SetActive("gift", gift ~= nil)
    if gift then
        self:Label("gift_name", Text(4040055, seal.rewardRising + 1))
        for i, line in pairs(gift.item) do
            window:ShowCell(window:GetTrans("cell" .. i + 1), line.id, line.num)
        end
        window:SetGray(window:GetTrans("btn_gift"), seal.rewardRising >= stage)
    end
    window:SetActive("dot", #WrapSys.DailySys_GetJingpoInfo() < stage)
    window:SetActive("btn_step", next ~= nil)
    window:SetActive("cost", next ~= nil)
    window:ShowCost(window:GetTrans("cost"), Coin, not self.isFull and row.costItemNum or isLastStar and row.upgradeItemNum or row.upStarItemNum)
    self:Label("btn_step", Text(stage == 0 and 4040048 or not self.isFull and 4040056 or isLastStar and 4040058 or 4040057))
end

function yuxi_tujian_ui_window:Click(name)
    if name == "btn_step" and self.isFull then
        WrapSys.DailySys_YuxiRising(function()
            self.refresh()
            if WrapSys.DailySys_GetYuxiInfo().yuxiStar == 1 then
                WrapSys.BaseUI_ShowTips(4040060, nil)
            end
        end)
    elseif name == "btn_step" then
        WrapSys.DailySys_YuxiZhuling(function(rate)
            self.refresh()
            if rate > 1 then
                WrapSys.BaseUI_ShowTips(0, Text(4040059, rate))
            end
        end)
    elseif name == "btn_gift" then
        LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_RIS_RWD, nil, nil, nil, function() WrapSys.DailySys_ReqYuxiReward(self.refresh) end)
    elseif name == "btn_spirits" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.fabao_xilian_ui_window, true, 0, "")
    end
end

return yuxi_tujian_ui_window
