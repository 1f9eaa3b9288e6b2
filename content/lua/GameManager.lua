-- The first script that runs. The client calls the functions of GameManager at fixed moments.

GameManager = {}

require("Base")
require("LuaEvent")
require("LuaNetWork")

local running, known = {}, {}

local function each(hook, ...)
    for _, name in ipairs(running) do
        local call = _G[name][hook]
        if call then
            local ok, fault = xpcall(call, traceback, ...)
            if not ok then
                WrapSys.Util_LogError(name .. "." .. hook .. ": " .. tostring(fault))
            end
        end
    end
end

-- Once, when all systems of the client exist but none has data yet. The list is made by the content builder.
function GameManager.Register()
    for _, name in ipairs(require("SystemList")) do
        local ok, fault = xpcall(GameManager.AddLuaGameSys, traceback, name)
        if not ok then
            WrapSys.Util_LogError("Systems." .. name .. ": " .. tostring(fault))
        end
    end
end

function GameManager.AddLuaGameSys(name)
    if not known[name] then
        require("Systems." .. name)
        known[name] = true
        running[#running + 1] = name
    end
end

function GameManager.GetLuaGameSys(name)
    local system = _G[name]
    return type(system) == "table" and system or nil
end

-- The scripts may begin.
function GameManager.Init()
    each("Init")
end

function GameManager.Update(delta, unscaled)
    each("Update", delta, unscaled)
end

function GameManager.LateUpdate()
    each("LateUpdate")
end

function GameManager.FixedUpdate(step)
    each("FixedUpdate", step)
end

-- The player has signed out.
function GameManager.Reset()
    each("Reset")
end

function GameManager.Release()
    each("Release")
end

-- A new day has begun and its data is here.
function GameManager.RefreshDataAM5()
    each("RefreshDataAM5")
end

-- A window's script has changed. It is read again when the window opens next.
function GameManager.ReloadLuaFile(path)
    package.loaded[path] = nil
    _G[path:match("[^.]*$")] = nil
end

tarvoLuaTool = tarvoLuaTool or {}

function tarvoLuaTool.CheckLuaWindowNeedReopen(name)
    local window = _G[name]
    return type(window) == "table" and window.reopens == true
end
