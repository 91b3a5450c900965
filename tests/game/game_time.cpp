#include "game/game_time.h"

#include <boost/asio/post.hpp>
#include <future>
#include <thread>

#include "account/web/server_choice.h"
#include "config/random_mgr.h"
#include "core/time/real_time.h"
#include "game/game.h"
#include "game/opened_windows.h"
#include "game/recall.h"
#include "game/relay.h"
#include "net/line/open_socket.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"

namespace {

constexpr auto kPatience = 90s;  ///< real time; only failing tests wait this long
constexpr int kFramesBetweenMessages = 5, kMostRounds = 500;

/// Seed for the random numbers of the next frame. `Until` does not change it, because the number of frames that `Until`
/// runs varies.
std::optional<unsigned> frameSeed;
const FrameSystem seeding{Phase::Input, [] {
                              if (frameSeed) SeedRandom(*frameSeed);
                          }};

/// While set, blocks the network's thread, so that no message is sent or received.
std::optional<std::promise<void>> networkHold;

int trafficAtLastProbe = 0;

void HoldNetwork() {
    if (!networkHold) boost::asio::post(Network(), [end = networkHold.emplace().get_future()] { end.wait(); });
}

void SetFrameSeconds(double seconds) {
    ClockControl::UseFixedStep(seconds, WallClock::Utc());
}

bool IsConnected() {
    return NetMgr::GetClientState() == SocketState::Connected;
}

/// Sends a probe and handles all messages that arrive before its reply, without running a frame.
void Probe() {
    const OpenedWindows::GamesTurn turn;
    const auto isAnswered = std::make_shared<bool>(false);
    // false if the game connects to the server directly: see `GameStart::isReview`
    const bool isRelayed = ServerChoice::GameServerPort == Game::TheRelay().Port();
    NetMgr::Send(isRelayed ? Relay::kProbe : CmdProto::GetExtendData,
                 [isAnswered](int, const Reply&, bool) { *isAnswered = true; });
    RealTime::StaticUpdate();  // without this, `NetMgr::Update` would count the last frame's time again
    const auto end = std::chrono::steady_clock::now() + kPatience;
    while (IsConnected()) {
        NetMgr::Update();
        if (*isAnswered) return;
        if (std::chrono::steady_clock::now() > end) throw std::runtime_error("the server does not answer");
        std::this_thread::sleep_for(50us);
    }
}

}  // namespace

void GameTime::Seed(unsigned seed) {
    frameSeed = seed;
    SeedRandom(seed);
    RandomMgr::Random().SetPrevious(seed);
}

void GameTime::ResumeNetwork() {
    networkHold.reset();
}

void GameTime::Frame(double seconds) {
    HoldNetwork();
    if (frameSeed) ++*frameSeed;
    SetFrameSeconds(seconds);
    RunFrame();
    SetFrameSeconds(0);
}

void GameTime::WaitUnheard(double seconds, double frameSeconds) {
    for (long frames = std::lround(seconds / frameSeconds); frames > 0; --frames) Frame(frameSeconds);
}

void GameTime::Wait(double seconds, double frameSeconds) {
    for (long frame = 0; frame < std::lround(seconds / frameSeconds); ++frame) {
        if (frame % kFramesBetweenMessages == 0) CatchUp();
        Frame(frameSeconds);
    }
    CatchUp();
}

void GameTime::WaitFor(const std::string& what, const std::function<bool()>& holds, double seconds) {
    for (; !holds(); seconds -= kFrameSeconds) {
        if (seconds < 0) throw std::runtime_error("played in vain for " + what + " below " + Game::Top());
        Frame();
        CatchUp();
    }
}

void GameTime::Skip(std::chrono::seconds time) {
    CatchUp();
    ClockControl::Jump(static_cast<double>(time.count()));
    // enough frames for due timers, their requests, and what the replies start
    for (int frames = 0; frames < 3; ++frames) {
        Frame(0);
        CatchUp();
    }
}

void GameTime::SkipTo(std::chrono::seconds timeOfDay) {
    const auto now = std::chrono::seconds(WallClock::Utc() / 1000) % 24h;
    Skip(timeOfDay > now ? timeOfDay - now : timeOfDay + 24h - now);
}

void GameTime::Until(const std::string& what, const std::function<bool()>& holds) {
    // Run due timers while the network is blocked, or they could race with the messages of a login.
    if (!holds()) {
        HoldNetwork();
        RunFrame();
    }
    ResumeNetwork();
    for (const auto end = std::chrono::steady_clock::now() + kPatience; !holds(); std::this_thread::sleep_for(1ms)) {
        if (std::chrono::steady_clock::now() > end) {
            throw std::runtime_error("timed out waiting for " + what + " below " + Game::Top());
        }
        RunFrame();
    }
}

static void DeliverAll() {
    GameTime::ResumeNetwork();
    for (int rounds = 0; IsConnected(); ++rounds) {
        if (rounds == kMostRounds) throw std::runtime_error("client and server never stop sending messages");
        const int before = Game::TheRelay().Traffic();
        const int heard = std::exchange(trafficAtLastProbe, before);
        Probe();
        if (heard == before && Game::TheRelay().Traffic() == before) return;
    }
}

void GameTime::CatchUp() {
    OpenedWindows::LookAround();
    // This must stall the relay before the network resumes, or the waiting requests would reach the server.
    Recall::KillDuringJourney(&DeliverAll);
    DeliverAll();
}
