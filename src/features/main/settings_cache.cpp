// The part of `CacheWriters` that saves the settings.

#include "features/main/setting_model.h"
#include "storage/local_cache.h"

// Passes one row per setting to the command, with the dictionary key first. The order of the
// arguments has to match the table's columns.
void CacheWriters::SaveSettingData() {
    LocalCache::UpdateTable(SettingModel::Setting_Table_Name, [](Command& write) {
        for (const auto& [type, setting] : SettingModel::settingItemDict()) {
            write(type, setting.titleContext, setting.onNameContex, setting.offNameContex, setting.helpContext,
                  setting.isOn, setting.isHelp);
        }
    });
}
