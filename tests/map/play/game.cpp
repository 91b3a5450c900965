/*
 * Plays the game as fingers on the screen would, in frames of fixed length, against a server whose
 * messages travel between those frames. `Frame` blocks the network's thread, runs one frame with
 * the given time and then sets the step back to 0, so the frames that a login or a reconnect runs
 * take no game time. `Ask` sends a request, lets the network go and waits for the answer without
 * running a frame; `CatchUp` and `ExpectAgreement` are built on it. The network's hold and the
 * seed are shared by the whole process, so they outlast a single test.
 */
#include "game.h"

#include <boost/asio/post.hpp>
#include <future>

#include "board_rules.h"
#include "core/app/global_variable.h"
#include "core/basics/random_mgr.h"
#include "core/time/real_time.h"
#include "engine/draw/camera.h"
#include "engine/input/picking.h"
#include "engine/input/simulate.h"
#include "engine/scene/life.h"
#include "engine/ui/hit.h"
#include "features/chapters/chapter_model.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "net/open_socket.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

namespace {

/// Only frames in which time passes change it, so it does not matter how many frames a login takes.
unsigned frameSeed = 0;
// Restarts the random numbers from `frameSeed` in the input phase of a frame. Frames that leave
// the seed alone repeat the same numbers, so their count does not shift what later frames draw.
const FrameSystem seeding{Phase::Input, [] { SeedRandom(frameSeed); }};

void SetFrameSeconds(double seconds) {
    ClockControl::UseFixedStep(seconds, WallClock::Utc());
}

/// While there is one, the network's thread waits for it: nothing is sent, nothing arrives.
std::optional<std::promise<void>> networkHold;

void HoldNetwork() {
    // The posted handler blocks in `wait` until the promise is destroyed. During a hold a further
    // call does nothing, so one `ResumeNetwork` is enough after any number of frames.
    if (!networkHold) boost::asio::post(Network(), [end = networkHold.emplace().get_future()] { end.wait(); });
}

void ResumeNetwork() {
    // Destroying a promise without a value makes its future ready, with an error that `wait` does
    // not throw. So the handler returns and the network's thread goes on.
    networkHold.reset();
}

Camera& BoardCamera() {
    return *CameraGestureMgr::Instance()->gameCamera;
}

/// It glides by frames, not by time, and nobody knows how many frames a login takes.
void StopCamera() {
    CameraGestureMgr::Instance()->shouldMoveAfterDragEnd = false;
}

/// No frame passes until the answer is there.
template <class Response>
Response Ask(int cmd) {
    // Shared with the callback, which may outlive this function when the loop below throws.
    const auto answer = std::make_shared<std::optional<Response>>();
    NetMgr::Send(cmd, [answer](int, const Reply& reply, bool) { *answer = reply.As<Response>(); });
    ResumeNetwork();
    RealTime::StaticUpdate();  // else the last frame's time would count again towards the heartbeat
    for (NetMgr::Update(); !*answer; NetMgr::Update()) {
        // Without this check, a lost connection would leave the loop waiting for an answer that
        // cannot come.
        if (NetMgr::GetClientState() != SocketState::Connected) throw std::runtime_error("the connection has ended");
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return **answer;
}

}  // namespace

void Game::SetUp() {
    SetFrameSeconds(0);
    Seed(1);
    PlayAsGuest();
    CatchUp();
    Wait(3);  // the curtain opens
}

void Game::TearDown() {
    // The hold is global: a handler left waiting would block the network's thread in the next test
    // too.
    ResumeNetwork();
}

void Game::Seed(unsigned seed) {
    // Sets the seed that `Frame` counts up from as well as the generator. With the generator
    // alone, the next frame would go back to the old sequence.
    SeedRandom(frameSeed = seed);
    RandomMgr::Random().SetPrevious(seed);
}

// --- time

void Game::Frame(double seconds) {
    HoldNetwork();
    ++frameSeed;
    SetFrameSeconds(seconds);
    RunFrame();
    SetFrameSeconds(0);
}

void Game::Wait(double seconds, double frameSeconds) {
    // Rounds because the quotient may fall just short: 0.7 / 0.1 is slightly less than 7 in
    // floating point, and cutting it off would lose a frame.
    for (long frames = std::lround(seconds / frameSeconds); frames > 0; --frames) Frame(frameSeconds);
}

void Game::WaitFor(const std::string& what, const std::function<bool()>& holds, double seconds) {
    // The condition is tested before the time left, so it still counts when it comes true in the
    // last frame. Each frame is followed by `CatchUp`, so conditions that depend on the server's
    // answers can come true as well.
    for (; !holds(); seconds -= kFrameSeconds) {
        if (seconds < 0) throw std::runtime_error("played in vain for " + what + " below " + Top());
        Frame();
        CatchUp();
    }
}

void Game::WaitForRest() {
    try {
        WaitFor("rest", [] { return WhatStillMoves().empty(); });
    } catch (const std::runtime_error&) {
        throw std::runtime_error("the board does not come to rest: " + WhatStillMoves());
    }
}

// --- fingers

Vec3 Game::MiddleOf(Point cell) {
    return MapMgr::GetWorldPosByPointCenter(cell);
}

Vec2 Game::OnScreen(Vec3 place) {
    return BoardCamera().WorldToScreen(place).XY();
}

void Game::LookAt(Vec3 one, Vec3 other) {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    // The camera goes to the middle between both places and keeps its z. Its size grows with their
    // distance but stays at 6.5 or more: places 20 apart in x and 4 in y give max(6.5, 10, 4) =
    // 10.
    const Vec2 span = (other - one).XY(), middle = one.XY() + span / 2;
    StopCamera();
    camera.SetOrthographicSize(std::max({6.5f, std::abs(span.x) * 0.5f, std::abs(span.y)}));
    camera.SetCameraPosition({middle.x, middle.y, camera.CameraPosition().z});
}

std::optional<Vec2> Game::Aim(const MapObject& object, std::optional<Vec3> alsoInView) {
    const Vec3 foot = object.Object().Position();
    LookAt(foot, alsoInView.value_or(foot));
    // Tries points around the object's foot in this order and takes the first where picking finds
    // this very object and no window lies above. The result holds only while the camera stays
    // where `LookAt` has put it.
    for (const Vec3 offset : {Vec3{0, 0.75f, 0},
                              {0, 1.2f, 0},
                              {0, 0.2f, 0},
                              {-0.5f, 0.8f, 0},
                              {0.5f, 0.8f, 0},
                              {-1.2f, 1.5f, 0},
                              {1.2f, 1.5f, 0},
                              {0, 2.2f, 0}}) {
        const Vec2 point = OnScreen(foot + offset);
        if (PickAt(BoardCamera(), point) == &object.Object() && !FirstWindowHit(point).object) return point;
    }
    return {};
}

void Game::Tap(Vec2 point) {
    Simulated::Press(point);
    // Press and release fall into separate frames, so the game sees both. Two halves make a tap
    // last one usual frame, 0.1 s.
    Frame(kFrameSeconds / 2);
    Simulated::Release();
    Frame(kFrameSeconds / 2);
}

bool Game::Tap(const MapObject& object) {
    const auto point = Aim(object);
    if (point) Tap(*point);
    return point.has_value();
}

bool Game::DoubleTap(const MapObject& object) {
    const auto point = Aim(object);
    // Aims once, so the second tap hits the same point even if the first has changed what lies
    // there.
    for (int taps = 0; point && taps < 2; ++taps) Tap(*point);
    return point.has_value();
}

void Game::Click(const Button& button) {
    Tap(Simulated::ScreenPointOf(button.Object()).value());
}

bool Game::Hold(const MapObject& object, Vec3 over) {
    // Brings the target into view too, because the finger can only move to points on the screen.
    // When this returns true the finger is still down, and the caller has to lift it.
    const auto point = Aim(object, over);
    if (!point) return false;
    Simulated::Press(*point);
    Frame();
    for (const float part : {0.5f, 1.0f}) {
        // The target's screen point is computed anew for each part, in case the camera has moved
        // during the frame before.
        Simulated::Move(*point + (OnScreen(over) - *point) * part);
        Frame();
    }
    return true;
}

bool Game::Drag(const MapObject& object, Point to) {
    if (!Hold(object, MiddleOf(to))) return false;
    Release();
    return true;
}

void Game::Release() {
    Simulated::Release();
    Frame();
}

void Game::Pan(Vec2 from, Vec2 to) {
    Simulated::Press(from);
    Frame();
    for (const float part : {0.5f, 1.0f}) {
        Simulated::Move(from + (to - from) * part);
        Frame();
    }
    Release();
}

void Game::Pinch(Vec2 middle, float fromGap, float toGap) {
    for (const float gap : {fromGap, (fromGap + toGap) / 2, toGap}) {
        // The first gap presses and the later ones move: from 100 to 300, the fingers go down 100
        // apart, then move to 200 and 300. The two gaps must differ, since a gap equal to
        // `fromGap` means a press.
        const auto touch = gap == fromGap ? &Simulated::Press : &Simulated::Move;
        touch(middle - Vec2(gap / 2, 0), 0);
        touch(middle + Vec2(gap / 2, 0), 1);
        Frame();
    }
    Simulated::Release(1);
    Release();
}

// --- maps and runs

void Game::LeaveForChapter(int chapter) {
    StopCamera();
    UIMgr::HideAllUI();
    GlobalVariable::SetGameState(GameState::LevelModel);
    ChapterModel::CurrentChapterIndex = chapter;
    MapMgr::LoadMapInitialzeData(nullptr, false, nullptr, nullptr, std::to_string(chapter));
    Until("the chapter", [] { return !MapMgr::isMapInitializeLoading; });
}

void Game::ComeHome() {
    StopCamera();
    UIMgr::HideAllUI();
    UIMgr::ShowUI("MainUI");
    // Earlier frames may have left the network held, and then the messages needed to get home
    // would not travel.
    ResumeNetwork();
    UntilPlaying();
    CatchUp();
}

void Game::Restart() {
    StopCamera();
    Life::AppPaused(true);
    Life::AppPaused(false);
    StartAgain();
    ResumeNetwork();
    UntilPlaying();
    CatchUp();
}

void Game::CutConnection() {
    Order("drop");
    // The client's network thread cannot notice the end of the connection while it is held. The
    // loop below waits for it without running a frame.
    ResumeNetwork();
    while (!NetMgr::DisconnectFlag()) std::this_thread::sleep_for(std::chrono::microseconds(100));
}

bool Game::Reconnect() {
    StopCamera();
    ResumeNetwork();
    Until("the notice", [] { return GameMgr::IsAutoReconnecting || Top() == "ReConnectUI"; });
    // Has to be read now, because the flag is false again in both cases once the game goes on.
    const bool isFetched = !GameMgr::IsAutoReconnecting;
    if (isFetched) ReconnectByHand();
    Until("the game", [] {
        return !GameMgr::IsAutoReconnecting && UIMgr::IsOpen("MainUI") &&
               LoginUIModel::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming;
    });
    if (isFetched)
        LocalCache::SaveAllMapObject();  // till its next full save the store knows the changes that were lost
    CatchUp();
    return isFetched;
}

// --- the server

void Game::CatchUp() {
    // Relies on answers coming in the order of the requests: when this one is answered, so is what
    // was sent before it.
    Ask<GameProto::Get_extend_data_response>(CmdProto::GetExtendData);
    Ask<GameProto::Get_extend_data_response>(CmdProto::GetExtendData);  // what the answers led to
}

void Game::ExpectAgreement() {
    // Merges and flights still under way would make the boards differ for a moment, so the
    // comparison waits for their end.
    WaitForRest();
    ExpectServerAgrees(Ask<GameProto::Login_data>(CmdProto::GetGameInfo));
    ExpectStoreAgrees();
}
