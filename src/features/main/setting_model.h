#pragma once

#include <map>
#include <string_view>

#include "engine/base/describe.h"

/// The switches of the settings window. The numbers are saved, so they must not change.
enum class SettingLeftItemType : int {
    Music = 1,
    Sound = 2,
    ConfirmClick = 3,
    MultifyMerge = 4,
    ConstantlyMerge = 5,
    AutomaticalyCollection = 6,
    LevelBox = 7,
    DailyBox = 8,
    Activities = 9,
    FrameRate = 10,
};
BOOST_DESCRIBE_ENUM(SettingLeftItemType, Music, Sound, ConfirmClick, MultifyMerge, ConstantlyMerge,
                    AutomaticalyCollection, LevelBox, DailyBox, Activities, FrameRate)

struct SettingLeftItemData {
    int titleContext = 0, onNameContex = 0, offNameContex = 0, helpContext = 0;  ///< text ids
    bool isOn = true;
    /// True if the setting may have a help button. The button appears only if `helpContext` is not 0.
    bool isHelp = true;
};

/// The player's settings. Each player on a device has separate ones.
class SettingModel {
public:
    static constexpr std::string_view Setting_Table_Name = "notification_setting";

    static void LoadGameDataFromLocaCache();
    /// Call when the player signs out. Resets all settings to their defaults, but music that was turned off stays off
    /// on the login screen.
    static void Clear();

    static std::map<SettingLeftItemType, SettingLeftItemData>& settingItemDict();
    /// Returns the setting, and creates it with its default values if it is missing.
    static SettingLeftItemData& Item(SettingLeftItemType type);
    /// Changes the setting and applies it. The caller has to save it.
    static void Switch(SettingLeftItemType type, bool isOn);
};
