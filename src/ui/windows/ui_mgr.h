#pragma once

#include <any>
#include <string_view>

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/window_param.h"

class Camera;

/// Opens and hides windows by the names of their layouts. `UIDef` decides which window covers which. Write the name of
/// a window as a literal, such as "ConfirmUI", because the script `check` verifies these names.
class UIMgr : public Component {
public:
    static constinit Event<void(UIBase&)> Event_UICreated;
    static constinit Event<void(UIBase&)> Event_UIShow;
    static constinit Event<void(UIBase&)> Event_UIHide;
    /// Raised after a window was hidden, later than `Event_UIHide`. The argument is the hidden window, not the new top
    /// window.
    static constinit Event<void(UIBase&)> Event_UIBecameTopCauseByOtherUIClose;
    /// Raised when the player presses the back key and edits no text. Returns true if the platform itself asks whether
    /// to quit the game.
    static constinit Event<bool()> Event_QuitWanted;

    /// Shows a window and returns it. If the window is already on top and not closing, returns it without calling
    /// `OnShow` again. Returns null if there is no such window, or if `param` has the wrong type.
    static UIBase* ShowUI(std::string_view name);
    static UIBase* ShowUI(std::string_view name, const WindowParam& param);
    /// Returns the window as its own class, for example `UIMgr::ShowUI<ConfirmUI>("ConfirmUI")`.
    template <class T, class... Param>
    static T* ShowUI(std::string_view name, const Param&... param) {
        return dynamic_cast<T*>(ShowUI(name, param...));
    }
    /// Shows a window that has already been created, or brings it to the top.
    static void ShowUI(UIBase& ui);
    static void ShowUI(UIBase& ui, const WindowParam& param);

    /// Hides a window. `OnHide` and the hide events may be called even if the window was already closed, so check
    /// `IsOpen` first if that matters.
    static void HideUI(std::string_view name);
    static void HideUI(UIBase& ui);
    static void HideAllUI();
    /// Hides the windows that were shown after this one, except those about a lost connection.
    static void BackwardToUI(UIBase& ui);
    static void BackwardToUI(std::string_view name);

    static bool IsOpen(std::string_view uiName);
    /// Returns the open window with this name, or null if it is closed. The second version also returns null if the
    /// window is no `T`.
    static UIBase* GetUI(std::string_view uiName);
    template <class T>
    static T* GetUI(std::string_view uiName) {
        return dynamic_cast<T*>(GetUI(uiName));
    }
    /// Returns the open window that was shown last, or null if none is open.
    static UIBase* CurrentUI();

    /// Switches a window on or off without moving it in the stack. If `isSpecial`, calls `OnSetActiveTrue` instead of
    /// `OnShow`.
    static void SetActive(std::string_view uiName, bool isActive, bool isSpecial);
    /// Creates the window without showing it.
    static UIBase* CreateUI(std::string_view name);
    /// Destroys a window, which must be hidden first.
    static void DestoryUI(std::string_view uiName);

    static UIMgr* Instance() { return instance.Get(); }
    static Camera* WindowCamera();  ///< null without a `UIMgr` in the scene

    Ref<SceneObject> UIRoot;  ///< parent of all windows
    Ref<Camera> uiCamera;     ///< shows the windows
    Curve useCurve;           ///< how panels grow when they appear

    void Created() override { instance = this; }
    void Step(float seconds) override;

private:
    static constinit Ref<UIMgr> instance;

    BOOST_DESCRIBE_CLASS(UIMgr, (Component), (UIRoot, uiCamera, useCurve), (), ())
};
