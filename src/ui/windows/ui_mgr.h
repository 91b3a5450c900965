#pragma once

#include <any>
#include <string_view>

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/window_param.h"

/// Opens, stacks and hides all windows, by the names of their layouts. `CurrentUI` is the window that was shown last.
/// `UIDef` alone decides which window covers which on the screen. Write the name of a window as a literal, "ConfirmUI",
/// because `check` verifies these names.
class UIMgr : public Component {
public:
    static constinit Event<void(UIBase&)> Event_UICreated;
    static constinit Event<void(UIBase&)> Event_UIShow;
    static constinit Event<void(UIBase&)> Event_UIHide;
    /// Raised whenever a window has been hidden, with this window as its argument.
    static constinit Event<void(UIBase&)> Event_UIBecameTopCauseByOtherUIClose;

    /// Returns null if there is no such layout. Does nothing if the window is already on top.
    static UIBase* ShowUI(std::string_view name);
    static UIBase* ShowUI(std::string_view name, const WindowParam& param);
    /// For callers who fill the window afterwards: `UIMgr::ShowUI<ConfirmUI>("ConfirmUI")`.
    template <class T, class... Param>
    static T* ShowUI(std::string_view name, const Param&... param) {
        return dynamic_cast<T*>(ShowUI(name, param...));
    }
    /// Shows a window that has already been created, or brings it to the top.
    static void ShowUI(UIBase& ui);
    static void ShowUI(UIBase& ui, const WindowParam& param);

    /// Hides a window. `OnHide` and the hide events are called even if the window was already closed, so check `IsOpen`
    /// first if that matters.
    static void HideUI(std::string_view name);
    static void HideUI(UIBase& ui);
    static void HideAllUI();
    /// Hides the windows above this one, except those about a lost connection.
    static void BackwardToUI(UIBase& ui);
    static void BackwardToUI(std::string_view name);

    static bool IsOpen(std::string_view uiName);
    /// Returns the open window with this name, or null if it is closed or of another class.
    static UIBase* GetUI(std::string_view uiName);
    template <class T>
    static T* GetUI(std::string_view uiName) {
        return dynamic_cast<T*>(GetUI(uiName));
    }
    /// Returns the top window, or null if none is open.
    static UIBase* CurrentUI();

    /// Switches a window on or off without moving it in the stack. If `isSpecial`, calls `OnSetActiveTrue` instead of
    /// `OnShow`.
    static void SetActive(std::string_view uiName, bool isActive, bool isSpecial);
    /// Creates the window without showing it.
    static UIBase* CreateUI(std::string_view name);
    /// Destroys a window, which must be hidden first.
    static void DestoryUI(std::string_view uiName);

    static UIMgr* Instance() { return instance.Get(); }

    Ref<SceneObject> UIRoot;  ///< parent of all windows
    Curve useCurve;           ///< how panels grow when they appear

    void Created() override { instance = this; }
    void Step(float seconds) override;

private:
    static constinit Ref<UIMgr> instance;

    BOOST_DESCRIBE_CLASS(UIMgr, (Component), (UIRoot, useCurve), (), ())
};
