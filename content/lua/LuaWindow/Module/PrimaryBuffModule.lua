-- The icons of the hero's buffs under his health. A click on one says what it does.

local PrimaryBuffModule = class()

local Places = 8

function PrimaryBuffModule:Construct(place)
    self.place = place
    self.show = function() self:Show() end
end

function PrimaryBuffModule:BaseInitModule(open)
    UIBuffList.watchers[self.show] = open or nil
    if open then
        self:Show()
    end
end

function PrimaryBuffModule:BaseDestroyModule()
    UIBuffList.watchers[self.show] = nil
end

function PrimaryBuffModule:BaseHandleWidgetClick(node)
    local buff = UIBuffList.buffs[tonumber(node.Name:match("%d+"))]
    if buff then
        WrapSys.BaseUI_ShowTips(0, buff.text or node:Get("BuffIcon").Description)
    end
end

function PrimaryBuffModule:Show()
    if WrapSys.IsNil(self.place) then
        return
    end
    for i = 1, Places do
        local buff = UIBuffList.buffs[i]
        self.place:FindDeep("buff" .. i):Get("BuffIcon"):Show(buff and buff.id or 0)
    end
end

return PrimaryBuffModule
