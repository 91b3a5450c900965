/*
 * Keeps the player's switches in one map and passes their values on to the systems that they
 * control. A constant table supplies each setting's texts, default and apply function. Loading
 * fills the map from the saved table and then applies the listed settings, while signing out
 * applies the defaults and empties the map. Later changes go through `Switch`, which updates the
 * map before it calls the apply function.
 */
#include "features/main/setting_model.h"

#include <algorithm>

#include "assets/sound/sound_mgr.h"
#include "core/app/global_variable.h"
#include "engine/scene/frame.h"
#include "map/merge/merge_mgr.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/result_table.h"

namespace {

using enum SettingLeftItemType;

constexpr int kOn = 27800004, kOff = 27800005;

// Sound systems store a mute flag, hence the negation. The value also goes to the player profile,
// apart from the table of settings.
void PlayMusic(bool isOn) {
    SoundMgr::SetMusicMute(!isOn);
    PlayerProfile::SaveMusicMuteBoolValue(!isOn);
}

struct Setting {
    SettingLeftItemType type;
    int title, help;  ///< text ids
    bool startsOn, hasHelpButton;
    void (*apply)(bool isOn);  ///< null if the game reads the setting when needed
};
// The columns follow the fields of `Setting`. A title or help id of 0 means that there is no text.
constexpr Setting kSettings[] = {
    {Music, 27800002, 0, true, false, PlayMusic},
    {Sound, 27800003, 0, true, false, [](bool isOn) { SoundMgr::SetSoundMute(!isOn); }},
    {ConfirmClick, 27800007, 0, false, false, [](bool isOn) { GlobalVariable::isConfirmClick = isOn; }},
    {MultifyMerge, 27800008, 27800009, false, true, MergeMgr::SetIsOverlappingMerge},
    {ConstantlyMerge, 27800010, 27800011, true, true, MergeMgr::SetIsContinuousMerge},
    {AutomaticalyCollection, 27800012, 27800013, true, true, [](bool isOn) { GlobalVariable::AutoCollect = isOn; }},
    {LevelBox, 0, 0, true, true, nullptr},
    {DailyBox, 0, 0, true, true, nullptr},
    {Activities, 0, 0, true, true, nullptr},
    {FrameRate, 27800103, 27800104, true, true, [](bool isOn) { FrameClock::SetTargetFrameRate(isOn ? 60 : 30); }},
};

// Returns null for a type without a row, for instance a saved number that this table does not
// list.
const Setting* Find(SettingLeftItemType type) {
    const auto found = std::ranges::find(kSettings, type, &Setting::type);
    return found == std::end(kSettings) ? nullptr : found;
}

SettingLeftItemData FirstValues(SettingLeftItemType type) {
    const Setting* setting = Find(type);
    // An unlisted type gets the defaults of the struct: on, with all text ids 0.
    if (!setting) return {};
    return {setting->title, kOn, kOff, setting->help, setting->startsOn, setting->hasHelpButton};
}

}  // namespace

void SettingModel::LoadGameDataFromLocaCache() {
    // Without this, a setting that has no saved row would keep the previous player's value instead
    // of its default.
    settingItemDict().clear();
    const ResultTable saved = LocalCache::LoadTable(Setting_Table_Name);
    for (std::size_t row = 0; row < saved.RowCount(); ++row) {
        SettingLeftItemData& item = Item(static_cast<SettingLeftItemType>(saved.Integer(row, "index")));
        // The column `isNo` holds the on state: any value but 0 means on.
        item.isOn = saved.Integer(row, "isNo") != 0;
        item.isHelp = saved.Integer(row, "isHelp") != 0;
    }
    // Covers settings without a saved row too, so that their defaults also reach the game.
    for (const Setting& setting : kSettings) Switch(setting.type, Item(setting.type).isOn);
}

void SettingModel::Clear() {
    for (const Setting& setting : kSettings) {
        // Switching the music would unmute it and overwrite the saved mute value through
        // `PlayMusic`.
        if (setting.type != Music) Switch(setting.type, setting.startsOn);
    }
    // Has to follow the loop, because `Switch` creates an entry for each setting that it touches.
    settingItemDict().clear();
}

std::map<SettingLeftItemType, SettingLeftItemData>& SettingModel::settingItemDict() {
    static std::map<SettingLeftItemType, SettingLeftItemData> items;
    return items;
}

SettingLeftItemData& SettingModel::Item(SettingLeftItemType type) {
    // An existing entry is left as it is. References to it stay valid while other entries are
    // added, but not after the map is cleared.
    return settingItemDict().try_emplace(type, FirstValues(type)).first->second;
}

void SettingModel::Switch(SettingLeftItemType type, bool isOn) {
    Item(type).isOn = isOn;
    if (const Setting* setting = Find(type); setting && setting->apply) setting->apply(isOn);
}
