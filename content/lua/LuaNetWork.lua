-- Requests to the server, and what it sends.

LuaNetWork = {}

local waiting, pushes = {}, {}
-- Odd: the client gives its own requests even numbers, and so each gets its own answers.
local seq = 999999

-- Sends a message. done(ok, answer, errno) gets the fields of the answer if its message is named.
function LuaNetWork.Send(command, request, fields, answer, done, toArea)
    seq = seq + 2
    waiting[seq] = { answer = answer, done = done }
    if request then
        WrapSys.CNetSys_SendLuaNet(command, seq, true, pb.encode(request, fields or {}), toArea == true)
    else
        WrapSys.CNetSys_SendLuaNet(command, seq, true, toArea == true)
    end
end

-- Calls a function with the fields of every message that the server sends by itself under a command.
function LuaNetWork.Listen(command, message, handler)
    WrapSys.AddLuaCMD(command)
    pushes[command] = { answer = message, done = function(_, fields) handler(fields) end }
end

function LuaNetWork.HandleMsg(command, number, errno, ok, body, isMap)
    -- A request that failed with its connection may have been asked before these scripts were loaded.
    local request = waiting[number] or ok and pushes[command]
    waiting[number] = nil
    if request and request.done then
        request.done(ok, ok and request.answer and body and pb.decode(request.answer, body) or nil, errno)
    end
end
