-- Keeps the trial mount for good: buys the tallies that are missing, and summons it.

require("Stable")

mount_select_ui_window = class()

local Text, MallRowConstant, OwnedText = LevelPage.Text, 1020006, 4026041

function mount_select_ui_window:Construct(window)
    self.window = window
end

function mount_select_ui_window:Missing()
    return math.max(0, self.row.CallItem[0].num - WrapSys.PackSys_GetSPItemCountByID(self.sold.item_id))
end

function mount_select_ui_window:BaseInitWindow(open, state)
    local window = self.window
    window:BaseIniwWindow(open, state)
    if not open then
        return
    end
    self.sold = WrapSys.GetMallItem(WrapSys.ConstantsData_GetIntValue(MallRowConstant))
    self.row = WrapSys.MountSys_GetMountForId_Level(WrapSys.PackSys_GetResItem(self.sold.item_id).attr[1], 1)
    self.isBuying = false
    local needed = self.row.CallItem[0].num
    Stable.ShowModel(window, self.row)
    window:SetLabel(window:GetTrans("title"), Text(4026032, self.row.Name))
    window:SetLabel(window:GetTrans("about"), self.row.Describe)
    window:SetLabel(window:GetTrans("lacking"), Text(4026033, needed - self:Missing(), needed))
    window:ShowCell(window:GetTrans("tally"), self.sold.item_id, needed)
    window:ShowCost(window:GetTrans("price"), self.sold.coinid, self.sold:PriceOf(self:Missing()))
end

function mount_select_ui_window:Summon()
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.mount_select_ui_window, false, 0, "")
    WrapSys.MountSys_SummonMount(self.row.ID.Species)
end

function mount_select_ui_window:BaseHandleWidgetClick(button)
    if button.Name ~= "btn_keep" or self.isBuying then
        return
    end
    local owned = WrapSys.MountSys_OwnsMountForId(self.row.ID.Species)
    if owned and not owned.is_sample then
        WrapSys.BaseUI_ShowTips(OwnedText, nil)
    elseif self:Missing() == 0 then
        self:Summon()
    else
        MallSys.Pay(self.window, self.sold.coinid, self.sold:PriceOf(self:Missing()), function()
            self.isBuying = true
            MallSys.Buy(self.sold, self:Missing(), function()
                self.isBuying = false
                if self:Missing() == 0 then
                    self:Summon()
                end
            end)
        end)
    end
end

return mount_select_ui_window
