#include "features/main/setting_model.h"

void SettingModel::LoadGameDataFromLocaCache() {}

std::map<SettingLeftItemType, SettingLeftItemData>& SettingModel::settingItemDict() {
    static std::map<SettingLeftItemType, SettingLeftItemData> items;
    return items;
}
