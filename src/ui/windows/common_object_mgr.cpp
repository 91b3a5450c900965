/*
 * Makes the shared popups and the pools of tips once, and works through a queue of windows that
 * wait for reward popups. Created sets the instance and subscribes to events; LoadPrefab then
 * fills `shared` when the local resources are ready. When the last reward popup hides, the first
 * waiting window is shown, and when that window hides, it leaves the queue and the next one
 * follows. The popups, the pools and the queue live outside the component, so the static methods
 * reach them without an instance.
 */
#include "ui/windows/common_object_mgr.h"

#include <algorithm>

#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/draw/camera.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "ui/notices/fighting_tip.h"
#include "ui/notices/first_level_tip.h"
#include "ui/notices/merge_tip.h"
#include "ui/notices/secondlevel_tip_ui.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/pools/component_pool.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<CommonObjectMgr>;

constinit Ref<CommonObjectMgr> CommonObjectMgr::instance;

namespace {
/// Objects that are made once, and then only shown and hidden.
struct Shared {
    Ref<SecondlevelTipUI> secondLevelTip;
    Ref<ThirdLevelTipUI> thirdLevelTip;
    Ref<GetObjectUICtrl> getObjectUI;
    Ref<HideRewardUICtrl> hideRewardUI;
    std::unique_ptr<ComponentPool<FirstLevelTip>> firstLevelTipPool;
    std::unique_ptr<ComponentPool<FightingTip>> fightingTipPool;
    std::unique_ptr<ComponentPool<MergeTip>> mergeTipPool;
};
// Because of constinit these pointers are null from the start of the program, before any dynamic
// initialization runs.
constinit Shared shared;

struct WaitingUI {
    std::string name;
    std::any param;
};
/// Windows that are shown one after another. The first one is on the screen or will be shown next.
std::deque<WaitingUI>& UIList() {
    // A static inside a function is made at the first call, so the list is ready no matter in
    // which order other static objects are set up.
    static std::deque<WaitingUI> list;
    return list;
}

/// Shows the first waiting window. Drops windows that cannot be shown, or they would block the others.
void ShowNextWaiting() {
    while (!UIList().empty()) {
        const WaitingUI ui = UIList().front();  // copied, because showing the window may change the list
        // A window that was shown stays at the front of the list while it is open;
        // Response_OnUIHide removes it later. The call without a parameter keeps an empty std::any
        // from being passed on as if it were one.
        if (ui.param.has_value() ? UIMgr::ShowUI(ui.name, ui.param) : UIMgr::ShowUI(ui.name)) return;
        CommonObjectMgr::RemoveUIToList(ui.name);
    }
}

template <class T>
void LoadOnce(Ref<T>& made, std::string_view name) {
    if (made) return;
    const auto layout = ResMgr::Load<Template>(name);
    // If the layout cannot be loaded, `made` stays null, and a later call tries again.
    if (layout) made = layout->Create(CommonObjectMgr::UIRoot()).template Get<T>();
}

template <class T>
void LoadOnce(std::unique_ptr<ComponentPool<T>>& pool, std::string_view name) {
    if (!pool) pool = std::make_unique<ComponentPool<T>>(ResMgr::Load<Template>(name), CommonObjectMgr::PoolParent());
}

/// Lets the window camera show the popup.
void ShowByWindowCamera(const Component& popup) {
    // Without a window camera the canvas keeps the camera it has.
    if (Camera* camera = UIMgr::WindowCamera()) popup.Object().Get<Canvas>()->SetCamera(camera);
}
}  // namespace

SecondlevelTipUI* CommonObjectMgr::SecondLevelTip() {
    return shared.secondLevelTip.Get();
}
ThirdLevelTipUI* CommonObjectMgr::ThirdLevelTip() {
    return shared.thirdLevelTip.Get();
}
GetObjectUICtrl* CommonObjectMgr::GetObjectCtrl() {
    return shared.getObjectUI.Get();
}
HideRewardUICtrl* CommonObjectMgr::HideRewardUI() {
    return shared.hideRewardUI.Get();
}
ComponentPool<FirstLevelTip>* CommonObjectMgr::FirstLevelTipPool() {
    return shared.firstLevelTipPool.get();
}
ComponentPool<FightingTip>* CommonObjectMgr::FightingTipPool() {
    return shared.fightingTipPool.get();
}
ComponentPool<MergeTip>* CommonObjectMgr::MergeTipPool() {
    return shared.mergeTipPool.get();
}

SceneObject* CommonObjectMgr::Parent(Ref<SceneObject> CommonObjectMgr::* parent) {
    // The unary * binds more tightly than .*, so this reads the given member of the instance.
    // PoolParent, for example, passes &CommonObjectMgr::poolParent and gets the object held there.
    return instance ? (*instance.*parent).Get() : nullptr;
}

void CommonObjectMgr::Created() {
    // This must be set before LoadPrefab runs, because UIRoot and PoolParent, under which the
    // popups and pools are made, are read through the instance.
    instance = this;
    ResMgr::Event_LocalResInitFinish.Add(this, &CommonObjectMgr::LoadPrefab);
    UIMgr::Event_UIHide.Add(this, &CommonObjectMgr::Response_OnUIHide);
}

void CommonObjectMgr::LoadPrefab() {
    LoadOnce(shared.secondLevelTip, "SecondLevelTipUI");
    LoadOnce(shared.thirdLevelTip, "ThirdLevelTipUI");
    // LoadOnce has its own check, but this one also covers the subscription. Without it, a second
    // run would add the handler again. The same goes for the next popup.
    if (!shared.getObjectUI) {
        LoadOnce(shared.getObjectUI, "GetObjectUI");
        ShowByWindowCamera(*shared.getObjectUI);
        shared.getObjectUI->Event_OnGetObjectUIHide.Add(this, &CommonObjectMgr::Response_OnGetObjectUIHide);
    }
    if (!shared.hideRewardUI) {
        LoadOnce(shared.hideRewardUI, "HideRewardUI");
        ShowByWindowCamera(*shared.hideRewardUI);
        shared.hideRewardUI->Event_OnGetObjectUIHide.Add(this, &CommonObjectMgr::Response_OnGetObjectUIHide);
    }
    LoadOnce(shared.firstLevelTipPool, "FirstLevelTip");
    LoadOnce(shared.fightingTipPool, "FightingTip");
    LoadOnce(shared.mergeTipPool, "MergeTip");
}

void CommonObjectMgr::AddUIToList(std::string_view uiName, std::any param) {
    const bool isListed = std::ranges::count(UIList(), uiName, &WaitingUI::name) > 0;
    // one entry is enough, because the window always shows the latest level
    if (uiName == "VIPLevelUpUI" && isListed) return;
    // Other windows may be listed several times, each entry with its own parameter. Adding a
    // window does not show it: if no reward popup or front window hides afterwards, it keeps
    // waiting.
    UIList().push_back({std::string(uiName), std::move(param)});
}

void CommonObjectMgr::RemoveUIToList(std::string_view uiName) {
    const auto found = std::ranges::find(UIList(), uiName, &WaitingUI::name);
    if (found != UIList().end()) UIList().erase(found);
}

void CommonObjectMgr::Response_OnGetObjectUIHide() {
    // With two reward popups open, closing the first changes nothing; closing the second starts
    // the queue.
    if (!RewardPopup::IsAnyShown()) ShowNextWaiting();
}

void CommonObjectMgr::Response_OnUIHide(UIBase& hidden) {
    // Only the name of the front window counts. With A and B waiting, closing C changes nothing,
    // while closing A removes its entry and shows B, even if A was opened by other code.
    if (UIList().empty() || hidden.Name() != UIList().front().name) return;
    UIList().pop_front();
    ShowNextWaiting();
}

void CommonObjectMgr::ClearTip() {
    // Each object is checked, because this may be called before LoadPrefab has made them.
    if (shared.thirdLevelTip) shared.thirdLevelTip->Clear();
    if (shared.secondLevelTip) shared.secondLevelTip->Clear();
    if (shared.getObjectUI) shared.getObjectUI->Clear();
    if (shared.hideRewardUI) shared.hideRewardUI->Clear();
    if (shared.firstLevelTipPool) {
        for (const Ref<FirstLevelTip>& tip : shared.firstLevelTipPool->GetOutPoolList()) tip->ClearAnimation();
    }
    if (shared.mergeTipPool) {
        for (const Ref<MergeTip>& tip : shared.mergeTipPool->GetOutPoolList()) {
            shared.mergeTipPool->RecycleInstance(tip);
        }
    }
    // The list is emptied last, so windows that were added during the steps above are dropped too.
    UIList().clear();
}
