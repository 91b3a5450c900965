#include "net/requests/reply_router.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "net/bookings/booking_order.h"
#include "net/bookings/booking_queue.h"
#include "protocol/msg_data.h"

void ReplyRouter::Expect(CallbackData request) {
    std::lock_guard guard(lock);
    callbackDataDict.emplace(request.msgID, std::move(request));
}

void ReplyRouter::ForgetRequests() {
    LoseWatchedRequests();
    // Declare this before `guard`, so that the handlers are destroyed after the lock is released. They may own objects
    // whose destructors need the lock.
    std::multimap<int, CallbackData> forgotten;
    std::lock_guard guard(lock);
    forgotten.swap(callbackDataDict);
}

void ReplyRouter::LoseWatchedRequests() {
    std::lock_guard guard(lock);
    for (auto& [flow, request] : callbackDataDict) {
        if (request.isWatched) lostRequests.push_back(std::move(request.callback));
    }
    std::erase_if(callbackDataDict, [](const auto& entry) { return entry.second.isWatched; });
}

void ReplyRouter::FailLostRequests() {
    std::vector<Callback> lost;
    {
        std::lock_guard guard(lock);
        lost.swap(lostRequests);
    }
    if (lost.empty()) return;
    for (const Callback& handler : lost) Guarded([&] { handler(-1, Reply(), false); });
    BookingQueue::Lose();
}

void ReplyRouter::ForgetPushes() {
    std::lock_guard guard(lock);
    std::erase_if(waitingPostCallbacks, [](const Arrival& each) { return each.isPush; });
}

void ReplyRouter::RegisterPush(int cmd, Callback callback) {
    std::lock_guard guard(lock);
    serverPushCallbackDict.try_emplace(cmd, CallbackData{.msgID = cmd, .cmd = cmd, .callback = std::move(callback)});
}

/// Removes and returns the request that this message answers. If several requests have the message's number, prefers
/// the one whose command fits.
std::optional<CallbackData> ReplyRouter::TakeRequest(const MsgData& frame) {
    const auto [first, last] = callbackDataDict.equal_range(frame.flow);
    if (first == last) return {};
    const auto answered =
        std::find_if(first, last, [&](const auto& entry) { return entry.second.cmd + 1 == frame.cmd; });
    return std::move(callbackDataDict.extract(answered == last ? first : answered).mapped());
}

void ReplyRouter::Arrived(const MsgData& frame, const Reply& message) {
    std::lock_guard guard(lock);
    bool isReport = false;
    if (auto request = TakeRequest(frame)) {
        isReport = request->msgID % 2 == 0;
        request->msg = message;
        request->isSucceed = frame.isSucceed;
        waitingPostCallbacks.push_back({std::move(*request)});
    }
    CallbackData entry{.cmd = frame.cmd, .msg = message, .isSucceed = frame.isSucceed};
    const auto push = serverPushCallbackDict.find(frame.cmd);
    const bool isPush = push != serverPushCallbackDict.end();
    if (isPush) {
        entry.msgID = push->second.msgID;
        entry.isSucceed = true;
        entry.callback = push->second.callback;
    }
    // `ProcessCallback` stops at an entry without a handler. Add none after the answer to a report, so that one frame
    // can handle many such answers.
    if (isReport && !isPush) return;
    waitingPostCallbacks.push_back({std::move(entry), isPush});
}

std::optional<ReplyRouter::Arrival> ReplyRouter::TakeArrived(bool holdsPushes) {
    std::lock_guard guard(lock);
    for (auto next = waitingPostCallbacks.begin(); next != waitingPostCallbacks.end(); ++next) {
        if (next->place == 0) next->place = BookingOrder::OfNotice();
        if (holdsPushes && next->isPush) continue;
        Arrival oldest = std::move(*next);
        waitingPostCallbacks.erase(next);
        return oldest;
    }
    return {};
}

bool ReplyRouter::ProcessCallback(std::any& currentParam, bool holdsPushes) {
    while (auto arrival = TakeArrived(holdsPushes)) {
        CallbackData& entry = arrival->entry;
        // `Arrived` adds entries without a handler, to make the remaining messages wait for the next frame.
        if (!entry.callback) return true;
        currentParam = std::move(entry.callbackParam);
        const BookingOrder::Answering answering(arrival->place);
        entry.callback(entry.msgID, entry.msg, entry.isSucceed);
    }
    return false;
}
