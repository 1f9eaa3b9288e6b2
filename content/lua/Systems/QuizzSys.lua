-- Questions in the evening.

QuizzSys = {}
