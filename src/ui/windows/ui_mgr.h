#pragma once

#include <any>
#include <string_view>

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/window_param.h"

/// Opens, stacks and hides every window by the name of its layout. The last one shown is `CurrentUI`; what covers what
/// on the screen is decided by `UIDef` alone. Code names a window by a literal, "ConfirmUI", which `check` looks up.
class UIMgr : public Component {
public:
    static constinit Event<void(UIBase&)> Event_UICreated;
    static constinit Event<void(UIBase&)> Event_UIShow;
    static constinit Event<void(UIBase&)> Event_UIHide;
    /// At the end of each hide, with the hidden window.
    static constinit Event<void(UIBase&)> Event_UIBecameTopCauseByOtherUIClose;

    /// Null when there is no such layout. Nothing happens to a window that is on top already.
    static UIBase* ShowUI(std::string_view name);
    static UIBase* ShowUI(std::string_view name, const WindowParam& param);
    /// For callers who fill the window afterwards: `UIMgr::ShowUI<ConfirmUI>("ConfirmUI")`.
    template <class T, class... Param>
    static T* ShowUI(std::string_view name, const Param&... param) {
        return dynamic_cast<T*>(ShowUI(name, param...));
    }
    /// Brings an open window to the top.
    static void ShowUI(UIBase& ui);
    static void ShowUI(UIBase& ui, const WindowParam& param);

    /// A window that was shown before gets its `OnHide` and the hide events also when it is closed already: ask
    /// `IsOpen` where that matters.
    static void HideUI(std::string_view name);
    static void HideUI(UIBase& ui);
    static void HideAllUI();
    /// Hides from the top until this window is on top.
    static void BackwardToUI(UIBase& ui);
    static void BackwardToUI(std::string_view name);

    static bool IsOpen(std::string_view uiName);
    /// An open window of this name and class, else null.
    static UIBase* GetUI(std::string_view uiName);
    template <class T>
    static T* GetUI(std::string_view uiName) {
        return dynamic_cast<T*>(GetUI(uiName));
    }
    /// The top one, or null.
    static UIBase* CurrentUI();

    /// Switches a window on or off that stays where it is in the stack. Special ones hear `OnSetActiveTrue` in place of
    /// `OnShow`.
    static void SetActive(std::string_view uiName, bool isActive, bool isSpecial);
    /// Makes the window without showing it.
    static UIBase* CreateUI(std::string_view name);
    /// To be hidden first.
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
