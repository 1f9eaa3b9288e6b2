-- A window that shows wings on their own: those whose key it is given, or else the first of the series that its state names.

return function(id)
    local made = class()

    function made:Construct(window)
        self.window = window
    end

    function made:InitParam(key)
        self.given = key
    end

    function made:BaseInitWindow(open, state)
        local window = self.window
        window:BaseIniwWindow(open, state)
        if not open then
            return
        end
        self.key = self.given or math.max(1, state) * 10000 + 101
        local node = window:GetTrans("card3dview")
        local view = node:Get("Wing3DView") or node:Add("Wing3DView")
        view:InitHolyWing(WrapSys.WingSys_GetResWingByKeyID(self.key).Model, window, window:GetTrans("cardTexture"), window:GetTrans("cardpersonRoot"), 1.5)
        window:SetLabel(window:GetTrans("wing_name"), WrapSys.WingSys_GetWingNameByWingID(self.key, false))
        window:SetLabel(window:GetTrans("label_zdl"), tostring(WrapSys.WingSys_GetResWingUpgradeByKeyID(self.key).score))
    end

    function made:BaseHandleWidgetClick(button)
        WrapSys.TarvoWindowMgr_SetWindowStatus(id, false, 0, "")
        if button.Name == "btn_wear" then
            WrapSys.WingSys_WearWing(self.key // 10000, self.key // 100 % 100)
        elseif button.Name == "btn_wings" then
            WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.packsack_tips_ui_window, false, 0, "")
            WrapSys.OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(EnumFunctionID.Wing, 0)
        end
    end

    return made
end
