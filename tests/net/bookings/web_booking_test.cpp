/*
 * Checks when a booking is sent to the web server again, and how it ends with the game connection.
 * The fixture hands one scripted answer to each web request, and the callback of Book() writes its
 * result into `told`. Told() moves the clock until something is there, so AnswerWith() must come
 * before the first Book(), and Book() before Told().
 */
#include "net/bookings/web_booking.h"

#include "core/app/login_state.h"
#include "core/time/timer.h"
#include "core/time/timer_mgr.h"
#include "net/bookings/booking_queue.h"
#include "net/peer.h"
#include "storage/map_mode.h"

namespace {

const WebAnswer kGood{200, "yes"}, kMissing{404}, kFailed{502}, kLost{}, kUnsent{.isUnsent = true};

class WebBookings : public Connection {
protected:
    void SetUp() override {
        Connection::SetUp();
        NetMgr::InitCache(0, MapMode::Normol);
    }
    void Book() {
        WebBooking::Send({.address = "http://web"}, [this](const WebBooking::Answer& answer) {
            told += answer.IsGood() ? "yes" : "no";
            told += answer.mayBeBooked ? "? " : " ";
        });
    }
    /// Gives these answers to the next requests, one to each.
    void AnswerWith(std::vector<WebAnswer> list) {
        answers = std::move(list);
        tries = 0;
        // A request beyond the end of the list makes at() throw, and `tries` tells how many were
        // made.
        WebRequest::AnswerWith([this](const WebCall&) { return answers.at(tries++); });
    }
    std::string Told() {
        // Gives up after 30 simulated seconds and then returns an empty string.
        for (int seconds = 0; seconds < 30 && told.empty(); ++seconds) {
            TimerMgr::MServerTimestampLong(TimerMgr::MServerTimestampLong() + 1000);
            Timer::Update();
            Frame();
        }
        return std::exchange(told, "");
    }

    std::string told;
    std::vector<WebAnswer> answers;
    std::size_t tries = 0;
};

TEST_F(WebBookings, AreRepeatedIfTheServerMayHaveReceivedThem) {
    // In the last case the 502 leaves it open whether the booking was made, so the unsent request
    // and the 404 after it settle nothing, and only the fourth answer does. The question mark
    // shows this doubt.
    const std::pair<std::vector<WebAnswer>, std::string> cases[] = {
        {{kGood}, "yes "},
        {{kMissing}, "no "},
        {{kUnsent}, "no "},
        {{kLost, kGood}, "yes? "},
        {{kFailed, kUnsent, kMissing, kGood}, "yes? "},
    };
    for (const auto& [list, expected] : cases) {
        AnswerWith(list);
        Book();
        EXPECT_EQ(Told(), expected);
        EXPECT_EQ(tries, list.size());
    }
}

TEST_F(WebBookings, AreLostWithTheConnectionTogetherWithWaitingBookings) {
    LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
    AnswerWith({kLost, kGood});
    Book();
    BookingQueue::Wait([this](bool isLost) { told += isLost ? "lost " : "next "; });
    Frame();
    EXPECT_EQ(told, "") << "the booking is about to be sent again";
    peer.ListenAgain();
    RunUntil([&] { return !told.empty(); });
    // The lost request may have been booked, hence the question mark. kGood is still unused and
    // serves the last booking of this test.
    EXPECT_EQ(Told(), "no? lost ");
    EXPECT_EQ(LoginState::StatusWhenDisconnected, DisconnectStatus::SocketClosedWhenSending);
    EXPECT_EQ(tries, 1u);

    Book();
    EXPECT_EQ(Told(), "no ") << "nothing is sent without a connection";
    Connect();
    NetMgr::InitCache(0, MapMode::Normol);
    Book();
    EXPECT_EQ(Told(), "yes ");
}

}  // namespace
