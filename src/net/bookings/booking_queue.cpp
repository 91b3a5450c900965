#include "net/bookings/booking_queue.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/app/player_wait.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "net/net_mgr.h"
#include "net/requests/waiting_requests.h"
#include "protocol/reply_rules.h"
#include "ui/notices/link_server_data.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr float kPatience = 0.5f;  ///< seconds until the waiting sign appears
/// If the player has waited this many seconds without an answer, the connection is closed.
constexpr float kLongestWait = 20;

struct Waiting {
    BookingQueue::Turn turn;
    bool isInBackground = false;
};

struct Queue {
    int open = 0;
    std::deque<Waiting> waiting;
    std::function<void()> lose;  ///< see `IfLost`
    bool isAwaited = false;      ///< true if the player waited in the last frame
    double since = 0;            ///< time when the player began to wait; set again with each answer to a booking
    bool isSignShown = false;
};
Queue& Now() {
    // never destroyed: the destructor of an `Open` may still use the queue while the program exits
    static auto* queue = new Queue;
    return *queue;
}

void TakeTurns() {
    Queue& now = Now();
    now.since = FrameClock::RealTime();
    while (now.open == 0 && !now.waiting.empty()) {
        const BookingQueue::Turn next = std::move(now.waiting.front().turn);
        now.waiting.pop_front();
        Guarded([&] { next(false); });
    }
}

/// True if requests with this command do more than fetch data. They usually come from an action of the player.
bool IsOfThePlayer(int cmd) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    return row && !row->Asks(0);
}

/// True if an invisible mask or a waiting sign of other code blocks all touches.
bool IsScreenCovered() {
    const MapSceneMgr* scene = MapSceneMgr::Instance();
    const bool isMasked = scene && scene->fullSceneMask && scene->fullSceneMask->IsActive();
    return isMasked || (!Now().isSignShown && UIMgr::IsOpen("LinkServerUI"));
}

/// True if the player has to wait for an answer. A covered screen alone doesn't count: the player may be paying in the
/// store, or watching an animation.
bool DoesThePlayerWait() {
    return PlayerWait::IsOn() || BookingQueue::IsHoldingUp() || HasIgnoredATap() ||
           (IsAnyRequestWaiting(&IsOfThePlayer) && IsScreenCovered());
}

void ShowThatItWaits() {
    Queue& now = Now();
    const double time = FrameClock::RealTime();
    const bool isWaiting = DoesThePlayerWait();
    // Count from the first frame of the wait: the last frame can be hours ago if the device was asleep.
    const bool hasWaited = std::exchange(now.isAwaited, isWaiting);
    if (!hasWaited || !isWaiting) now.since = time;
    // Other code may have closed all windows. Then show the sign again.
    now.isSignShown = now.isSignShown && UIMgr::IsOpen("LinkServerUI");
    // Don't open a second waiting sign, and don't close one that other code has shown.
    const bool mayShow = time - now.since > kPatience && !UIMgr::IsOpen("LinkServerUI");
    const bool needsSign = isWaiting && (now.isSignShown || mayShow);
    if (std::exchange(now.isSignShown, needsSign) != needsSign) {
        if (needsSign) {
            GlobalVariable::ShowLinkServer({LinkServerEnum::Wait_Booking, nullptr});
        } else {
            GlobalVariable::HideLinkServer(LinkServerEnum::Wait_Booking);
        }
    }
    if (isWaiting && time - now.since > kLongestWait) NetMgr::CloseConnect("A request is not answered");
}
const FrameSystem afterTheNetwork{Phase::LateSteps, &ShowThatItWaits};

void AddTurn(Waiting entry) {
    Queue& now = Now();
    now.waiting.push_back(std::move(entry));
    if (now.open == 0 && now.waiting.size() == 1) TakeTurns();
}

}  // namespace

void BookingQueue::Wait(Turn turn) {
    AddTurn({.turn = std::move(turn)});
}
void BookingQueue::WaitInBackground(Turn turn) {
    AddTurn({.turn = std::move(turn), .isInBackground = true});
}

void BookingQueue::IfLost(std::function<void()> lose) {
    Now().lose = std::move(lose);
}

bool BookingQueue::IsHoldingUp() {
    return !std::ranges::all_of(Now().waiting, &Waiting::isInBackground);
}
bool BookingQueue::HasWaiting() {
    return !Now().waiting.empty() || Now().lose;
}

BookingQueue::Open::Open() {
    ++Now().open;
}
BookingQueue::Open::~Open() {
    if (--Now().open > 0) return;
    Now().lose = nullptr;
    // If the connection is lost, don't start the waiting turns: `Lose` will soon end them.
    if (NetMgr::GetClientState() == SocketState::Connected) TakeTurns();
}

void BookingQueue::Lose() {
    const auto waiting = std::exchange(Now().waiting, {});
    if (const auto lose = std::exchange(Now().lose, nullptr)) Guarded(lose);
    for (const Waiting& entry : waiting) Guarded([&] { entry.turn(true); });
}
