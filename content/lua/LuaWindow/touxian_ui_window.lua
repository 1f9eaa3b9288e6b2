-- The ladder of rank titles.

local RankCard = require("RankCard")

touxian_ui_window = require("ScriptWindow").Class()
touxian_ui_window.event = EEventType.CombatVauleChange

local Terms, NotEarnedText, Gold = 3, 4028110, 100000

function touxian_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function touxian_ui_window:Refresh()
    local window, id, hasNext = self.window, WrapSys.CPlayerTitleSys_getCurTouxianID(), WrapSys.CPlayerTitleSys_hasNextTouxian()
    for _, name in ipairs({ "towards", "next", "terms" }) do
        window:GetTrans(name):SetActive(hasNext)
    end
    window:GetTrans("top"):SetActive(not hasNext)
    window:GetTrans("now").LocalPosition = { hasNext and -230 or 0, 112, 0 }
    RankCard.Show(window, window:GetTrans("now"), id)
    if not hasNext then
        return
    end
    RankCard.Show(window, window:GetTrans("next"), id + 1)
    local terms = WrapSys.CPlayerTitleSys_getTouxianInfoById(id + 1).type
    for i = 0, Terms - 1 do
        local bar = window:GetTrans("term" .. i + 1)
        bar:SetActive(i < #terms)
        if i < #terms then
            local has, needed = WrapSys.CPlayerTitleSys_GetTouxianDegreeNum(id + 1, i), terms[i].Param2
            window:SetLabel(bar:Find("what"), terms[i].Text)
            window:SetLabel(bar:Find("label"), (has < needed and "[ff8a7a]" or "") .. has .. " / " .. needed)
            bar:Get("ProgressBar").Value = math.min(has / needed, 1)
        end
    end
    window:SetGray(window:GetTrans("btn_rise"), not WrapSys.CPlayerTitleSys_CheckTouxianCanActive(), false)
end

function touxian_ui_window:Click(name)
    if name ~= "btn_rise" then
        return
    end
    local id, price = WrapSys.CPlayerTitleSys_getCurTouxianID() + 1, 0
    for i, term in pairs(WrapSys.CPlayerTitleSys_getTouxianInfoById(id).type) do
        if term.Param1 == Gold then
            price = term.Param2
        elseif WrapSys.CPlayerTitleSys_GetTouxianDegreeNum(id, i) < term.Param2 then
            return self.window:ShowTips(WrapSys.TextData_GetText(NotEarnedText))
        end
    end
    MallSys.Pay(self.window, Gold, price, function()
        local callback
        callback = register_func(function()
            unregister_func(callback)
            self.refresh()
        end)
        WrapSys.CPlayerTitleSys_SendActiveTouXianNetReq(callback)
    end)
end

return touxian_ui_window
