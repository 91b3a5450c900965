#include "features/activities/island_offers.h"

#include "config/dm_data_id.h"
#include "features/activities/activity_task_data.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

bool IslandOffers::CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data& offer) {
    return std::ranges::any_of(offer.reward_data_list(), [](const auto& item) {
        const auto currency = static_cast<DMDataID>(item.id());
        return currency == DMDataID::Lingshi || currency == DMDataID::MSStrenght;
    });
}

void IslandOffers::ShowMSActivityAppearUI() {
    if (!std::exchange(showActivityAppearUI, false) || allMSActivityData.empty()) return;
    const auto newest = allMSActivityData.back();
    if (!CheckIsMsStrenghtAndLingShiActivity(newest->Data())) UIMgr::ShowUI("MSActivityAppearUI", newest);
}
