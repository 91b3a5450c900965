/*
 * Draws one switch of the settings window and handles its presses. The texts and handlers are set
 * up once, while the colours, the knob and the visible label are redrawn when the item is turned
 * on and after each change. A press goes through the VIP check, changes the setting in
 * `SettingModel`, reports the new state to analytics, redraws and saves. The item holds no copy of
 * the state, so the model remains the only source.
 */
#include "features/main/settings/setting_item.h"

#include <algorithm>

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/device/preferences.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "storage/local_cache.h"
#include "ui/notices/toast.h"

template class RegisterClass<SettingItem>;

constinit Event<void(SettingItem&)> SettingItem::Event_ShowSettingItemTip;

namespace {

using enum SettingLeftItemType;
using enum SelfEvent;

constexpr int kNeedsVipLevel = 27800014, kVipLevelForCollecting = 1;
// A title that needs 460 units is cut to a box of 400, and one that needs 180 gets just 180.
constexpr float kWidestTitle = 400, kTitleHeight = 51;
constexpr int kPressesForDebugMode = 10;

struct Look {
    Color background, knob;
    // The knob sits 27.5 units left of its anchor when on and as far to the right when off.
    Vec2 knobPlace;
    Color onLabel;
};
constexpr Look kOnLook{HexColor(0x3B4B22), HexColor(0x86A15C), {-27.5f, -1.7f}, HexColor(0xB3DD5A)};
constexpr Look kOffLook{HexColor(0x7D5728), HexColor(0xBCA485), {27.5f, -1.7f}, HexColor(0xDECFB8)};

// Links a setting to the events for its two states. Types without a row, such as `LevelBox`, send
// no event of this kind.
struct Counted {
    SettingLeftItemType type;
    SelfEvent whenOn, whenOff;
};
// The event names for music and sound are reversed: `SET_MUSIC_OFF` is sent when the music is turned on.
constexpr Counted kCounted[] = {{Music, SET_MUSIC_OFF, SET_MUSIC_ON},
                                {Sound, SET_SFX_OFF, SET_SFX_ON},
                                {ConfirmClick, SET_ENSURE_CLICK_ON, SET_ENSURE_CLICK_OFF},
                                {MultifyMerge, SET_OVERLAPPING_ON, SET_OVERLAPPING_OFF},
                                {ConstantlyMerge, SET_CONTINUE_MERGE_ON, SET_CONTINUE_MERGE_OFF},
                                {AutomaticalyCollection, SET_AUTO_COLLECT_ON, SET_AUTO_COLLECT_OFF}};

// Expects the state after the press. Turning the music off passes false and therefore sends
// `SET_MUSIC_ON`.
void Count(SettingLeftItemType type, bool isOnNow) {
    if (type == FrameRate) TDGAModel::UserRightEvent(Setting_Click_HighFrameRateSwitch, "开关与否", !isOnNow);
    const auto counted = std::ranges::find(kCounted, type, &Counted::type);
    if (counted != std::end(kCounted)) TDGAModel::UserDefineEvent(isOnNow ? counted->whenOn : counted->whenOff, "");
}

/// Lets testers turn on the debug mode of the attribution service, by pressing the switch for sounds ten times. The
/// mode begins at the next start of the game.
void CountSoundPress() {
    // Shared by all items and kept only while the game runs. Presses in both directions count, and
    // the tenth stores the preference and starts the count again.
    static constinit int presses = 0;
    if (++presses < kPressesForDebugMode) return;
    presses = 0;
    Preferences::SetInt(AdjustModel::kDebugPreference, 1);
}

}  // namespace

void SettingItem::Created() {
    const SettingLeftItemData& item = itemData();
    swichButton->clicked.Add(this, &SettingItem::OnSwichButtonClick);
    if (item.titleContext != 0) {
        itemTitleText->SetText(L10NMgr::GetText(item.titleContext));
        // The text has to be set first, because the preferred width depends on it.
        itemTitleText->Object().GetRectangle()->SetSize(
            {std::min(itemTitleText->PreferredWidth(), kWidestTitle), kTitleHeight});
    }
    itemONText->SetText(L10NMgr::GetText(item.onNameContex));
    itemOFFText->SetText(L10NMgr::GetText(item.offNameContex));
    itemHelpButtonText->SetText("?");
    // Both conditions are needed: `LevelBox` allows a help button but has no help text, so its
    // button stays hidden.
    helpButton->Object().SetActive(item.isHelp && item.helpContext != 0);
    helpButton->clicked.Add(this, &SettingItem::OnHelpButtonClick);
}

void SettingItem::Refresh() {
    const Look& look = itemData().isOn ? kOnLook : kOffLook;
    swichButtonBackGroundImage->SetColor(look.background);
    swichButtonValueImage->SetColor(look.knob);
    swichButtonValueImage->Object().GetRectangle()->SetAnchoredPosition(look.knobPlace);
    itemONText->SetColor(look.onLabel);
    itemONText->Object().SetActive(itemData().isOn);
    // Exactly one of the two labels is visible at a time.
    itemOFFText->Object().SetActive(!itemData().isOn);
}

void SettingItem::OnSwichButtonClick() {
    SoundMgr::PlayClickButton();
    // Returns before the switch is changed, so a refused press is neither counted nor saved.
    if (itemType == AutomaticalyCollection && PlayerModel::Data().VipLevel() < kVipLevelForCollecting) {
        Debug::Log("VIP等级不足 无法启用此功能！！！");
        ShowToast(kNeedsVipLevel, kVipLevelForCollecting);
        return;
    }
    if (itemType == Sound) CountSoundPress();
    SettingModel::Switch(itemType, !itemData().isOn);
    // Reads the setting again after `Switch`, so the new state is passed.
    Count(itemType, itemData().isOn);
    Refresh();

    Stopwatch saving;
    saving.Start();
    // `Switch` changes only the state in memory, so without this call the choice would be lost at
    // the next load. The stopwatch around it serves the log alone.
    LocalCache::SaveSettingData();
    Debug::Log("", "保存数据测试", Format("保存设置用时：{0}ms", saving.Milliseconds()));
}

void SettingItem::OnHelpButtonClick() {
    if (itemType == FrameRate) TDGAModel::UserRightEvent(Setting_Click_HighFrameRateMessage, "", "");
    Event_ShowSettingItemTip(*this);
}
