#pragma once

#include <map>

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

struct SettingLeftItemData {
    int titleContext = 0, onNameContex = 0, offNameContex = 0, helpContext = 0;  ///< text ids
    bool isOn = true;
    bool isHelp = true;  ///< has a help button
};

/// What the player has switched on and off.
class SettingModel {
public:
    static void LoadGameDataFromLocaCache();

    static std::map<SettingLeftItemType, SettingLeftItemData>& settingItemDict();
};
