#include "net/reports/map_journal.h"

#include <map>
#include <optional>

#include "engine/base/debug.h"
#include "engine/scene/frame.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

namespace {

constexpr float kLongestSilence = 5;  ///< seconds without an answer from the server until the game stops waiting

/// A running `DeliverAll` or `Open`, which waits until the server has received the saved reports.
struct Delivery {
    std::map<MapMode, int> counts;
    int questions = 0;  ///< number of maps for which the server has not yet said which report it received last
    std::function<void(bool isComplete)> delivered;
    int left = 0;
    double lastWord = 0;  ///< when the server last answered
};

std::shared_ptr<Delivery>& Current() {
    static std::shared_ptr<Delivery> current;
    return current;
}

void End(bool isComplete) {
    if (const auto ended = std::exchange(Current(), nullptr)) ended->delivered(isComplete);
}

void OpenJournals(Delivery& delivery) {
    delivery.questions = 0;
    delivery.lastWord = FrameClock::RealTime();
    OtherDevice::FindOutBy(delivery.counts);
    for (const auto& [map, count] : delivery.counts) NetMgr::InitCache(count, map);
    if (NetMgr::CountUnanswered() == 0) End(true);
}

using Told = std::function<void(std::optional<int> count, bool isLost)>;

template <class Reply>
void AskWith(int cmd, std::uint32_t (Reply::*count)() const, MapMode map, Told told) {
    Ask<Reply>(cmd, [=](const auto& answer) {
        // after a failure, pass no count: with a count of 0, the journal could drop the saved reports, because earlier
        // ones would seem to be missing
        if (!answer) return told({}, answer.IsLost());
        const int last = static_cast<int>((answer.Message()->*count)());
        Debug::LogFormat("The server has report {0} of map {1}", last, static_cast<int>(map));
        told(last, false);
    });
}

void AskForCount(MapMode map, Told told) {
    using namespace GameProto;
    if (map == MapMode::Anniversary) {
        AskWith(CmdProto::AnniversaryCmdGetFlow, &Get_anniversary_flow_response::flow, map, std::move(told));
    } else {
        AskWith(CmdProto::GetSaveIndex, &Get_davidiv_save_index_response::save_index, map, std::move(told));
    }
}

}  // namespace

void MapJournal::DeliverAll(int countOfHome, MapMode shown, std::function<void()> delivered) {
    const auto delivery = std::make_shared<Delivery>();
    Current() = delivery;
    delivery->counts[MapMode::Normol] = countOfHome;
    delivery->delivered = [delivered = std::move(delivered)](bool) { delivered(); };
    delivery->lastWord = FrameClock::RealTime();
    std::vector<MapMode> asked;
    for (const MapMode map : {MapMode::Anniversary, MapMode::MountainsSeas}) {
        if (map == shown || NetMgr::FirstNumber(map) != 0) asked.push_back(map);
    }
    if (asked.empty()) return OpenJournals(*delivery);
    delivery->questions = static_cast<int>(asked.size());
    for (const MapMode map : asked) {
        AskForCount(map, [map, waiting = std::weak_ptr(delivery)](std::optional<int> count, bool isLost) {
            const auto asking = waiting.lock();
            // ignore answers that arrive too late
            if (!asking || asking != Current() || asking->questions == 0) return;
            if (isLost) return Current().reset();  // the next connection asks again
            // A 0 can also mean that the map has closed or was started again. So accept it only if this device has no
            // saved reports, or still has the very first one, which has number 2.
            const bool isTold = count && (*count > 0 || NetMgr::FirstNumber(map) <= 2);
            if (isTold) asking->counts[map] = *count;
            if (--asking->questions == 0) OpenJournals(*asking);
        });
    }
}

void MapJournal::Abandon() {
    Current().reset();
}

void MapJournal::Step() {
    const auto delivery = Current();
    if (!delivery) return;
    const double now = FrameClock::RealTime();
    const int left = delivery->questions + NetMgr::CountUnanswered();
    if (std::exchange(delivery->left, left) != left) delivery->lastWord = now;
    const bool isSilent = now - delivery->lastWord > kLongestSilence;
    if (delivery->questions > 0) {
        if (isSilent) OpenJournals(*delivery);
    } else if (left == 0 || isSilent) {
        End(left == 0);
    }
}

void MapJournal::Open(MapMode map, std::function<void(bool)> opened) {
    if (NetMgr::IsOpen(map)) return opened(true);
    AskForCount(map, [=](std::optional<int> count, bool) {
        if (!count) return opened(false);
        NetMgr::InitCache(*count, map);
        // Clear the flag that would load the game again: nothing that is loaded so far depends on the lost reports.
        NetMgr::TakeLoss();
        if (NetMgr::IsAllCachedDataSended(map)) return opened(true);
        // The server lacked some reports of this map when the game was loaded. So load the game again when the server
        // has received them.
        Current() = std::make_shared<Delivery>(Delivery{.delivered = [opened](bool isComplete) {
            opened(false);
            if (isComplete) ReloadNow("reports have come late");
        }});
        Current()->lastWord = FrameClock::RealTime();
    });
}
