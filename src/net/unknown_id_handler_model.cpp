/*
 * Tests the ids in server messages against what this client knows. `CheckIDExit` is the one test
 * behind all the others, which apply it to the goods, rewards, creatures and cells inside a
 * message. Rewards and armies are only judged, while map cells and the list of activities are
 * changed in place.
 */
#include "net/unknown_id_handler_model.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/reward_grant.h"
#include "engine/base/debug.h"
#include "protocol/messages.h"
#include "protocol/parse.h"
#include "protocol/print.h"

using namespace GameProto;

namespace {

constexpr unsigned kStandInObject = 10210;

bool IsKnown(unsigned id) {
    return UnknownIDHandlerModel::CheckIDExit(static_cast<int>(id));
}

// A creature id of 0 does not count as unknown, so such an entry does not make an army unknown.
bool IsUnknownCreature(const Monster_data& monster) {
    return monster.identity().monster_id() != 0 && !IsKnown(monster.identity().monster_id());
}

// Changes only the id of the entity; its other fields stay as the server sent them. Cells without
// an entity are left alone.
void ReplaceUnknown(Grid_data& cell) {
    if (cell.has_entity() && !IsKnown(cell.entity().id())) cell.mutable_entity()->set_id(kStandInObject);
}

// A template because the market and the roulette have different message types with the same list
// of goods. An empty list counts as known.
bool AreGoodsKnown(const auto& offer) {
    return std::ranges::all_of(offer.item_data_list(), [](const auto& good) { return IsKnown(good.item().id()); });
}

bool IsBundleKnown(const Activity_basic_exchange_data& bundle) {
    return UnknownIDHandlerModel::CheckReward(bundle.reward_list());
}

// Both sides must be known: the creature that results and those that are given up for it.
bool IsEvolutionKnown(const Activity_Evolve_Monster& evolution) {
    return IsKnown(evolution.data().target()) && UnknownIDHandlerModel::CheckReward(evolution.data().remove_monster());
}

// The type decides which message the payload is read as. One unknown entry in a list is enough to
// reject the whole activity. Types without a case of their own are judged by the common reward
// list alone.
bool IsActivityKnown(const Activity_base_data& activity) {
    switch (activity.activity_type()) {
        case ACTIVITY_MARKET:
            return AreGoodsKnown(PayloadOf<Activity_market_data>(activity));
        case ACTIVITY_ROULETTE:
            return AreGoodsKnown(PayloadOf<Activity_roulette_data>(activity));
        case ACTIVITY_DIAMOND_EXCHANGE:
            return IsBundleKnown(PayloadOf<Activity_basic_exchange_data>(activity));
        case ACTIVITY_BASIC_DATA_EXCHANGE:
            return std::ranges::all_of(PayloadOf<Activity_basic_exchange_list_data>(activity).list_data(),
                                       IsBundleKnown);
        case ACTIVITY_EVOLVE_MONSTER:
            return std::ranges::all_of(PayloadOf<Activity_Evolve_Monster_list_data>(activity).list(), IsEvolutionKnown);
        default:
            return UnknownIDHandlerModel::CheckReward(activity.reward_data_list());
    }
}

}  // namespace

bool UnknownIDHandlerModel::CheckIDExit(int id) {
    // The table is searched only if the id is not already accepted as an amount.
    return RewardGrant::IsAmount(id) || TableDataMgr::GetSingleMapObjectData(id);
}

bool UnknownIDHandlerModel::CheckReward(const List<Common_item>& rewards) {
    // True for an empty list, so an activity without rewards passes the default case above.
    return std::ranges::all_of(rewards, IsKnown, &Common_item::id);
}

bool UnknownIDHandlerModel::CheckDefenseHasUnknownID(const List<Monster_data>& army) {
    return std::ranges::any_of(army, IsUnknownCreature);
}

void UnknownIDHandlerModel::CheckMapDataChangeUnknownID(List<Grid_data>& cells) {
    std::ranges::for_each(cells, ReplaceUnknown);
}

void UnknownIDHandlerModel::CheckActivityGitData(Get_all_activity_data_response& response) {
    auto& activities = *response.mutable_data();
    for (auto activity = activities.begin(); activity != activities.end();) {
        if (IsActivityKnown(*activity)) {
            ++activity;
            continue;
        }
        // Must come before `erase`, after which this activity can no longer be read.
        Debug::LogErrorFormat("{0} 活动存在未知ID被移除了", DisplayName(activity->activity_type()));
        // `erase` returns the element after the removed one, so the loop must not advance here, or
        // it would skip that element unchecked.
        activity = activities.erase(activity);
    }
}

std::shared_ptr<Picture> UnknownIDHandlerModel::GetUnknownIDSprite() {
    Debug::Log(UnknownIDSpriteName);
    return UISpriteAtlasMgr::LoadSprite(UnknownIDSpriteName, "BaseCamp");
}
