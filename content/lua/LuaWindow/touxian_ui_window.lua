-- The ladder of rank titles.

local RankCard = require("RankCard")

touxian_ui_window = class()

local Terms, NotEarnedText, Gold = 3, 4028110, 100000

function touxian_ui_window:Construct(window)
    self.window = window
    window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

-- Opens and closes. The window is there after BaseIniwWindow.
function touxian_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if open then
        self:Show()
    end
end

function touxian_ui_window:Show()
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

function touxian_ui_window:BaseHandleWidgetClick(button)
    if button.Name ~= "btn_rise" then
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
            if not WrapSys.IsNil(self.window) then
                self:Show()
            end
        end)
        WrapSys.CPlayerTitleSys_SendActiveTouXianNetReq(callback)
    end)
end

return touxian_ui_window
