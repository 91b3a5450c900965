/*
 * Turns game events into reports for several analytics services. Adjust_Type_Event_Send is the
 * common path: handlers of Event_Track get the token, while SolarEngineSDKMgr and ByteDanceMgr get
 * the readable name that NameOf finds for it. Tokens, names and the Token indices in the header
 * are parallel, so all three must keep the same order. Purchases take their own path because they
 * carry a price and a ticket, and level-ups arrive through a listener on PlayerData.
 */
#include "account/analytics/adjust_model.h"

#include <algorithm>
#include <charconv>

#include "account/analytics/solar_engine_sdk_mgr.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/byte_dance_mgr.h"
#include "account/platform/zorv_game_call_native.h"
#include "core/app/running_game.h"
#include "core/build_settings.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/base/parts.h"
#include "engine/device/preferences.h"
#include "storage/player_profile.h"

namespace {

using Names = std::array<std::string_view, AdjustModel::kEvents>;

// Fills the array in order, one word per slot, and ignores words beyond the last slot. The views
// point into the given text, which must therefore outlive them.
constexpr Names Split(std::string_view text) {
    Names words;
    for (std::string_view& word : words) word = TakePart(text, " ");
    return words;
}

constexpr Names kTokens = Split(BuildSettings::attributionTokens);
// Slots are filled from the front, so checking the last one is enough: with 53 tokens, slot 53
// stays empty and the build stops.
static_assert(!kTokens.back().empty(), "ATTRIBUTION_TOKENS needs a token for each event");

/// Returns the name of the event that has this token, or the token itself if no event has it.
std::string_view NameOf(std::string_view token) {
    static constinit bool wasUsed = false;
    if (!std::exchange(wasUsed, true)) Debug::Log("AdjustModel 开始实例化了");
    const auto found = std::ranges::find(kTokens, token);
    // The position in one array is the index in the other: the token at 20 gives
    // "Purchase_Succeed".
    return found == kTokens.end() ? token : AdjustModel::EventCNNames[found - kTokens.begin()];
}

/// Returns the token of an extra event for payments by new players, or an empty text. Only two stores use such an
/// event.
std::string_view NewUserToken() {
    constexpr int kHuawei = 29, kHonor = 49;
    const int platform = static_cast<int>(RunningGame::FinalPlatformType);
    if (platform != kHuawei && platform != kHonor) return {};
    const int end = PlayerProfile::LoadNewUserEndTime();
    // An end of -1 means no event. The end second itself still counts: with an end of 1000, the
    // token is returned at 1000 but not at 1001.
    if (end == -1 || TimerMgr::GetSeconds() > end) return {};
    return platform == kHuawei ? BuildSettings::newUserToken29 : BuildSettings::newUserToken49;
}

}  // namespace

constinit const Names AdjustModel::EventNames = kTokens;
// A name inserted in the middle shifts all later ones, so the tokens, the Token indices and
// kEvents have to change with it.
constinit const Names AdjustModel::EventCNNames = Split(
    "Chapter_1_Finish Chapter_2_Finish Chapter_3_Finish Chapter_4_Finish Chapter_5_Finish First_Tap_Daily_Chest "
    "Enter_Chapter_Second_Time Mland_2_Click Mland_2_Purchase Mland_2_Unlock Mland_3_Click Mland_3_Purchase "
    "Mland_3_Unlock Mland_4_Click Mland_4_Purchase Mland_4_Unlock First_Start_Match_Plunder First_Plunder_Win "
    "Second_Start_Match_Plunder Second_Plunder_Win Purchase_Succeed Register_Succeed Player_Level_2 Player_Level_3 "
    "Player_Level_4 Player_Level_5 Player_Level_6 Player_Level_7 Player_Level_8 Player_Level_9 Player_Level_10 "
    "Player_Level_11 Player_Level_12 Player_Level_13 Player_Level_14 Player_Level_15 Player_Level_16 "
    "Player_Level_17 Player_Level_18 Player_Level_19 Player_Level_20 Player_Level_21 Player_Level_22 "
    "Player_Level_23 Player_Level_24 Player_Level_25 Player_Level_26 Player_Level_27 Player_Level_28 "
    "Player_Level_29 Player_Level_30 Plunder_Tutorial_Complete Pay_68 Pay_648 ");
constinit Event<void(const AttributionEvent&)> AdjustModel::Event_Track;

bool AdjustModel::CheckEventRecorded(std::string_view token) {
    // The token itself is the preference key, so an event whose token changes no longer finds its
    // old mark.
    return Preferences::GetInt(token) != 0;
}

void AdjustModel::SendAdjustEventNoRepeat(std::string_view token) {
    if (CheckEventRecorded(token)) return;
    Adjust_Type_Event_Send(token);
    Preferences::SetInt(token, 1);
}

void AdjustModel::SendAdjustEventRepeat(std::string_view token) {
    Adjust_Type_Event_Send(token);
}

void AdjustModel::Adjust_Type_Event_Send(std::string_view token) {
    Event_Track(AttributionEvent{.token = std::string(token)});
    const std::string_view name = NameOf(token);
    SolarEngineSDKMgr::ReportEvent(name);
    ByteDanceMgr::RegisterWithOptionalDataEvent(name, "");
}

void AdjustModel::Adjust_PlayerLevel_Up_Event_Send(int level) {
    if (level == 3) TDGAModel::UserDefineEvent(SelfEvent::Player_Level_Up_3, "");
    if (level == 6) TDGAModel::UserDefineEvent(SelfEvent::Player_Level_Up_6, "");
    if (level >= 2 && level <= 30) {
        // Level 2 gives index 22 and level 30 gives 22 + 30 - 2 = 50. Level 31 would reach the
        // token of the plunder tutorial, hence the range check.
        Adjust_Type_Event_Send(EventNames[Adjust_Event_Player_Level_2.index + level - 2]);
        ZorvGameCallNative::EventTouTiaoCustomizeEvent("level_" + std::to_string(level), "diamond",
                                                       std::to_string(PlayerModel::Data().CurrentGem()));
    }
    ZorvGameCallNative::EventUserLevelUpgrade(level);
}
static const Listener levels{PlayerData::Event_LevelRecorded, &AdjustModel::Adjust_PlayerLevel_Up_Event_Send};

void AdjustModel::SendPurchaseEvent(float price, std::string_view ticketId, std::string_view uid,
                                    std::string_view productId) {
    // Large enough for every finite float in fixed notation. The shortest exact form is written,
    // so 68.5 becomes "68.5" here and "68_5" in priceText.
    char digits[64];
    const std::string number(digits, std::to_chars(digits, std::end(digits), price, std::chars_format::fixed).ptr);
    std::string priceText = number;
    std::ranges::replace(priceText, '.', '_');

    const std::string ticket(ticketId);
    AttributionEvent revenue{
        std::string(Adjust_Event_Purchase_Succeed),
        price,
        "CNY",
        ticket,
        {{"ticketId", ticket}, {"uid", std::string(uid)}, {"price", priceText}, {"productId", std::string(productId)}}};
    // Raised directly, since Adjust_Type_Event_Send would pass on the token without revenue and
    // parameters.
    Event_Track(revenue);
    const std::string_view name = NameOf(Adjust_Event_Purchase_Succeed);
    SolarEngineSDKMgr::ReportPurchaseEvent(name, ticketId, price, uid, productId);
    ByteDanceMgr::RegisterWithOptionalDataEvent(name, ticket + "_" + number);

    // The same purchase goes out again under the second token, but only to the handlers of
    // Event_Track; the other two services hear of it once.
    revenue.token = NewUserToken();
    if (!revenue.token.empty()) Event_Track(revenue);
}

constinit Event<void(bool)> AdjustModel::Event_Start;

void AdjustModel::InitSdk() {
    static constinit bool isStarted = false;
    // The flag is set before the event is raised, so a handler that calls InitSdk again does not
    // start a second round. Only the value 1 turns debug mode on.
    if (!std::exchange(isStarted, true)) Event_Start(Preferences::GetInt(kDebugPreference) == 1);
}
