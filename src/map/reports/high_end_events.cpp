/*
 * Passes taps, started purchases and unlocks of the high-end areas to the analytics services. Each
 * function looks up its area in `kSoldAreas`, which links the map's area id to the number in the
 * event names and to the Adjust tokens. An area outside the table sends nothing, except for the
 * general events of a tap.
 */
#include "map/reports/high_end_events.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "storage/player_profile.h"

namespace {

struct SoldArea {
    int id, number;
    AdjustModel::Token tap, purchase, unlock;
};
using A = AdjustModel;
constexpr SoldArea kSoldAreas[] = {
    {502, 2, A::Adjust_Event_Mland_2_Click, A::Adjust_Event_Mland_2_Purchase, A::Adjust_Event_Mland_2_Unlock},
    {503, 3, A::Adjust_Event_Mland_3_Click, A::Adjust_Event_Mland_3_Purchase, A::Adjust_Event_Mland_3_Unlock},
    {504, 4, A::Adjust_Event_Mland_4_Click, A::Adjust_Event_Mland_4_Purchase, A::Adjust_Event_Mland_4_Unlock},
};

const SoldArea* FindSold(int areaId) {
    const auto* found = std::ranges::find(kSoldAreas, areaId, &SoldArea::id);
    return found != std::end(kSoldAreas) ? found : nullptr;
}

std::string Level() {
    return TextOf(PlayerModel::Data().Level());
}

// For area 503 and "tap" the event is named "mland_3_tap".
void SendCustom(const SoldArea& area, std::string_view what) {
    ZorvGameCallNative::EventTouTiaoCustomizeEvent(Format("mland_{0}_{1}", area.number, what), "player_level", Level());
}

}  // namespace

void HighEndEvents::Tapped(int areaId) {
    // Comes before the lookup, so the first tap on any area counts. The saved 1 prevents a second
    // report.
    if (PlayerProfile::LoadFristClickHighArea() == 0) {
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_CLICK_HIGH_AREA_LEVEL, Level());
        PlayerProfile::SaveFristClickHighArea(1);
    }
    // The first area has no row in `kSoldAreas`, so its number is sent here and `FindSold` then
    // returns null.
    if (areaId == kFirstArea) TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_CHECK_HIGH_AREA, "1");
    const SoldArea* area = FindSold(areaId);
    if (!area) return;
    TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_CHECK_HIGH_AREA, TextOf(area->number));
    AdjustModel::SendAdjustEventRepeat(area->tap);
    SendCustom(*area, "tap");
}

void HighEndEvents::PurchaseStarted(int areaId) {
    const SoldArea* area = FindSold(areaId);
    if (!area) return;
    AdjustModel::SendAdjustEventRepeat(area->purchase);
    SendCustom(*area, "startPurchase");
}

void HighEndEvents::Unlocked(int areaId) {
    const SoldArea* area = FindSold(areaId);
    if (!area) return;
    // Uses the call without repetition, unlike taps and purchase starts, which can happen many
    // times.
    AdjustModel::SendAdjustEventNoRepeat(area->unlock);
    SendCustom(*area, "unlock");
}
