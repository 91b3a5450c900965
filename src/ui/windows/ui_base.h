#pragma once

#include <any>
#include <string>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/scene/object.h"

/// Base of every window: the component on the root of its layout, which also holds a canvas. `UIMgr` creates a window
/// when it is first shown, keeps it for the whole run, and calls these functions. `OnCreate` runs only once, so each
/// `OnShow` has to reset what the last visit has changed.
class UIBase : public BindableComponent {
public:
    Event<void()> Event_Show;
    Event<void()> Event_Hide;
    Event<void()> Event_BecameTopCauseByOtherUIClose;

    /// The name by which the window is shown; also the name of its object.
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }
    const std::string& ObjectName() const { return objectName; }
    void SetObjectName(std::string_view newName) { objectName = newName; }
    /// The neighbours in the stack of open windows. For information only; ask `UIMgr` whether a window is open.
    Ref<UIBase> PreviousUI() const { return previousUI; }
    void SetPreviousUI(Ref<UIBase> below) { previousUI = below; }
    Ref<UIBase> NextUI() const { return nextUI; }
    void SetNextUI(Ref<UIBase> above) { nextUI = above; }

    virtual void Show();
    void Hide();

    virtual void OnCreate() {}
    /// Showing the window calls one of the next two functions, depending on whether there is a parameter. Ids and
    /// counts arrive as `int`, texts as `std::string`, objects as handles.
    virtual void OnShow() { Event_Show(); }
    virtual void OnShow(const std::any& /*param1*/) { Event_Show(); }
    /// Called on the top window after any other window was hidden.
    virtual void OnBecameTopCauseByOtherUIClose() { Event_BecameTopCauseByOtherUIClose(); }
    virtual void OnHide() { Event_Hide(); }
    /// Called instead of `OnShow` when the window appears again after a map was loaded behind it.
    virtual void OnSetActiveTrue() {}

private:
    std::string name, objectName;
    Ref<UIBase> previousUI, nextUI;

    BOOST_DESCRIBE_CLASS(UIBase, (BindableComponent), (Hide), (), ())
};
