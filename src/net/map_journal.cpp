/*
 * Opens the report journal of a map by asking the server how many reports it has. The count goes
 * to `NetMgr::InitCache`; if reports are still missing on the server, the callback waits in
 * `Waiting` until `Event_AllCacheDataSended` names its map.
 */
#include "net/map_journal.h"

#include <map>

#include "core/log/debug.h"
#include "net/net_mgr.h"
#include "net/request.h"
#include "protocol/messages.h"

namespace {

/// Who waits until the server has all reports of a map.
std::map<MapMode, MapJournal::Opened>& Waiting() {
    static std::map<MapMode, MapJournal::Opened> waiting;
    return waiting;
}

void OnAllCacheDataSended(MapMode map) {
    // `extract` removes the entry before the call, so the callback can open the same map again
    // without losing its new entry. A map without a waiter is ignored.
    if (const auto waiting = Waiting().extract(map)) waiting.mapped()(true);
}

template <class Reply>
void AskForCount(int cmd, std::uint32_t (Reply::*count)() const, MapMode map, MapJournal::Opened opened) {
    Ask<Reply>(cmd, [=](const auto& answer) {
        if (!answer) return opened(false);  // taken for 0, it would have the whole journal sent again
        const int last = static_cast<int>((answer.Message()->*count)());
        Debug::LogFormat("The server has report {0} of map {1}", last, static_cast<int>(map));
        NetMgr::InitCache(last, map);
        if (NetMgr::IsAllCachedDataSended(map)) return opened(true);
        Waiting()[map] = opened;
    });
}

}  // namespace

void MapJournal::Open(MapMode map, Opened opened) {
    using namespace GameProto;
    // Removing first keeps the handler from being added twice when `Open` runs again.
    NetMgr::Event_AllCacheDataSended.Remove(&OnAllCacheDataSended);
    NetMgr::Event_AllCacheDataSended.Add(&OnAllCacheDataSended);
    // A callback left from an earlier connection must not be answered along with the new one.
    Waiting().erase(map);
    if (map == MapMode::Anniversary) {
        AskForCount(CmdProto::AnniversaryCmdGetFlow, &Get_anniversary_flow_response::flow, map, std::move(opened));
    } else {
        AskForCount(CmdProto::GetSaveIndex, &Get_davidiv_save_index_response::save_index, map, std::move(opened));
    }
}
