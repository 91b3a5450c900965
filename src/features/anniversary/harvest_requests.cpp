#include "features/anniversary/harvest_requests.h"

#include <map>

#include "core/app/is_in.h"
#include "engine/base/hash.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "net/reports/held_reports.h"
#include "net/requests/request.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"

using GameProto::Anniversary_monster_collect_event, GameProto::Anniversary_monster_collect_response;

namespace {

struct Harvest {
    int creature = 0, points = 0;  ///< `points` is the creature's energy after this harvest
    int target = 0;
    std::string event;  ///< in Base64
    bool isLaidDown = false;
};
BOOST_DESCRIBE_STRUCT(Harvest, (), (creature, points, target, event, isLaidDown))

constexpr Unanswered<Harvest> kHarvests("AnniversaryHarvests");

struct Carried {
    int number = 0;
    Harvest harvest;
};
/// The last harvest of each creature, kept until the server has answered or the yield was placed on the map.
std::map<int, Carried>& Unheard() {
    static std::map<int, Carried> unheard;
    return unheard;
}

void Heard(int creature, int number) {
    const auto carried = Unheard().find(creature);
    if (carried != Unheard().end() && carried->second.number == number) Unheard().erase(carried);
}

void BookHarvest(const Anniversary_monster_collect_event& event, const Harvest& harvest, const UseRef& outpost) {
    const int number = kHarvests.Keep(harvest);
    if (!harvest.isLaidDown) Unheard()[harvest.creature] = {number, harvest};
    const auto answered = [creature = harvest.creature, number,
                           outpost](const Answer<Anniversary_monster_collect_response>& answer) {
        if (answer || answer.reply) Heard(creature, number);
        NetMgr::CurrentCallbackParam = outpost;
        DataConvert::RequestAnniversaryCollectFinish(answer.msgID, answer.reply, answer.isSucceed);
    };
    Ask<Anniversary_monster_collect_response>(CmdProto::AnniversaryCmdMonsterCollect, event,
                                              kHarvests.Await(number, answered));
}

/// True if the server's board still has the object `id` on `cell`.
bool IsThere(const GameProto::Anniversary_data& data, const GameProto::Coord& cell, int id) {
    for (const GameProto::Grid_data& grid : data.grid()) {
        if (grid.coord().x() == cell.x() && grid.coord().y() == cell.y()) return std::cmp_equal(grid.entity().id(), id);
    }
    return false;
}

/// Replaces the state of a harvested object by its current one if the map is shown. The object may have regrown since,
/// and the server already knows that.
void Update(GameProto::Add_object_info& harvested) {
    if (!IsIn(GameState::AnniversaryScene)) return;
    const Point place(static_cast<int>(harvested.coord().x()), static_cast<int>(harvested.coord().y()));
    const MapGrid* cell = MapMgr::GetMapGridData(place);
    const MapObject* object = cell ? cell->Entity() : nullptr;
    if (object && std::cmp_equal(harvested.object().id(), object->Id()))
        harvested = DataConvert::GetAddObjData(*object);
}

}  // namespace

void HarvestRequests::Send(const Anniversary_monster_collect_event& event, const MapObject& creature, int targetId,
                           MapObject* outpost) {
    const Harvest harvest{.creature = creature.MonsterOnlyId(),
                          .points = creature.AnniversaryAP(),
                          .target = targetId,
                          .event = ToBase64(event.SerializeAsString())};
    const UseRef house = outpost ? UseRef(&outpost->Object()) : UseRef();
    HeldReports::Join([=] { BookHarvest(event, harvest, house); });
}

void HarvestRequests::LaidDown(int creature) {
    const auto keep = [creature] {
        auto carried = Unheard().extract(creature);
        if (!carried) return;
        carried.mapped().harvest.isLaidDown = true;
        kHarvests.Keep(carried.mapped().harvest, carried.mapped().number);
    };
    HeldReports::Join(keep);
}

void HarvestRequests::DropLost() {
    kHarvests.SettleEach([](const Harvest&) {});
    Unheard().clear();
}

bool HarvestRequests::SendLost(const GameProto::Anniversary_data& data) {
    bool isSent = false;
    kHarvests.SettleEach([&](const Harvest& harvest) {
        const auto known = data.monster_map().find(static_cast<std::uint32_t>(harvest.creature));
        const bool isBooked =
            known == data.monster_map().end() || std::cmp_less_equal(known->second.ap(), harvest.points);
        Anniversary_monster_collect_event event;
        // After a restart, nobody carries a yield that the server lacks. Remove the entry, or `LaidDown` would save the
        // harvest again, and it would be sent twice.
        const bool isShown = harvest.isLaidDown || Unheard().erase(harvest.creature) > 0;
        if (!isShown || isBooked || !event.ParseFromString(FromBase64(harvest.event))) return;
        if (harvest.isLaidDown) event.clear_mount_id();
        if (event.has_remove_coord() && !IsThere(data, event.remove_coord(), harvest.target))
            event.clear_remove_coord();
        if (event.has_target_object() && !IsThere(data, event.target_object().coord(), harvest.target))
            event.clear_target_object();
        if (event.has_target_object()) Update(*event.mutable_target_object());
        BookHarvest(event, harvest, {});
        isSent = true;
    });
    return isSent;
}
