/*
 * Connects the console's window to the log and the command table. At the start it begins
 * capturing, gives the scroll list the model's own vector of lines and hides the window above its
 * place. While closed, it watches touches and long presses for the gestures that open it. While
 * open, its buttons run the chosen command, clear the visible lines or save all lines, and tapping
 * a row shows that line with its call stack.
 */
#include "tools/console/device_console_ui_ctrl.h"

#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/parts.h"
#include "engine/input/pointer.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "map/touch/finger_mgr.h"

using namespace Universal::QelDevceConsole;

template class RegisterClass<DeviceConsoleUICtrl>;

namespace {
// A swipe counts by its two ends alone: y grows upwards, so a finger that began at 500 and lifted
// at 499 went down. `wentDown` is never reset here, because the two fingers may lift in different
// frames.
void WatchSwipe(const Touch& touch, Vec2& start, bool& wentDown) {
    if (touch.phase == TouchPhase::Began) start = touch.position;
    if (touch.phase == TouchPhase::Ended && touch.position.y < start.y) wentDown = true;
}
}  // namespace

void DeviceConsoleUICtrl::FirstStep() {
    DeviceConsoleModel::InitData();
    // The rows must exist before the data is set, since setting it resizes the list and uses the
    // parts found here. The cast requires the row template to hold a `LogItem`.
    dynamicRenderer->InitRendererList([this](auto& row) { SelectLogItemInfo(static_cast<LogItem&>(row)); }, nullptr);
    dynamicRenderer->SetDataProvider(DeviceConsoleModel::logCacheList);
    DeviceConsoleModel::Event_LogCacheChange.Add(this, &DeviceConsoleUICtrl::EventLogCacheChange);
    commandSelectDropDown->SetOptions(DeviceConsoleUitl::GetCommandDropDownList());
    commandSelectDropDown->changed.Add({this, [this](int) { RefreshParamInputStatus(ChosenCommand()); }});
    runCommandButton->clicked.Add(this, &DeviceConsoleUICtrl::OnRunCommandButtonClick);
    clearLogButton->clicked.Add(this, &DeviceConsoleUICtrl::OnClearButtonClick);
    logAndStackButton->clicked.Add(this, &DeviceConsoleUICtrl::OnLogAndStackButtonClick);
    saveButton->clicked.Add(this, &DeviceConsoleUICtrl::OnSaveButtonClick);
    closeButton->clicked.Add(this, &DeviceConsoleUICtrl::OnCloseButtonClick);
    FingerMgr::Event_LongPress.Add({this, [this](FingerMgrOperation, const Gesture&) { LongPress(); }});
    // Needs the options set above, because `ChosenCommand` throws if the chosen position is not in
    // the list.
    RefreshParamInputStatus(ChosenCommand());
    consoleMask->SetAnchoredPosition(ConsoleMask_HidePos.XY());
}

void DeviceConsoleUICtrl::Step(float) {
    if (!isClose) return;
    for (const Touch& touch : Touches()) {
        if (touch.finger == 0) WatchSwipe(touch, touch1startPos, touch1IsDown);
        if (touch.finger == 1) WatchSwipe(touch, touch2startPos, touch2IsDown);
    }
    if (touch1IsDown && touch2IsDown) Open();
}

// Presses count only while the console is closed. The first raises the count to 1, and the second
// opens the window, which sets it back to 0.
void DeviceConsoleUICtrl::LongPress() {
    if (!isClose) return;
    Debug::Log("是一个长按");
    if (++longPressCount == 2) Open();
}

void DeviceConsoleUICtrl::Open() {
    touch1IsDown = touch2IsDown = false;
    longPressCount = 0;
    isClose = false;
    Slide(ConsoleMask_HidePos, ConsoleMask_ShowPos);
}

void DeviceConsoleUICtrl::OnCloseButtonClick() {
    longPressCount = 0;
    isClose = true;
    Slide(ConsoleMask_ShowPos, ConsoleMask_HidePos);
}

void DeviceConsoleUICtrl::Slide(Vec3 from, Vec3 to) {
    // An earlier slide may still be running. It is stopped first, or both would move the window at
    // once.
    KillTweens(*consoleMask);
    consoleMask->SetAnchoredPosition(from.XY());
    TweenAnchored(*consoleMask, to.XY(), 0.3f).SetEase(Ease::Linear).SetUnscaled();
}

const std::string& DeviceConsoleUICtrl::ChosenCommand() const {
    return commandSelectDropDown->Options().at(static_cast<std::size_t>(commandSelectDropDown->Value()));
}

// Shows one input for each parameter and hides the rest. For "AddItem+1" the first input stays
// with the hint "int"; for an unknown command the type list is empty and all inputs are hidden.
void DeviceConsoleUICtrl::RefreshParamInputStatus(const std::string& cmdName) {
    const std::vector<std::string> types = DeviceConsoleUitl::GetParamTypeDescriptionList(cmdName);
    for (std::size_t i = 0; i < paramInputArray.size(); ++i) {
        paramInputArray[i]->Object().SetActive(i < types.size());
        if (i < types.size()) paramInputArray[i]->placeholder->SetText(types[i]);
    }
}

void DeviceConsoleUICtrl::OnRunCommandButtonClick() {
    longPressCount = 0;
    paramList.clear();
    for (const Ref<TextInput>& input : paramInputArray) {
        // The active inputs are those of the chosen command, so their order matches its parameter
        // types.
        if (input->Object().IsActive()) paramList.push_back(input->Text());
    }
    DeviceConsoleUitl::RunAndCheckCommand(ChosenCommand(), paramList);
}

void DeviceConsoleUICtrl::OnClearButtonClick() {
    longPressCount = 0;
    if (auto* lines = dynamicRenderer->GetDataProvider()) {
        // This is the model's own vector, not a copy. The index of all lines is untouched, so
        // cleared lines are still saved to the file.
        lines->clear();
        dynamicRenderer->RefreshDataProvider();
    }
    Debug::Log("清楚所有LOG信息");
}

void DeviceConsoleUICtrl::OnSaveButtonClick() {
    longPressCount = 0;
    std::string text = "\xEF\xBB\xBF";  // byte order mark, by which editors recognise UTF-8
    for (const auto& [index, entry] : DeviceConsoleModel::indexLogCacheDict()) {
        // The call stacks become text only here, so saving a long log takes a while.
        text += Format("Log编号{0}\n{1}\n{2}\n\n", index, entry->condition, entry->stackTrace());
    }
    const std::string path = Folders::persistent + "/Debug_" + GetTimeString() + ".txt";
    WriteFile(path, text);
    Debug::Log("日志信息保存成功，保存路徑為：" + path);
}

void DeviceConsoleUICtrl::EventLogCacheChange(const LogItem::Entry&) {
    if (!dynamicRenderer->GetDataProvider()) return Debug::Log("先设置数据吧");
    dynamicRenderer->RefreshDataProvider();
}

void DeviceConsoleUICtrl::SelectLogItemInfo(LogItem& item) {
    // The previous row also forgets its index. Otherwise it would turn blue again when it is
    // reused for the entry that was tapped on it.
    if (currentSelectItem && currentSelectItem.Get() != &item) {
        currentSelectItem->IsSelect(false);
        currentSelectItem->selectIndex = -1;
    }
    currentSelectItem = &item;
    currentLogCacheData = item.GetData();
    item.IsSelect(true);
    logAndStackInfo->SetText(currentLogCacheData->condition + "\n" + currentLogCacheData->stackTrace());
}

void DeviceConsoleUICtrl::GetLinkInfo(std::string_view info) {
    constexpr std::string_view kMark = " (/";
    const std::size_t mark = info.find(kMark);
    if (mark == std::string_view::npos) return;
    // Removes everything before the slash but keeps the slash: in "Run (/src/a.cpp:12)" the mark
    // is at 3, so 3 + 3 - 1 = 5 characters go.
    info.remove_prefix(mark + kMark.size() - 1);
    stackPath = TakePart(info, ":)\n");
}

// The clock gives milliseconds. 32,707,000 becomes 32,707 seconds, hence "9_5_7"; whole days are
// dropped by the remainder of 24.
std::string DeviceConsoleUICtrl::GetTimeString() {
    const std::int64_t seconds = WallClock::Local() / 1000;
    return Format("{0}_{1}_{2}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}
