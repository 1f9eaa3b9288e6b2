-- Digits to type a count with. Its window sets it up with a range, which also hears of each new number.

local CalculatorModule = class()

function CalculatorModule:Construct(place)
    self.keys = place:Find("keys")
end

function CalculatorModule:BaseInitModule()
    self.range = nil
    self:SetStatus(false)
end

function CalculatorModule:SetUp(range)
    self.range = range
    self:Set(range.curNum)
end

function CalculatorModule:SetCurNum(number)
    self.typed = number
end

-- The first digit after opening begins a new number.
function CalculatorModule:SetStatus(isShown)
    self.typed = 0
    self.keys:SetActive(isShown)
end

function CalculatorModule:Set(number)
    self.typed = math.min(number, self.range.maxNum)
    self.range:Change(math.max(self.typed, self.range.minNum))
end

function CalculatorModule:BaseHandleWidgetClick(key)
    local digit = key.Name:match("^(%d)_numBtn$")
    if not self.range or key.Name == "EnsureNum" then
        self:SetStatus(false)
    elseif digit then
        self:Set(self.typed * 10 + tonumber(digit))
    elseif key.Name == "ReduceNum" then
        self:Set(self.typed // 10)
    end
end

return CalculatorModule
