-- What the small windows of tasks share: the piece "task_offer", and the way out.

TaskOffer = class()

local Cells, Step = 4, 110

function TaskOffer:Construct(window)
    self.window = window
end

function TaskOffer:InitParam(parameter)
    self.parameter = parameter or self.parameter
end

-- A window that derives from this fills itself in Fill(state).
function TaskOffer:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if open then
        self:Fill(state)
    end
end

-- goods: records with id and num.
function TaskOffer:Show(title, text, goods, button)
    local window, shown = self.window, {}
    window:SetLabel(window:GetTrans("title"), title)
    window:SetLabel(window:GetTrans("text"), text)
    window:SetLabel(window:GetTrans("btn_ok", "label"), WrapSys.TextData_GetText(button))
    for _, good in pairs(goods) do
        shown[#shown + 1] = #shown < Cells and good.id > 0 and good or nil
    end
    for i = 1, Cells do
        local cell = window:GetTrans("good" .. i)
        window:SetActive(cell, shown[i] ~= nil)
        if shown[i] then
            cell.LocalPosition = { (i - (#shown + 1) / 2) * Step, 0, 0 }
            window:ShowCell(cell, shown[i].id, shown[i].num)
        end
    end
end

function TaskOffer:Close()
    self.window:HandleClickBtnClose()
end

-- The number under which the client calls something back, once.
function TaskOffer.Once(call)
    local id
    id = register_func(function()
        unregister_func(id)
        call()
    end)
    return id
end
