#include "features/main/setting_model.h"

std::map<SettingLeftItemType, SettingLeftItemData>& SettingModel::settingItemDict() {
    static std::map<SettingLeftItemType, SettingLeftItemData> items;
    return items;
}
