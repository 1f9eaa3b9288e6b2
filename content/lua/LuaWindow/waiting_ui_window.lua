-- A line at the top of a waiting area, until its contest begins. It takes no clicks: the hero may go where he likes.

waiting_ui_window = class()

function waiting_ui_window:Construct(window)
    self.window = window
end

function waiting_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
end

return waiting_ui_window
