#include "lockstep.h"

#include <boost/asio/post.hpp>
#include <future>
#include <thread>

#include "core/time/real_time.h"
#include "engine/base/debug.h"
#include "engine/base/worker_control.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "game/game.h"
#include "net/line/open_socket.h"
#include "net/net_mgr.h"

namespace {

constexpr double kShortFrame = 0.1, kSlowFrame = 0.2, kLongFrame = 0.3, kShortWait = 1;

const FrameSystem slowness{Phase::Input, [] {
                               if (Lockstep::isDeviceSlow) ClockControl::UseFixedStep(kSlowFrame, WallClock::Utc());
                           }};

WebAnswer FetchAtOnce(const WebCall& call);

/// Answers all web requests by `FetchAtOnce`. Don't use a lambda with captures instead: `FetchAtOnce` replaces the
/// handler, which would destroy the lambda while it runs.
void AnswerWebCallsAtOnce() {
    WebRequest::AnswerWith(&FetchAtOnce);
}

WebAnswer FetchAtOnce(const WebCall& call) {
    if (!call.address.starts_with("http://127.0.0.1:")) return {0, "no such host"};
    WebRequest::AnswerWith(nullptr);
    const WebAnswer answer = WebRequest::SendAndWait(call);
    AnswerWebCallsAtOnce();
    return answer;
}

/// Waits until the network's thread has reported the connection's new state, and lets the game process it.
void HearSocket() {
    const auto isChanging = [] {
        return NetMgr::GetClientState() == SocketState::Connecting || NetMgr::GetClientState() == SocketState::Closing;
    };
    while (isChanging()) std::this_thread::sleep_for(100us);
    std::promise<void> done;
    boost::asio::post(Network(), [&] { done.set_value(); });
    done.get_future().wait();
    // otherwise `NetMgr::Update` would count the time of the last frame twice for the heartbeat
    RealTime::StaticUpdate();
    NetMgr::Update();
}

}  // namespace

void Lockstep::Begin() {
    Device::Get().language = "en";  // independent of this machine's settings
    Device::Get().country = "US";
    RunJobsAtOnce();
    AnswerWebCallsAtOnce();
    Device::OpenAddressesWith([](const std::string&) { return true; });
}

double Lockstep::Now() {
    return static_cast<double>(WallClock::Utc()) / 1000;
}

void Lockstep::Settle() {
    Debug::Enabled = true;  // a login turns the log off for most players
    if (isLineStalled) return;
    Game::ResumeNetwork();
    HearSocket();  // sends the first messages of a new connection, so that `CatchUp` waits for their replies
    Game::CatchUp();
    // let the game process the last replies of a connection that has just ended
    if (NetMgr::GetClientState() != SocketState::Connected) HearSocket();
}

void Lockstep::Play(double seconds) {
    const double usual = seconds > kShortWait ? kLongFrame : kShortFrame, frame = isDeviceSlow ? kSlowFrame : usual;
    for (long count = 0; count < std::lround(seconds / frame); ++count) {
        if (count % 4 == 0) Settle();
        Game::Frame(frame);
    }
    Settle();
}
