#include "features/main/setting_model.h"
#include "storage/local_cache.h"

void CacheWriters::SaveSettingData() {
    LocalCache::UpdateTable("notification_setting", [](Command& write) {
        for (const auto& [type, setting] : SettingModel::settingItemDict()) {
            write(type, setting.titleContext, setting.onNameContex, setting.offNameContex, setting.helpContext,
                  setting.isOn, setting.isHelp);
        }
    });
}
