-- The constellations: the signs at the left, the chosen one in the sky, and at the right what lights or raises it.

local Sky = require("Sky")

XingZuo_ui_window = class()

local NotLitText, CanLightText, ChanceText, LuckText, LapseText = 4024017, 4024018, 4024019, 4024020, 4024021
local HowText, MissText, HitText, StopText, RaiseText = 4024022, 4024023, 4024024, 4024025, 4024014
local LevelText = 991060
local Hit, LevelCondition, ItemCondition, LackState, Pause = 1, 1, 3, 10, 0.4
local Changes = { EEventType.XingzuoStateChange, EEventType.XingzuoLuckTimeOut, EEventType.BagChange }

local function text(id, ...)
    local args = { ... }
    for i, arg in ipairs(args) do
        args[i] = tostring(arg)
    end
    return WrapSys.TextData_GetText(id, args)
end

-- What is missing for the next star, and its price in diamonds.
local function missing(step)
    local count = math.max(step.costItemNum - WrapSys.PackSys_GetSPItemCountByID(step.costItemID), 0)
    return count, math.floor(count * WrapSys.PackSys_GetResItem(step.costItemID).value)
end

-- What a sign asks for before it can be lit.
local function condition(sign, kind)
    for _, each in pairs(sign.m_resConstellation.type) do
        if each.Id == kind then
            return each
        end
    end
end

function XingZuo_ui_window:Construct(window)
    self.window = window
    self.show = function() self:Show() end
    self.answered = function(signType, result) self:OnAnswer(signType, result) end
end

function XingZuo_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

-- The place of the sign to show.
function XingZuo_ui_window:InitParam(place)
    self.place = place
end

function XingZuo_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    self:Listen(open)
    if open then
        self.index = self.place or WrapSys.XingZuoSys_GetEnterUISelectIndex()
        self.window:GetTrans("buy"):Get("Toggle").Value = WrapSys.XingZuoSys_GetIsZidongbuqi()
        self.window:GetTrans("go_on"):Get("Toggle").Value = WrapSys.XingZuoSys_GetIsContinueEnhance()
        self:Show()
    end
end

function XingZuo_ui_window:BaseOnDestroy()
    self:Listen(false)
end

function XingZuo_ui_window:Listen(isOn)
    self:Stop()
    if isOn ~= (self.isListening or false) then
        local change = isOn and LuaEvent.Add or LuaEvent.Remove
        for _, event in ipairs(Changes) do
            change(event, self.show)
        end
        change(EEventType.XingzuoStrengthenEvent, self.answered)
        self.isListening = isOn
    end
end

function XingZuo_ui_window:Chosen()
    return WrapSys.XingZuoSys_GetWingByType(WrapSys.XingZuoSys_GetWingSeriesList()[self.index])
end

function XingZuo_ui_window:Put(parent, name, words)
    Sky.Put(self.window, parent, name, words)
end

function XingZuo_ui_window:Show()
    local window, types = self.window, WrapSys.XingZuoSys_GetWingSeriesList()
    if #types == 0 then
        return
    end
    for i, signType in pairs(types) do
        local sign, node = WrapSys.XingZuoSys_GetWingByType(signType), window:GetTrans("sign" .. i + 1)
        node:Find("select"):SetActive(i == self.index)
        node:Find("redPoint"):SetActive(sign.m_isRedPoint)
        window:SetSprite(node:Find("icon"), sign.m_resConstellation.Icon)
        window:SetGray(node:Find("icon"), sign.m_isLocked, false)
        self:Put(node, "label", sign.m_resConstellation.Name)
        self:Put(node, "state", sign.m_isUnlocked and sign.m_resConstellation.gradeName .. " " .. sign.m_star or text(sign.m_isUnlockEnable and CanLightText or NotLitText))
    end
    local sign, sky = self:Chosen(), window:GetTrans("sky")
    Sky.Show(window, sky, sign, sign.m_star)
    self:Put(sky, "grade", sign.m_isUnlocked and sign.m_resConstellation.gradeName .. ": " .. WrapSys.XingZuoSys_GetWingNameByWingID(sign.m_constellationID, false) or "")
    window:GetTrans("locked"):SetActive(sign.m_isLocked)
    window:GetTrans("lit"):SetActive(sign.m_isUnlocked and not sign.m_isPerfect)
    window:GetTrans("complete"):SetActive(sign.m_isPerfect)
    self:ShowAttributes(sign)
    self:ShowLuck(sign)
    if sign.m_isLocked then
        self:ShowConditions(sign)
    else
        self:ShowCost(sign)
    end
end

-- What it gives, and what the next star adds.
function XingZuo_ui_window:ShowAttributes(sign)
    local panel, nextID = self.window:GetTrans("panel"), WrapSys.XingZuoSys_GetNextWingIDByCurWingID(sign.m_constellationID)
    nextID = nextID ~= 0 and nextID or sign.m_constellationID
    local function withGain(now, later)
        return later > now and now .. "[4be432] +" .. later - now or now
    end
    local names = WrapSys.XingZuoSys_GetAttributeNames(nextID)
    for i, later in pairs(WrapSys.XingZuoSys_GetAttributes(nextID)) do
        local row = panel:Find("attr" .. i + 1)
        self:Put(row, "name", names[i])
        self:Put(row, "value", withGain(sign.m_isUnlocked and sign.m_attributes[i].value or 0, later.value))
    end
    self:Put(panel, "label_zdl", withGain(sign.m_isUnlocked and sign.m_resConstellationUpgrade.score or 0, WrapSys.XingZuoSys_GetResWingUpgradeByKeyID(nextID).score))
end

function XingZuo_ui_window:ShowLuck(sign)
    local panel, step = self.window:GetTrans("luck"), sign.m_isUnlocked and not sign.m_isPerfect and sign.m_resConstellationUpgrade
    local minutes = math.max(sign.m_wingLuckTimeStamp - WrapSys.TimerSys_GetCurrentDateTime(), 0) // 60
    self:Put(panel, "chance", step and text(ChanceText, sign.m_wingLuck >= step.maxLuck and 100 or step.susRate // 10) or "")
    self:Put(panel, "luck_text", step and text(LuckText, sign.m_wingLuck, step.maxLuck) or "")
    self:Put(panel, "lapse", sign.m_wingLuck > 0 and text(LapseText, minutes // 60, minutes % 60) or text(HowText))
    self.window:SetSlider(panel:Find("meter"), step and sign.m_wingLuck / step.maxLuck or 0.0)
end

function XingZuo_ui_window:ShowConditions(sign)
    local panel, lines = self.window:GetTrans("locked"), sign.m_conditions
    for i = 0, #lines // 2 - 1 do
        self:Put(panel:Find("condition" .. i + 1), "name", lines[2 * i])
        self:Put(panel:Find("condition" .. i + 1), "value", lines[2 * i + 1])
    end
    local chart = condition(sign, ItemCondition)
    self.window:ShowCell(panel:Find("key"), chart.Param1, chart.Param2)
    self.window:SetGray(panel:Find("btn_activate"), not sign.m_isUnlockEnable, false)
    panel:Find("btn_activate/redPoint"):SetActive(sign.m_isUnlockEnable)
end

function XingZuo_ui_window:ShowCost(sign)
    local panel, step, lines = self.window:GetTrans("lit"), sign.m_resConstellationUpgrade, sign.m_conditions
    if #lines == 0 then
        return
    end
    local _, price = missing(step)
    self.window:ShowCell(panel:Find("material"), step.costItemID, 0)
    self:Put(panel, "material_name", WrapSys.PackSys_GetResItem(step.costItemID).name)
    self:Put(panel, "count", lines[1])
    panel:Find("price"):SetActive(price > 0)
    self:Put(panel:Find("price"), "num", price)
    self:Put(panel:Find("btn_raise"), "label", text(self.isTrying and StopText or RaiseText))
    panel:Find("btn_raise/redPoint"):SetActive(sign.m_isUpGrade)
end

function XingZuo_ui_window:BaseHandleWidgetClick(button)
    local place = button.Name:match("^sign(%d)$")
    if place then
        self:Stop()
        self.index = tonumber(place) - 1
    elseif button.Name == "buy" then
        WrapSys.XingZuoSys_SetIsZidongbuqi(button:Get("Toggle").Value)
    elseif button.Name == "go_on" then
        self:Stop()
        WrapSys.XingZuoSys_SetIsContinueEnhance(button:Get("Toggle").Value)
    elseif button.Name == "btn_activate" then
        self:Light()
    elseif button.Name == "btn_raise" and self.isTrying then
        self:Stop()
    elseif button.Name == "btn_raise" then
        self:Raise()
    else
        return
    end
    self:Show()
end

-- Too early, it says from which level on, or where there are star charts.
function XingZuo_ui_window:Light()
    local sign = self:Chosen()
    local level, chart = condition(sign, LevelCondition), condition(sign, ItemCondition)
    if sign.m_isUnlockEnable then
        WrapSys.XingZuoSys_JihuoWing(sign.m_type)
    elseif sign.m_isLowLevel then
        WrapSys.BaseUI_ShowTips(0, text(LevelText, level.Param1))
    else
        self.window:ShowItemTips(chart.Param1, chart.Param2 - WrapSys.PackSys_GetSPItemCountByID(chart.Param1), LackState)
    end
end

-- With "Go on until it works", a run lasts from here until a hit, a lack or "Stop", through answers and pauses.
function XingZuo_ui_window:Raise()
    local sign = self:Chosen()
    local count, price = missing(sign.m_resConstellationUpgrade)
    local function try()
        self.isTrying = WrapSys.XingZuoSys_GetIsContinueEnhance()
        WrapSys.XingZuoSys_StrengthenWing(sign.m_type)
    end
    self.isTrying = false
    if count == 0 then
        try()
    elseif WrapSys.XingZuoSys_GetIsZidongbuqi() then
        WrapSys.TarvoTools_DiamondIsNeedBuqi(price, try)
    else
        self.window:ShowItemTips(sign.m_resConstellationUpgrade.costItemID, count, LackState)
    end
end

function XingZuo_ui_window:Stop()
    self.isTrying = false
    if self.timer then
        WrapSys.TimerSys_RemoveTimerEvent(self.timer)
        self.timer = nil
    end
end

-- A miss tells ten times the luck that it left.
function XingZuo_ui_window:OnAnswer(signType, result)
    if result == Hit then
        self.isTrying = false
        WrapSys.AudioSys_PlayEffect("UI/UI_effect_1")
        WrapSys.BaseUI_ShowTips(0, text(HitText, WrapSys.XingZuoSys_GetWingNameByWingID(WrapSys.XingZuoSys_GetWingByType(signType).m_constellationID, false)))
    else
        WrapSys.AudioSys_PlayEffect("UI/UI_qianghuashibai")
        WrapSys.BaseUI_ShowTips(0, text(MissText, result // 10))
        if self.isTrying and signType == self:Chosen().m_type then
            self.timer = WrapSys.TimerSys_AddTimerEventFireAfter(function()
                self.timer = nil
                self:Raise()
                self:Show()
            end, Pause)
        end
    end
    self:Show()
end

return XingZuo_ui_window
