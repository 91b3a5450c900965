// The part of `TimerMgr` that asks the server for the time.

#include <functional>
#include <limits>
#include <utility>

#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/base/parts.h"
#include "engine/scene/queue.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"

namespace {
constexpr float kSecondsToNextSync = 1024;

std::function<void()> getTimestampCallback;
constinit OwnedTimer syncServerTimeID;

void KeepInSync() {
    syncServerTimeID = TimerMgr::OpenOneTimerWithSecond(kSecondsToNextSync, [] { TimerMgr::RequestTimeStamp(); });
}

/// Passes the server's reply from the network's thread to the main thread.
void Receive(const std::string& time) {
    RunOnMainThread([time] { TimerMgr::RequestServerStampCallback(time); });
}
const Listener replies{NetAPI::Event_GetServerTime, &Receive};
}  // namespace

void TimerMgr::RequestTimeStamp(std::function<void()> callback) {
    // stop the regular requests, because the next one would replace `callback`
    if (callback) syncServerTimeID = {};
    getTimestampCallback = std::move(callback);
    NetMgr::Send(CmdProto::AccessCmdGetServerTime);
}

void TimerMgr::RequestServerStampCallback(std::string_view timeStamp) {
    const auto answer = ReadNumber<std::int64_t>(timeStamp);
    // reject times whose seconds do not fit into the int that `GetSeconds` returns
    if (!answer || *answer < 0 || *answer / 1000 > std::numeric_limits<int>::max()) {
        Debug::LogErrorFormat("the server's time is no date: {0}", timeStamp);
        if (getTimestampCallback) NetMgr::CloseConnect("The login got no time");
        return;
    }
    SetServerTime(*answer);
    if (getTimestampCallback) RunOnMainThread(getTimestampCallback);
    KeepInSync();
}
