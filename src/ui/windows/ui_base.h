#pragma once

#include <any>
#include <string>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/scene/object.h"

/// Base of every window: the component on the root of its layout, which also holds a canvas. `UIMgr` makes it when it
/// is first shown, keeps it for the whole run, and calls these hooks. An `OnCreate` runs once, so whatever an `OnShow`
/// changes, the next one has to put right.
class UIBase : public BindableComponent {
public:
    Event<void()> Event_Show;
    Event<void()> Event_Hide;
    Event<void()> Event_BecameTopCauseByOtherUIClose;

    /// What the window is shown under; also its object's name.
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }
    const std::string& ObjectName() const { return objectName; }
    void SetObjectName(std::string_view newName) { objectName = newName; }
    /// The neighbours in the stack of open windows. For information only: `UIMgr` knows what is open.
    Ref<UIBase> PreviousUI() const { return previousUI; }
    void SetPreviousUI(Ref<UIBase> below) { previousUI = below; }
    Ref<UIBase> NextUI() const { return nextUI; }
    void SetNextUI(Ref<UIBase> above) { nextUI = above; }

    virtual void Show();
    void Hide();

    virtual void OnCreate() {}
    /// One of these two runs at each show, by whether it brought a parameter. Ids and counts arrive as `int`, texts as
    /// `std::string`, objects as handles.
    virtual void OnShow() { Event_Show(); }
    virtual void OnShow(const std::any& /*param1*/) { Event_Show(); }
    /// On the top window after any other one was hidden.
    virtual void OnBecameTopCauseByOtherUIClose() { Event_BecameTopCauseByOtherUIClose(); }
    virtual void OnHide() { Event_Hide(); }
    /// The map board shows the window again after it has loaded a map behind it.
    virtual void OnSetActiveTrue() {}

private:
    std::string name, objectName;
    Ref<UIBase> previousUI, nextUI;

    BOOST_DESCRIBE_CLASS(UIBase, (BindableComponent), (Hide), (), ())
};
