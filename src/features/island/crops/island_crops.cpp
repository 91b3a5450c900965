/*
 * Sends two kinds of harvest report: one for a single crop, with its output, the time and the gems
 * paid, and one that lists a batch of fruits. Each call fills a fresh message, so nothing carries
 * over from an earlier report.
 */
#include "features/island/crops/island_crops.h"

#include "core/time/timer_mgr.h"
#include "features/island/island_tools.h"
#include "protocol/messages.h"

void IslandCrops::MS_SendCollectCrop_Server(MapObject& crop, int outputId, int outputCount, int costGem) {
    GameProto::Davidiv_harvest_event event;
    *event.mutable_coord() = island::CoordOf(crop);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    (*event.mutable_stock())[outputId] = outputCount;
    event.set_cost_diamond(costGem);
    island::Report(CmdProto::Harvest, event, "收割作物");
}

void IslandCrops::MS_SendCollectCrop_Server(const std::vector<MapObject*>& fruits) {
    GameProto::Davidiv_collect_fruit_event event;
    for (const MapObject* fruit : fruits) *event.add_list() = island::CoordOf(*fruit);
    island::Report(CmdProto::CollectFruit, event, "场上的所有作物收到到仓库");
}
