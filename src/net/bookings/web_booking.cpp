#include "net/bookings/web_booking.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>

#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/time/timer.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/task.h"
#include "net/bookings/booking_order.h"
#include "net/bookings/booking_queue.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/reports/own_board.h"
#include "net/requests/reload_after_reconnect.h"
#include "storage/map_mode.h"

namespace {

/// Seconds from the creation of a `Booking` until its last attempt times out. Together with `kSecondsForQuestion`, this
/// must be less than the queue's `kLongestWait`, or the connection could be closed first.
constexpr float kSecondsForAll = 18;
/// seconds that a booking waits for the server to answer earlier reports, before it fails
constexpr float kSecondsForReports = 10;
/// seconds that each step of a background booking may take while the player has to wait for it
constexpr float kSecondsInBackground = 3;
constexpr float kPause = 2;
/// minimum timeout of a `WebBooking::Question`, in seconds
constexpr float kSecondsForQuestion = 1.5f;
constexpr int kFirstServerError = 500;

struct Booking {
    WebCall call;
    WebBooking::Handler handler;  ///< empty once the handler has run
    WebBooking::Question question;
    std::optional<BookingQueue::Open> open{std::in_place};
    double begin = FrameClock::RealTime(), lastStep = begin;
    int player = LoginState::UserID();

    // The fields below keep their default values until the request is sent.
    std::shared_ptr<WebRequest> request;  ///< the latest try
    BookingOrder::Number since = 0;
    int loads = 0;
    bool mayBeBooked = false;
    bool hasGivenUp = false;

    static float Since(double moment) { return static_cast<float>(FrameClock::RealTime() - moment); }
    float TimeLeft() const { return kSecondsForAll - Since(begin); }
    bool IsSent() const { return since != 0; }
};
using BookingPtr = std::shared_ptr<Booking>;

void Tell(Booking& booking, WebAnswer answer, WebAnswer state = {}) {
    const auto handler = std::exchange(booking.handler, nullptr);
    if (!handler) return;
    {
        const BookingOrder::Answering answering(booking.since, false);
        OwnBoard::SaveSoon();
        const bool isRead = Guarded([&] { handler({std::move(answer), booking.mayBeBooked, std::move(state)}); });
        if (!isRead) ReloadNow("an answer of the web cannot be read");
    }
    booking.open.reset();  // lets the next booking start
}

void Lose(Booking& booking) {
    if (!booking.handler) return;
    if (booking.IsSent()) ReloadAfterReconnect();
    booking.mayBeBooked = booking.IsSent();
    Tell(booking, {.isUnsent = !booking.IsSent()});
}

/// Handles an answer that arrived after the game was loaded again. If the request succeeded, loads once more, because
/// the earlier load may have missed the booking.
void TakeLate(Booking& booking, const WebAnswer& answer) {
    if (answer.IsGood() && booking.player == LoginState::UserID()) ReloadNow("the web has answered after a load");
    Lose(booking);
}

void GiveUp(const BookingPtr& booking, const WebAnswer& answer, float secondsForQuestion) {
    booking->hasGivenUp = true;
    if (!booking->handler || !booking->question) return Tell(*booking, answer);
    WebCall question = booking->question();
    question.timeout = std::max(secondsForQuestion, kSecondsForQuestion);
    WebRequest::Send(question, [booking, answer](const WebAnswer& state) { Tell(*booking, answer, state); });
}

void Try(const BookingPtr& booking) {
    booking->call.timeout = std::max(booking->TimeLeft(), kPause);
    booking->request = WebRequest::Send(booking->call, [booking](const WebAnswer& answer) {
        if (booking->loads != GameLoads::loads) return TakeLate(*booking, answer);
        const bool isLost = answer.status == 0 ? !answer.isUnsent : answer.status >= kFirstServerError;
        if (isLost) booking->mayBeBooked = true;
        const bool isAnswered = answer.IsGood() || !booking->mayBeBooked;
        if (isAnswered) return Tell(*booking, answer);
        if (booking->TimeLeft() < 2 * kPause) return GiveUp(booking, answer, booking->TimeLeft());
        Timer::AddDelayFunc(kPause, [booking] {
            if (booking->handler && !booking->hasGivenUp) Try(booking);
        });
    });
}

/// True if the game is loaded, and the server has received the reports of earlier connections.
bool IsGameInPlay() {
    return NetMgr::IsOpen(MapMode::Normol) && NetMgr::CountUnanswered() == 0 && GameLoads::isGetGameInfo;
}

Task FollowReports(BookingPtr booking) {
    const auto isLate = [booking] { return !booking->handler || Booking::Since(booking->begin) > kSecondsForReports; };
    co_await WaitUntil([isLate, last = BookingOrder::OfLastReport()] {
        return isLate() || (IsGameInPlay() && BookingOrder::IsHeard(last));
    });
    if (isLate()) co_return Lose(*booking);
    booking->lastStep = FrameClock::RealTime();
    booking->since = BookingOrder::OfNotice();
    booking->loads = GameLoads::loads;
    Try(booking);
}

Task GiveWay(BookingPtr booking) {
    const auto isOver = [booking] { return !booking->handler || booking->hasGivenUp; };
    co_await WaitUntil([booking, isOver] {
        return isOver() || (BookingQueue::IsHoldingUp() && Booking::Since(booking->lastStep) > kSecondsInBackground);
    });
    if (isOver()) co_return;
    if (!booking->IsSent()) co_return Lose(*booking);
    if (const auto request = std::exchange(booking->request, nullptr)) request->Abort();
    booking->mayBeBooked = true;
    GiveUp(booking, {}, kSecondsInBackground);
}

void Enqueue(WebCall call, WebBooking::Handler handler, WebBooking::Question question, bool givesWay) {
    const auto wait = givesWay ? &BookingQueue::WaitInBackground : &BookingQueue::Wait;
    wait([=, call = std::move(call), handler = std::move(handler), question = std::move(question)](bool isLost) {
        if (isLost || NetMgr::GetClientState() != SocketState::Connected) return handler({{.isUnsent = true}});
        const auto booking = std::make_shared<Booking>(call, handler, question);
        BookingQueue::IfLost([booking] { Lose(*booking); });
        // `LeaveMark` may send reports, so call it before `FollowReports`, which waits for their answers.
        OtherDevice::LeaveMark();
        StartTask(FollowReports(booking));
        if (givesWay) StartTask(GiveWay(booking));
    });
}

}  // namespace

void WebBooking::Send(WebCall call, Handler handler, Question question) {
    Enqueue(std::move(call), std::move(handler), std::move(question), false);
}

void WebBooking::SendInBackground(WebCall call, Handler handler, Question question) {
    Enqueue(std::move(call), std::move(handler), std::move(question), true);
}
