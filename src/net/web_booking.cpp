/*
 * Sends a booking to the web and repeats it until the outcome is clear or the time runs out.
 * `Send` waits for its turn in the queue, and `Try` makes the call. An unclear answer leads to
 * another try after a pause or, near the end, to `GiveUp`, which may ask about the state instead.
 * `Tell` calls the handler and then frees the queue. The callbacks share one `Booking`, whose
 * empty handler marks it as finished.
 */
#include "net/web_booking.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>

#include "account/login/load_game_data_mgr.h"
#include "account/login/login_ui_model.h"
#include "account/login/other_device.h"
#include "account/login/reload_after_reconnect.h"
#include "core/time/timer.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "net/booking_order.h"
#include "net/booking_queue.h"
#include "net/net_mgr.h"
#include "storage/own_board.h"

namespace {

constexpr float kSecondsForAllTries = 18;  ///< a little later the queue would end the connection
constexpr float kPause = 2;
constexpr float kSecondsForQuestion = 1.5f;  ///< at least; then it still ends before the queue's patience
constexpr int kFirstServerError = 500;

struct Booking {
    WebCall call;
    WebBooking::Handler handler;  ///< none once it has been told
    WebBooking::Question question;
    std::optional<BookingQueue::Open> open{std::in_place};
    BookingOrder::Number since = BookingOrder::OfNotice();
    double begin = FrameClock::RealTime();
    int player = LoginUIModel::UserID();
    int loads = LoadGameDataMgr::loads;
    // Once set, it stays set for the later tries, because a lost try may have been carried out.
    bool mayBeBooked = false;

    float TimeLeft() const { return static_cast<float>(begin + kSecondsForAllTries - FrameClock::RealTime()); }
};
using BookingPtr = std::shared_ptr<Booking>;

void Tell(Booking& booking, WebAnswer answer, WebAnswer state = {}) {
    // Emptied before the call, so that the handler runs only once, even if the connection is lost
    // and a web answer still comes in later.
    const auto handler = std::exchange(booking.handler, nullptr);
    if (!handler) return;
    {
        const BookingOrder::Answering answering(booking.since, false);
        OwnBoard::SaveSoon();
        const bool isRead = Guarded([&] { handler({std::move(answer), booking.mayBeBooked, std::move(state)}); });
        if (!isRead) ReloadNow("an answer of the web cannot be read");
    }
    booking.open.reset();  // the next one leaves when this is done
}

void Lose(Booking& booking) {
    // Without this check, a booking that is already finished would still cause a reload.
    if (!booking.handler) return;
    ReloadAfterReconnect();
    booking.mayBeBooked = true;
    Tell(booking, {});
}

/// The game was loaded since, and nobody knows whether that load has met the booking.
void TakeLate(Booking& booking, const WebAnswer& answer) {
    // The answer matters only to the player who made the booking; another account may be loaded by
    // now.
    if (answer.IsGood() && booking.player == LoginUIModel::UserID()) ReloadNow("the web has answered after a load");
    Lose(booking);
}

void GiveUp(const BookingPtr& booking, const WebAnswer& answer) {
    if (!booking->handler || !booking->question) return Tell(*booking, answer);
    WebCall question = booking->question();
    // With 1 second left, the question still gets 1.5 seconds.
    question.timeout = std::max(booking->TimeLeft(), kSecondsForQuestion);
    WebRequest::Send(question, [booking, answer](const WebAnswer& state) { Tell(*booking, answer, state); });
}

void Try(const BookingPtr& booking) {
    booking->call.timeout = std::max(booking->TimeLeft(), kPause);
    WebRequest::Send(booking->call, [booking](const WebAnswer& answer) {
        if (booking->loads != LoadGameDataMgr::loads) return TakeLate(*booking, answer);
        // Status 0 is unclear only if the call may have left the device. A status such as 404 is a
        // clear refusal, while 503 leaves the outcome open.
        const bool isLost = answer.status == 0 ? !answer.isUnsent : answer.status >= kFirstServerError;
        if (isLost) booking->mayBeBooked = true;
        // After a lost try, a refusal proves nothing about that earlier try: 503 followed by 404
        // is tried again. An unsent first try is told at once.
        const bool isAnswered = answer.IsGood() || !booking->mayBeBooked;
        if (isAnswered) return Tell(*booking, answer);
        // Another round needs the pause and at least as long for the call, 4 seconds together.
        // With 3.5 left, it gives up.
        if (booking->TimeLeft() < 2 * kPause) return GiveUp(booking, answer);
        Timer::AddDelayFunc(kPause, [booking] {
            // `Lose` may have finished the booking during the pause.
            if (booking->handler) Try(booking);
        });
    });
}

}  // namespace

void WebBooking::Send(WebCall call, Handler handler, Question question) {
    BookingQueue::Wait(
        [call = std::move(call), handler = std::move(handler), question = std::move(question)](bool isLost) {
            // Nothing has been sent yet, so the handler is told directly, without a `Booking`.
            if (isLost || NetMgr::GetClientState() != SocketState::Connected) return handler({{.isUnsent = true}});
            OtherDevice::LeaveMark();
            const auto booking = std::make_shared<Booking>(call, handler, question);
            BookingQueue::IfLost([booking] { Lose(*booking); });
            Try(booking);
        });
}
