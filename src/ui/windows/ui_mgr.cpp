#include "ui/windows/ui_mgr.h"

#include <algorithm>
#include <map>
#include <vector>

#include "assets/sprites/ui_sprite_loader.h"
#include "core/app/running_game.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/input/keys.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_input.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/news.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_def.h"

template class RegisterClass<UIMgr>;

constinit Event<void(UIBase&)> UIMgr::Event_UICreated;
constinit Event<bool()> UIMgr::Event_QuitWanted;
constinit Event<void(UIBase&)> UIMgr::Event_UIShow;
constinit Event<void(UIBase&)> UIMgr::Event_UIHide;
constinit Event<void(UIBase&)> UIMgr::Event_UIBecameTopCauseByOtherUIClose;
constinit Ref<UIMgr> UIMgr::instance;

namespace {
/// Every window made so far, by name.
std::map<std::string, Ref<UIBase>, std::less<>>& UIDict() {
    static std::map<std::string, Ref<UIBase>, std::less<>> dict;
    return dict;
}

UIBase* FindMade(std::string_view name) {
    const auto found = UIDict().find(name);
    return found == UIDict().end() ? nullptr : found->second.Get();
}

/// The open windows, in the order in which they were last shown.
std::vector<Ref<UIBase>>& UILinkedList() {
    static std::vector<Ref<UIBase>> list;
    std::erase_if(list, [](const Ref<UIBase>& ui) { return !ui; });
    return list;
}

bool IsListed(UIBase& ui) {
    return std::ranges::find(UILinkedList(), Ref<UIBase>(&ui)) != UILinkedList().end();
}

void TakeFromList(UIBase& ui) {
    const Ref<UIBase> below = ui.PreviousUI(), above = ui.NextUI();
    if (UIMgr::CurrentUI() == &ui) {
        if (below) below->SetNextUI(nullptr);
        ui.SetPreviousUI(nullptr);
        ui.SetNextUI(nullptr);
    } else if (IsListed(ui)) {
        if (below) below->SetNextUI(above);
        if (above) above->SetPreviousUI(below);
    }
    std::erase(UILinkedList(), Ref<UIBase>(&ui));
}

/// True for the windows that lead the player back into the game after a lost connection. They must stay open, because
/// there is no other way back.
bool RestoresConnection(const UIBase& ui) {
    return ui.Name() == "AutoReconnectUI" || ui.Name() == "NetErrorUI" || ui.Name() == "ReConnectUI";
}

/// Returns the drawing order of a window that is about to be shown: usually its depth. Windows about a lost connection,
/// and all that open during a silent reconnect, are also drawn in front of the open windows, which cannot be used then.
int DrawingOrder(const UIBase& ui) {
    constexpr int kAboveRewardPopups = 4001;
    int order = UIDef::GetDepth(ui.Name());
    if (!RunningGame::IsAutoReconnecting && !RestoresConnection(ui)) return order;
    if (RestoresConnection(ui)) order = std::max(order, kAboveRewardPopups);
    for (const Ref<UIBase>& below : UILinkedList()) {
        if (const Canvas* other = below->Object().Get<Canvas>()) order = std::max(order, other->SortingOrder() + 1);
    }
    return order;
}

void PutOnTop(UIBase& ui) {
    Debug::Log("UIMgr ShowUI: " + ui.Name());
    TakeFromList(ui);
    UIBase* top = UIMgr::CurrentUI();
    if (top) top->SetNextUI(&ui);
    ui.SetPreviousUI(top);
    ui.SetNextUI(nullptr);
    if (Canvas* canvas = ui.Object().Get<Canvas>()) canvas->SetSortingOrder(DrawingOrder(ui));
    UILinkedList().emplace_back(&ui);
}

UIBase* NextToCloseAbove(UIBase& target) {
    if (!IsListed(target)) return nullptr;
    for (const Ref<UIBase>& ui : UILinkedList() | std::views::reverse) {
        if (ui.Get() == &target) break;
        if (!RestoresConnection(*ui)) return ui.Get();
    }
    return nullptr;
}

/// While an object of this class exists, asset packs that are opened are assigned to the window, so that `HideUI` can
/// close them.
struct PackRecord {
    explicit PackRecord(const UIBase& ui) { ResMgr::StartRecordUIAsset(ui.Name()); }
    ~PackRecord() { ResMgr::StopRecordUIAsset(); }
};

/// True while a panel of the window plays its closing animation.
bool IsLeaving(const UIBase& ui) {
    return std::ranges::any_of(ui.Object().GetAllBelow<UIAnimation>(), &UIAnimation::IsLeaving);
}

template <class... Param>
UIBase* ShowByName(std::string_view name, const Param&... param) {
    UIBase* top = UIMgr::CurrentUI();
    if (top && top->Name() == name) {
        if (!IsLeaving(*top)) return top;
        UIMgr::HideUI(*top);
    }
    UIBase* ui = FindMade(name);
    if (!ui) ui = UIMgr::CreateUI(name);
    if (!ui) return nullptr;
    try {
        UIMgr::ShowUI(*ui, param...);
    } catch (const std::bad_any_cast&) {
        // Close the window, or it would cover the game without showing anything.
        Debug::LogError("UIMgr ShowUI: a parameter of the wrong type for " + ui->Name());
        TakeFromList(*ui);
        ui->Object().SetActive(false);
        return nullptr;
    }
    return ui;
}
}  // namespace

UIBase* UIMgr::ShowUI(std::string_view name) {
    return ShowByName(name);
}

UIBase* UIMgr::ShowUI(std::string_view name, const WindowParam& param) {
    return ShowByName(name, param);
}

Camera* UIMgr::WindowCamera() {
    return instance ? instance->uiCamera.Get() : nullptr;
}

void UIMgr::ShowUI(UIBase& ui) {
    PutOnTop(ui);
    {
        const PackRecord record(ui);
        ui.Object().SetActive(true);
        ui.OnShow();
    }
    Event_UIShow(ui);
}

void UIMgr::ShowUI(UIBase& ui, const WindowParam& param) {
    PutOnTop(ui);
    {
        const PackRecord record(ui);
        ui.Object().SetActive(true);
    }
    ui.OnShow(param.value);
    Event_UIShow(ui);
}

UIBase* UIMgr::CreateUI(std::string_view name) {
    const auto layout = ResMgr::Load<Template>(name);
    if (!layout || !layout->Get<UIBase>()) {
        Debug::LogError("要创建的UI不存在: " + std::string(name));
        return nullptr;
    }
    SceneObject& object = layout->Create(instance->UIRoot.Get());
    object.SetName(name);
    object.GetOrAdd<UISpriteLoader>();
    object.SetActive(false);
    UIBase& ui = *object.Get<UIBase>();
    ui.SetName(name);
    ui.SetObjectName(object.Name());
    UIDict().insert_or_assign(std::string(name), Ref<UIBase>(&ui));
    ui.OnCreate();
    UIDef::SetOrderLayer(ui, name);
    Event_UICreated(ui);
    return &ui;
}

void UIMgr::HideUI(std::string_view name) {
    UIBase* top = CurrentUI();
    if (!top) return;
    if (top->Name() == name) return HideUI(*top);
    if (UIBase* ui = FindMade(name)) return HideUI(*ui);
    Debug::LogWarning("试图Hide不在实例字典中的UI: " + std::string(name) + "最上层的UI: " + top->Name());
}

void UIMgr::HideUI(UIBase& ui) {
    Debug::Log("UIMgr HideUI: " + ui.Name());
    TakeFromList(ui);
    ui.Object().SetActive(false);
    if (RunningGame::UnloadAssetWhenUIClose) ResMgr::UnloadUIAsset(ui.Name());
    ui.OnHide();
    Event_UIHide(ui);
    if (UIBase* top = CurrentUI()) top->OnBecameTopCauseByOtherUIClose();
    Event_UIBecameTopCauseByOtherUIClose(ui);
}

void UIMgr::HideAllUI() {
    CommonObjectMgr::ClearTip();  // first, because popups open the next waiting window when one closes
    while (UIBase* top = CurrentUI()) top->Hide();
    CommonObjectMgr::ClearTip();  // again, because a window that closes during a draw shows the prize
}

void UIMgr::BackwardToUI(UIBase& ui) {
    if (!IsListed(ui)) return Debug::LogError("回退目标不存在: " + ui.Name());
    while (UIBase* next = NextToCloseAbove(ui)) HideUI(*next);
}

void UIMgr::BackwardToUI(std::string_view name) {
    if (UIBase* ui = FindMade(name)) return BackwardToUI(*ui);
    Debug::LogError("回退目标不存在: " + std::string(name));
}

UIBase* UIMgr::GetUI(std::string_view uiName) {
    const auto found =
        std::ranges::find_if(UILinkedList(), [&](const Ref<UIBase>& ui) { return ui->Name() == uiName; });
    return found == UILinkedList().end() ? nullptr : found->Get();
}

bool UIMgr::IsOpen(std::string_view uiName) {
    return GetUI(uiName) != nullptr;
}

UIBase* UIMgr::CurrentUI() {
    return UILinkedList().empty() ? nullptr : UILinkedList().back().Get();
}

void UIMgr::SetActive(std::string_view uiName, bool isActive, bool isSpecial) {
    UIBase* ui = FindMade(uiName);
    if (!ui) return;
    ui->Object().SetActive(isActive);
    if (!isActive) return;
    if (isSpecial) return ui->OnSetActiveTrue();
    ui->OnShow();
}

void UIMgr::DestoryUI(std::string_view uiName) {
    const auto found = UIDict().find(uiName);
    if (found == UIDict().end()) return;
    if (UIBase* ui = found->second.Get()) ui->Object().Destroy();
    UIDict().erase(found);
}

/// Shows waiting news when the player is free. Also handles the back key, which ends the editing of a text, or opens or
/// closes the question whether to quit the game.
void UIMgr::Step(float) {
    TellNews();
    if (!Keys::WasReleased(Key::Back)) return;
    if (TextInput* input = TextInput::Focused()) return input->EndEdit();
    if (Event_QuitWanted().value_or(false)) return;
    if (IsOpen("QuitGameUI")) {
        HideUI("QuitGameUI");
    } else {
        ShowUI("QuitGameUI");
    }
}
