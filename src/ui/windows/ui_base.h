#pragma once

#include <any>
#include <string>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/scene/object.h"

/// Base of every window. `UIMgr` creates a window when it is first shown, and keeps it. So `OnCreate` runs only once,
/// and each `OnShow` must reset what may have changed while the window was last open.
class UIBase : public BindableComponent {
public:
    Event<void()> Event_Show;
    Event<void()> Event_Hide;
    Event<void()> Event_BecameTopCauseByOtherUIClose;

    /// The name that is passed to `UIMgr::ShowUI`. The window's object has the same name.
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }
    const std::string& ObjectName() const { return objectName; }
    void SetObjectName(std::string_view newName) { objectName = newName; }
    /// The neighbours in the stack of open windows. They may be outdated if the window is closed or is the lowest one.
    Ref<UIBase> PreviousUI() const { return previousUI; }
    void SetPreviousUI(Ref<UIBase> below) { previousUI = below; }
    Ref<UIBase> NextUI() const { return nextUI; }
    void SetNextUI(Ref<UIBase> above) { nextUI = above; }

    virtual void Show();
    void Hide();

    virtual void OnCreate() {}
    /// One of these two functions is called when the window is shown: the second one if there is a parameter.
    /// `WindowParam` explains the parameter's type.
    virtual void OnShow() { Event_Show(); }
    virtual void OnShow(const std::any& /*param1*/) { Event_Show(); }
    /// Called on the top window after any other window was hidden.
    virtual void OnBecameTopCauseByOtherUIClose() { Event_BecameTopCauseByOtherUIClose(); }
    virtual void OnHide() { Event_Hide(); }
    /// Called instead of `OnShow` when the window over a chapter's board appears again after the board has loaded.
    virtual void OnSetActiveTrue() {}

private:
    std::string name, objectName;
    Ref<UIBase> previousUI, nextUI;

    BOOST_DESCRIBE_CLASS(UIBase, (BindableComponent), (Hide), (), ())
};
