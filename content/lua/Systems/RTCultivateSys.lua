-- The hero's daily exercise.

RTCultivateSys = {}

function RTCultivateSys.GetPracticeStatus()
    return false
end

function RTCultivateSys.GetPracticeResetExp()
    return 0
end
