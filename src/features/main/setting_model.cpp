#include "features/main/setting_model.h"

#include "assets/sound/sound_mgr.h"
#include "storage/player_profile.h"

void SettingModel::LoadGameDataFromLocaCache() {
    SoundMgr::SetMusicMute(PlayerProfile::LoadMusicMuteBoolValue());
    SoundMgr::SetSoundMute(false);
}

std::map<SettingLeftItemType, SettingLeftItemData>& SettingModel::settingItemDict() {
    static std::map<SettingLeftItemType, SettingLeftItemData> items;
    return items;
}
