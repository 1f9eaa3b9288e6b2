-- The wings: unlock a series, raise it star by star, and choose among its looks.

require("Stable")

chibang_ui_window = class()

local Text, Grades, Stars, Lines = LevelPage.Text, 5, 5, 9
local Success, Pause, Lacking, PlumeCondition = 1, 0.35, 10, 3

-- The widest wings must fit between the lists.
local Scale = 0.88

-- The window while it is open.
local shown

local function Listen(event, handle)
    LuaEvent.Add(event, function(p1, p2)
        if shown and not WrapSys.IsNil(shown.window) then
            shown[handle](shown, p1, p2)
        end
    end)
end

Listen(EEventType.WingStateChange, "Show")
Listen(EEventType.WingLuckTimeOut, "Show")
Listen(EEventType.BagChange, "Show")
Listen(EEventType.WingStrengthenEvent, "OnTried")

function chibang_ui_window:Construct(window)
    self.window, self.rows = window, {}
end

function chibang_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

-- The place of the series to show.
function chibang_ui_window:InitParam(place)
    self.place = place
end

function chibang_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    shown, self.isTrying, self.model = open and self or nil, false, nil
    if not open then
        return
    end
    if not self.list then
        local node = self.window:GetTrans("list")
        self.list = node:Add("TarvoLimitScrollView")
        self.list:InitForLua(node, self.window:GetTrans("item_root"), nil, nil, 1, false)
        self.list:SetInitItemCallLua("chibang_ui_window.ShowRow")
    end
    self:Choose(WrapSys.WingSys_GetWingSeriesList()[self.place or WrapSys.WingSys_GetEnterUISelectIndex()])
end

function chibang_ui_window:Wing()
    return WrapSys.WingSys_GetWingByType(self.series)
end

function chibang_ui_window:Choose(series)
    self.series, self.isTrying = series, false
    self.look = self:Wing().m_isWear and WrapSys.WingSys_GetHeroWingID() // 100 % 100 or self:Wing().m_grade
    self:Show()
end

function chibang_ui_window.ShowRow(node, index)
    if not shown then
        return
    end
    local window, wing, head = shown.window, WrapSys.WingSys_GetWingByType(WrapSys.WingSys_GetWingSeriesList()[index]), node:Find("headRoot")
    shown.rows[node] = wing.m_type
    window:SetSprite(head:Find("ico_pic"), wing.m_resWing.Icon)
    window:SetQulity(head:Find("level"), wing.m_resWing.Quality, false)
    head:Find("lock"):SetActive(wing.m_isLocked)
    window:SetLabel(node:Find("lab_name"), WrapSys.WingSys_GetWingNameByWingID(wing.m_wingID, false))
    window:SetLabel(node:Find("lab_state"), wing.m_isLocked and Text(2619021) or Text(2619022, wing.m_grade))
    node:Find("chuandai"):SetActive(wing.m_isWear)
    node:Find("select"):SetActive(wing.m_type == shown.series)
    node:Find("redPoint"):SetActive(wing.m_isRedPoint or WrapSys.WingSys_GetJihuoGreaterWingID() // 10000 == wing.m_type)
end

function chibang_ui_window:Show()
    local window, wing = self.window, self:Wing()
    local conditions = wing.m_conditions
    self.list:InitItemCount(#WrapSys.WingSys_GetWingSeriesList())
    self:ShowLooks(wing)
    self:ShowAttributes(wing)
    window:SetActive("unlocking", wing.m_isLocked)
    window:SetActive("raising", wing.m_isUnlocked and not wing.m_isPerfect)
    window:SetActive("perfect", wing.m_isUnlocked and wing.m_isPerfect)
    if wing.m_isLocked then
        for i = 1, 2 do
            local line = window:GetTrans("condition" .. i)
            line:SetActive(i * 2 <= #conditions)
            if line.OwnActive then
                window:SetLabel(line:Find("name"), conditions[i * 2 - 2])
                window:SetLabel(line:Find("value"), conditions[i * 2 - 1])
            end
        end
        window:SetGray(window:GetTrans("btn_unlock"), not wing.m_isUnlockEnable, false)
    elseif not wing.m_isPerfect then
        self:ShowRaising(wing)
    end
end

function chibang_ui_window:ShowLooks(wing)
    local window, key, worn = self.window, self.series * 10000 + self.look * 100, WrapSys.WingSys_GetHeroWingID() // 100 * 100
    local reached = wing.m_isUnlocked and wing.m_grade or 0
    if self.model ~= key then
        self.model = key
        window:InitPlayerAndWingModel(-1, -1, key, window:GetTrans("PlayerControl"), RessStorgeType.RST_Never, nil, true, 0, Scale)
    end
    window:SetLabel(window:GetTrans("wing_name"), WrapSys.WingSys_GetWingNameByWingID(key, true))
    for i = 1, Stars do
        local isWon = self.look < reached or (self.look == reached and (i <= wing.m_star or wing.m_isPerfect))
        window:SetSprite(window:GetTrans("star" .. i), isWon and "star" or "star_empty")
    end
    for grade = 1, Grades do
        local node, look = window:GetTrans("look" .. grade), self.series * 10000 + grade * 100
        window:SetSprite(node:Find("ico"), WrapSys.WingSys_GetResWingByKeyID(look).Icon)
        node:Find("select"):SetActive(grade == self.look)
        node:Find("lock"):SetActive(grade > reached)
        node:Find("worn"):SetActive(look == worn)
    end
    window:SetActive("btn_wear", self.look <= reached and key ~= worn)
    window:SetActive("btn_off", key == worn)
    window:SetLabel(window:GetTrans("look_locked"), self.look <= reached and "" or self.look == 1 and Text(2619021) or Text(4027015, self.look))
end

-- What the wings give, beside what the next star makes of it.
function chibang_ui_window:ShowAttributes(wing)
    local window, now = self.window, WrapSys.WingSys_GetAttributes(wing.m_isLocked and wing.m_wingID + 1 or wing.m_wingID)
    local next = wing.m_isUnlocked and not wing.m_isPerfect and WrapSys.WingSys_GetAttributes(WrapSys.WingSys_GetNextWingIDByCurWingID(wing.m_wingID))
    local given = {}
    for i = 2, #now - 1, 2 do
        if (now[i + 1] .. (next and next[i + 1] or "")):find("[1-9]") then
            given[#given + 1] = i
        end
    end
    window:SetLabel(window:GetTrans("label_zdl"), now[1])
    for place = 1, Lines do
        local line, i = window:GetTrans("line" .. place), given[place]
        line:SetActive(i ~= nil)
        if i then
            window:SetLabel(line:Find("name"), now[i])
            window:SetLabel(line:Find("value"), now[i + 1])
            window:SetLabel(line:Find("gain"), next and next[i + 1] ~= now[i + 1] and "› " .. next[i + 1] or "")
        end
    end
end

-- What the missing materials of a try cost, and in which money.
local function Price(row)
    local sold = WrapSys.GetMallItem(row.buqiID)
    return math.max(0, row.costItemNum - WrapSys.PackSys_GetSPItemCountByID(row.costItemID)) * sold.value, sold.coinid
end

function chibang_ui_window:ShowRaising(wing)
    local window, row = self.window, wing.m_resWingUpgrade
    local minutes = (wing.m_wingLuckTimeStamp - WrapSys.TimerSys_GetCurrentDateTime()) // 60
    local price, money = Price(row)
    local chance = Text(4027035, wing.m_wingLuck >= row.maxLuck and 100 or row.susRate // 10)
    window:GetTrans("luck"):Get("ProgressBar").Value = wing.m_wingLuck / row.maxLuck
    window:SetLabel(window:GetTrans("luck"):Find("label"), Text(4027006, wing.m_wingLuck, row.maxLuck))
    window:SetLabel(window:GetTrans("luck_note"), wing.m_wingLuck > 0 and Text(4027007, WrapSys.MountSys_TotalTimeCost(math.max(1, minutes)):match("^(.-)%s*$")) or Text(4027008))
    window:SetLabel(window:GetTrans("chance"), price > 0 and WrapSys.WingSys_GetIsZidongbuqi() and chance .. "  ·  " .. price .. " " .. WrapSys.PackSys_GetResItem(money).name or chance)
    Stable.ShowNeed(window, window:GetTrans("need"), row.costItemID, row.costItemNum)
    window:GetTrans("btn_buy"):Find("mark"):SetActive(WrapSys.WingSys_GetIsZidongbuqi())
    window:GetTrans("btn_go_on"):Find("mark"):SetActive(WrapSys.WingSys_GetIsContinueEnhance())
    window:SetLabel(window:GetTrans("btn_raise"):Find("label"), Text(self.isTrying and 4027002 or 4027001))
end

function chibang_ui_window:Try()
    local row = self:Wing().m_resWingUpgrade
    local price, money = Price(row)
    local function Go()
        self.isTrying = WrapSys.WingSys_GetIsContinueEnhance()
        WrapSys.WingSys_StrengthenWing(self.series)
    end
    self.isTrying = false
    if price == 0 then
        Go()
    elseif WrapSys.WingSys_GetIsZidongbuqi() then
        MallSys.Pay(self.window, money, price, Go)
    else
        WrapSys.BaseUI_ShowTips(EnumText.ET_LacksItem, nil)
        WrapSys.PackSys_ShowItemTips(row.costItemID, 1, Lacking)
    end
    self:Show()
end

-- The result is 1, or ten times the luck that a miss has brought.
function chibang_ui_window:OnTried(series, result)
    local wing = WrapSys.WingSys_GetWingByType(series)
    WrapSys.BaseUI_ShowTips(0, result == Success and Text(4027013) or Text(4027012, result // 10))
    self.isTrying = self.isTrying and result ~= Success
    if result == Success and wing.m_star == 1 then
        self.look = wing.m_grade
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.wingshow_ui_window, true, 0, "", true, wing.m_wingID)
    elseif self.isTrying then
        local turn = {}
        self.turn = turn
        WrapSys.TimerSys_AddTimerEventFireAfter(function()
            if shown == self and self.isTrying and self.turn == turn and not WrapSys.IsNil(self.window) then
                self:Try()
            end
        end, Pause)
    end
    self:Show()
end

function chibang_ui_window:Unlock(wing)
    if wing.m_isUnlockEnable then
        return WrapSys.WingSys_JihuoWing(self.series)
    end
    WrapSys.BaseUI_ShowTips(wing.m_isLowLevel and 2619036 or EnumText.ET_LacksItem, nil)
    for _, condition in pairs(wing.m_resWing.type) do
        if condition.Id == PlumeCondition and not wing.m_isLowLevel then
            WrapSys.PackSys_ShowItemTips(condition.Param1, condition.Param2 - WrapSys.PackSys_GetSPItemCountByID(condition.Param1), Lacking)
        end
    end
end

function chibang_ui_window:BaseHandleWidgetClick(button)
    local name = button.Name
    if self.rows[button] then
        self:Choose(self.rows[button])
    elseif name == "btn_all" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.chibang_tips_ui_window, true, 0, "")
    elseif name == "btn_unlock" then
        self:Unlock(self:Wing())
    elseif name == "btn_wear" then
        WrapSys.WingSys_WearWing(self.series, self.look)
    elseif name == "btn_off" then
        WrapSys.WingSys_DemountWing()
    elseif name == "btn_raise" and not self.isTrying then
        self:Try()
    elseif name == "btn_raise" then
        self.isTrying, self.turn = false, nil
        self:Show()
    elseif name == "btn_buy" then
        WrapSys.WingSys_SetIsZidongbuqi(not WrapSys.WingSys_GetIsZidongbuqi())
        self:Show()
    elseif name == "btn_go_on" then
        WrapSys.WingSys_SetIsContinueEnhance(not WrapSys.WingSys_GetIsContinueEnhance())
        self:Show()
    elseif name:match("^look%d$") then
        self.look = tonumber(name:sub(-1))
        self:Show()
    end
end

return chibang_ui_window
