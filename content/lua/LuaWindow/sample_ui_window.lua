-- Shows shared things that no other window does. KitTour fills it.

sample_ui_window = class()

function sample_ui_window:Construct(window)
    self.window = window
end

function sample_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
end

function sample_ui_window:BaseHandleWidgetClick()
end

return sample_ui_window
