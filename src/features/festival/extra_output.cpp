/*
 * Rolls for bonus drops when the player acts on a map object. A static listener receives the
 * action, checks the player's level and the current map, and walks the drop table for rows that
 * apply there. One overload of `ExtraChanceOutputLogic` then filters by action, and the other
 * rolls the chance and hands out the item.
 */
#include "core/player/extra_output.h"

#include <algorithm>
#include <bit>

#include "config/dm_data_id.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/base/random.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/player/backpack_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

namespace {
struct Place {
    GameState state;
    NonObjectType bit;
    const char* name;
};
constexpr Place kPlaces[] = {{GameState::MainSceneMode, NonObjectType::BaseCamp, "大本营"},
                             {GameState::LevelModel, NonObjectType::Chapter, "普通关卡"},
                             {GameState::EventTemplate, NonObjectType::EventTemplact, "重大节日活动"}};
constexpr int kFirstLevel = 7;  // the lowest player level with extra drops

void GiveTickets(MapObject& object, int count) {
    // `Keep` is asked first, and the major festival only gets the tickets that it declines. The
    // request is capped by what remains: a find of 5 with 3 left asks for 3.
    if (MonthlyActivityModel::Keep(FestivalDeed::FoundTickets, 0, count)) return;
    const int left = MajorFestivalsLotteryModel::RemainMount();
    if (MajorFestivalsModel::IsActivityOpen() && left >= 1) {
        MajorFestivalsLotteryModel::RequestGetTicket(object, std::min(count, left));
    }
}
}  // namespace

static void DropForAction(MapObject& object, NonObjectType actionType) {
    if (PlayerModel::Data().Level() < kFirstLevel) return;
    const auto* place = std::ranges::find(kPlaces, GlobalVariable::GetGameState(), &Place::state);
    if (place == std::end(kPlaces)) return;
    for (const auto row : TableDataMgr::GetAllNonObjectDatas()) {
        // `way` is a bit mask that mixes places and actions. The place is tested here, the action
        // in `ExtraChanceOutputLogic`.
        if (!(row->way & static_cast<int>(place->bit))) continue;
        Debug::Log(place->name);
        ExtraOutput::ExtraChanceOutputLogic(object, *row, actionType);
    }
}
static const Listener drops{ExtraOutput::Event_Action, &DropForAction};

void ExtraOutput::ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row, NonObjectType actionType) {
    // Exactly one bit may remain, and it must lie between `Click` and `Merge`. If the row does not
    // list the action, the result is 0, which `has_single_bit` rejects.
    const auto shared = static_cast<unsigned>(static_cast<int>(actionType) & row.way);
    const bool isOneAction = std::has_single_bit(shared) && shared >= static_cast<unsigned>(NonObjectType::Click) &&
                             shared <= static_cast<unsigned>(NonObjectType::Merge);
    if (isOneAction) ExtraChanceOutputLogic(object, row);
}

void ExtraOutput::ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row) {
    // Both numbers are drawn before the check, so a failed roll uses up as many random numbers as
    // a successful one. With a `chance` of 2500, a draw of 2501 or more drops nothing.
    const int draw = RandomInt(0, 10'000);
    const int count = RandomInt(row.num[0], row.num[1] + 1);
    if (draw > row.chance) return;
    switch (static_cast<DMDataID>(row.id)) {
        case DMDataID::ActivityTicket:
            return GiveTickets(object, count);
        case DMDataID::EvolutionaryMaterial:
        case DMDataID::Chip:
            return BackpackModel::BackPackArticleAdd(
                row.id, count, MapMgr::GetWorldPosByPointCenter(object.StaticPos()), object.Id(), true);
        default:
            return;
    }
}
