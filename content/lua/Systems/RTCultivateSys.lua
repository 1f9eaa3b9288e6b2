-- The hero's daily exercise.

RTCultivateSys = {}
