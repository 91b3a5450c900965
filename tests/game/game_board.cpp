/*
 * Moves the camera, turns board places into screen points and performs simulated touches there.
 * Tapping, holding and dragging rest on Aim, which brings the object into view and probes for a
 * point where a finger would pick that very object. The point is valid just for the camera
 * position that Aim has set, so the touch follows directly. Other methods load maps or put new
 * objects on the home map. ExpectAgreement first lets the board rest and the messages settle, then
 * compares the client with the server's reply and with the local database.
 */
#include "game/game_board.h"

#include "core/app/global_variable.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/picking.h"
#include "engine/input/simulate.h"
#include "engine/ui/hit.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

Camera& BoardCamera() {
    return *CameraGestureMgr::Instance()->gameCamera;
}

}  // namespace

void GameBoard::StopCamera() {
    CameraGestureMgr::Instance()->shouldMoveAfterDragEnd = false;
}

Vec3 GameBoard::MiddleOf(Point cell) {
    return MapMgr::GetWorldPosByPointCenter(cell);
}

Vec2 GameBoard::OnScreen(Vec3 place) {
    return BoardCamera().WorldToScreen(place).XY();
}

// Centers the camera between the two places and picks a size that fits both. The glide is stopped
// first, or it could carry the camera away from the position set here.
void GameBoard::LookAt(Vec3 one, Vec3 other) {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const Vec2 span = (other - one).XY(), middle = one.XY() + span / 2;
    const Vec2 screen = GameWindow::Size();
    StopCamera();
    // The width counts in proportion to the screen's shape. On a 1080 by 1920 screen the factor is
    // 0.88 * 1920 / 1080 = 1.56, so places 10 apart horizontally need size 15.6, but 10 apart
    // vertically need just 10. On a wide screen the factor does not fall below 0.5. A single place
    // has span 0 and gets 6.5.
    camera.SetOrthographicSize(
        std::max({6.5f, std::abs(span.x) * std::max(0.5f, 0.88f * screen.y / screen.x), std::abs(span.y)}));
    camera.SetCameraPosition({middle.x, middle.y, camera.CameraPosition().z});
}

// Returns nothing if no probed point reaches the object. The camera has moved even then.
std::optional<Vec2> GameBoard::Aim(const MapObject& object, std::optional<Vec3> alsoInView) {
    const Vec3 foot = object.Object().Position();
    LookAt(foot, alsoInView.value_or(foot));
    // Offsets from the object's foot, tried in this order. The later ones reach further to the
    // sides and upwards, for objects whose middle is hidden behind a neighbor.
    for (const Vec3 offset : {Vec3{0, 0.75f, 0},
                              {0, 1.2f, 0},
                              {0, 0.2f, 0},
                              {-0.5f, 0.8f, 0},
                              {0.5f, 0.8f, 0},
                              {-1.2f, 1.5f, 0},
                              {1.2f, 1.5f, 0},
                              {0, 2.2f, 0}}) {
        const Vec2 point = OnScreen(foot + offset);
        if (!Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(point)) continue;
        // Two things can get in the way: another object on the board, which PickAt would return
        // instead, or a window above the board.
        if (PickAt(BoardCamera(), point) == &object.Object() && !FirstWindowHit(point).object) return point;
    }
    return {};
}

bool GameBoard::Tap(const MapObject& object) {
    const auto point = Aim(object);
    if (point) Game::Tap(*point);
    return point.has_value();
}

// Aims once and taps the same point twice, without checking again what is there after the first
// tap.
bool GameBoard::DoubleTap(const MapObject& object) {
    const auto point = Aim(object);
    for (int taps = 0; point && taps < 2; ++taps) Game::Tap(*point);
    return point.has_value();
}

// Leaves the finger down on success, so the caller must end the touch with Release. If it returns
// false, nothing was pressed.
bool GameBoard::Hold(const MapObject& object, Vec3 over) {
    const auto point = Aim(object, over);
    if (!point) return false;
    Simulated::Press(*point);
    Game::Frame();
    // The finger moves in two steps, each with its own frame, so that the game sees a drag and not
    // a jump. From x = 100 to x = 300 it passes 200. The target's screen point is computed anew in
    // each step, because the camera may have moved in between.
    for (const float part : {0.5f, 1.0f}) {
        Simulated::Move(*point + (OnScreen(over) - *point) * part);
        Game::Frame();
    }
    return true;
}

bool GameBoard::Drag(const MapObject& object, Point to) {
    if (!Hold(object, MiddleOf(to))) return false;
    Game::Release();
    return true;
}

// Two fingers lie left and right of the middle, half a gap away. Going from gap 100 to 200, they
// touch at 100, then move to 150 and 200. The two gaps must differ, because a step whose gap
// equals fromGap presses instead of moving.
void GameBoard::Pinch(Vec2 middle, float fromGap, float toGap) {
    for (const float gap : {fromGap, (fromGap + toGap) / 2, toGap}) {
        const auto touch = gap == fromGap ? &Simulated::Press : &Simulated::Move;
        touch(middle - Vec2(gap / 2, 0), 0);
        touch(middle + Vec2(gap / 2, 0), 1);
        Game::Frame();
    }
    // This finger goes up without a frame of its own, so the game sees both fingers lift in the
    // same frame.
    Simulated::Release(1);
    Game::Release();
}

void GameBoard::WaitForRest() {
    try {
        Game::WaitFor("rest", [] { return WhatStillMoves().empty(); });
    } catch (const std::runtime_error&) {
        // Replaces the general timeout message with one that names what is still moving.
        throw std::runtime_error("the board does not come to rest: " + WhatStillMoves());
    }
}

void GameBoard::LeaveForChapter(int chapter) {
    StopCamera();
    UIMgr::HideAllUI();
    GlobalVariable::SetGameState(GameState::LevelModel);
    MapIndex::CurrentChapterIndex = chapter;
    MapMgr::LoadMapInitialzeData(nullptr, false, nullptr, nullptr, std::to_string(chapter));
    Game::Until("the chapter", [] { return !MapMgr::isMapInitializeLoading; });
}

void GameBoard::ComeHome() {
    StopCamera();
    UIMgr::HideAllUI();
    UIMgr::ShowUI("MainUI");
    Game::UntilPlaying();
}

MapObject& GameBoard::Receive(std::vector<int> ids) {
    MapObject* ball = TrophyBallMgr::AddTrophyBall(Point{8, 4}, ids);
    // The report below is not told which object is new, so the ball has to be in this list before
    // it is sent.
    DataConvert::addTrophyBallList().push_back(ball);
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    Game::Wait(1);
    return *ball;
}

// Aim leaves the camera on the returned object, so it is in view for the next touch.
MapObject& GameBoard::Usable(int id) {
    for (MapObject* object : MapMgr::entityMapObjectDic()[id]) {
        if (object->IsUnLocked() && Aim(*object)) return *object;
    }
    throw std::runtime_error("the player has no " + std::to_string(id));
}

// An id appears as often as the balls contain it: a ball with 2, 2 and 5 adds three entries.
std::vector<int> GameBoard::InBalls() {
    std::vector<int> ids;
    for (const auto& ball : TrophyBallMgr::BaseCampTrophyBallList()) {
        const GameProto::Map_object_data record = DataConvert::GetMapObjectData(*ball);
        for (const auto& content : record.include_objects()) ids.push_back(static_cast<int>(content.id()));
    }
    return ids;
}

void GameBoard::ExpectAgreement() {
    WaitForRest();
    Game::CatchUp();
    // Shared with the callback, which may outlive this call if the reply comes late or not at all.
    const auto saved = std::make_shared<std::optional<GameProto::Login_data>>();
    NetMgr::Send(CmdProto::GetGameInfo,
                 [saved](int, const Reply& reply, bool) { *saved = reply.As<GameProto::Login_data>(); });
    Game::CatchUp();
    // Still empty if no reply came during CatchUp. The assertion then leaves the method before the
    // value is read.
    ASSERT_TRUE(*saved) << "the connection has ended";
    ExpectServerAgrees(**saved);
    ExpectStoreAgrees();
}
