#pragma once

#include <map>
#include <string_view>

#include "engine/base/describe.h"

/// The switches of the settings window; their numbers are stored.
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
    bool isHelp = true;  ///< has a help button
};

/// What the player has switched on and off. Each player of a device has his own.
class SettingModel {
public:
    static constexpr std::string_view Setting_Table_Name = "notification_setting";

    static void LoadGameDataFromLocaCache();
    /// Back to what a new player finds, but for the music, which the login screen plays as the device was left.
    static void Clear();

    static std::map<SettingLeftItemType, SettingLeftItemData>& settingItemDict();
    /// A setting that is missing is made as for a new player.
    static SettingLeftItemData& Item(SettingLeftItemType type);
    /// Sets the switch and what it governs; the caller saves.
    static void Switch(SettingLeftItemType type, bool isOn);
};
