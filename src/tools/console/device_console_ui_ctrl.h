#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "tools/console/log_list.h"

class DropDown;
class TextInput;

/// Shows the log and runs a few commands on the device, in debug builds. Opens by its button in `DebugUI`, by a swipe
/// down with two fingers, or by two long presses.
class DeviceConsoleUICtrl : public Component {
public:
    using LogItem = Universal::QelDevceConsole::DeviceConsoleLogItem;

    void Open();
    void RefreshParamInputStatus(const std::string& cmdName);
    void OnRunCommandButtonClick();
    void OnClearButtonClick();
    void OnSaveButtonClick();
    void OnLogAndStackButtonClick() { longPressCount = 0; }
    void OnCloseButtonClick();
    void SelectLogItemInfo(LogItem& item);
    /// Finds the first source file in a stack trace and stores it in `stackPath`.
    void GetLinkInfo(std::string_view info);
    /// Returns the local time as hours, minutes and seconds, such as "9_5_7".
    static std::string GetTimeString();

    void FirstStep() override;
    void Step(float seconds) override;

    Vec3 ConsoleMask_HidePos{0, 800, 0}, ConsoleMask_ShowPos;
    Ref<Rectangle> consoleMask;
    Ref<DropDown> commandSelectDropDown;
    Ref<Button> runCommandButton, clearLogButton, saveButton, closeButton, logAndStackButton;
    std::vector<Ref<TextInput>> paramInputArray;
    Ref<Label> logAndStackInfo;
    Ref<DeviceConsoleDynamicScrollList> dynamicRenderer;
    std::string stackPath;

private:
    void EventLogCacheChange(const LogItem::Entry& entry);
    void LongPress();
    void Slide(Vec3 from, Vec3 to);
    const std::string& ChosenCommand() const;

    std::vector<std::string> paramList;
    Ref<LogItem> currentSelectItem;
    LogItem::Entry currentLogCacheData;
    bool isClose = true;
    int longPressCount = 0;
    Vec2 touch1startPos, touch2startPos;
    bool touch1IsDown = false, touch2IsDown = false;

    BOOST_DESCRIBE_CLASS(DeviceConsoleUICtrl, (Component),
                         (ConsoleMask_HidePos, ConsoleMask_ShowPos, consoleMask, commandSelectDropDown,
                          runCommandButton, clearLogButton, saveButton, closeButton, logAndStackButton, paramInputArray,
                          logAndStackInfo, dynamicRenderer),
                         (), ())
};
