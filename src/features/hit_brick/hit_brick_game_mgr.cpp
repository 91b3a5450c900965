/*
 * Runs the rounds of the brick-breaker: it sets up the field, the paddle and the first ball, moves
 * the power-ups, and decides when a round is lost or won. `GameInit` prepares a round with objects
 * that the game's window holds, and `Step` watches it until a check ends it. Balls and power-ups
 * come from pools that are made together with the field, so `SetFieldUp` must run before a ball is
 * requested. `ShowHomeMap` clears the round and turns the home camera on again.
 */
#include "features/hit_brick/hit_brick_game_mgr.h"

#include <algorithm>
#include <cmath>

#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/scene/life.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "features/hit_brick/field/baffle_move.h"
#include "features/hit_brick/field/ball_move.h"
#include "features/hit_brick/field/camera_follow.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/hit_brick_activity_ui.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "features/hit_brick/hit_brick_windows.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/pools/scene_object_pool.h"
#include "ui/rewards/reward_popup.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HitBrickGameMgr>;

namespace {
void HideIfOpen(std::string_view window) {
    if (UIMgr::IsOpen(window)) UIMgr::HideUI(window);
}

void ShowFieldInsteadOfHome(bool showsField) {
    if (CameraGestureMgr* home = CameraGestureMgr::Instance()) home->gameCamera->SetEnabled(!showsField);
    if (CameraFollow::instance) CameraFollow::instance->Switch(showsField);
    HitBrickGameMgr::Event_FieldShown(showsField);
}

std::unique_ptr<SceneObjectPool> PoolOf(std::string_view layout, SceneObject& field) {
    auto pool = std::make_unique<SceneObjectPool>(ResMgr::Load<Template>(layout), &field);
    pool->Parent()->SetLayer(field.Layer());
    return pool;
}
}  // namespace

HitBrickGameMgr::HitBrickGameMgr() = default;
HitBrickGameMgr::~HitBrickGameMgr() = default;

HitBrickGameMgr& HitBrickGameMgr::Ready() {
    // Creating the object must run `Created`, which sets `instance`, before the next line
    // dereferences it.
    if (!instance) Scene::KeepForever(ResMgr::Load<Template>("HitBrick")->Create());
    return *instance;
}

void HitBrickGameMgr::Created() {
    instance = this;
    isAlive = true;
    isBegin = false;
    InitObject();
}

void HitBrickGameMgr::GameInit() {
    HitBrickGameUICtrl& window = *HitBrickGameUICtrl::instance;
    // This comes first because the paddle needs the field, and `GetBall` needs both the field and
    // its pool.
    SetFieldUp();
    if (!window.baffle) window.baffle = &ResMgr::Load<Template>("Baffle")->Create();
    window.baffle->SetActive(true);
    auto& paddle = *window.baffle->Get<BaffleMove>();
    paddle.cellsInGame = window.cellsInGame;
    paddle.Init();

    // Do not create a ball for an empty field, or the player would win at once.
    if (MapLoad::instance->HasLevel()) {
        window.ball = GetBall();
        auto& ball = *window.ball->Get<BallMove>();
        ball.launchPos = paddle.LaunchPlace();
        // The first ball waits at the launch place, unlike those from `SendBall`, which are in
        // play at once.
        ball.isPlay = false;
        window.ball->SetPosition(ball.launchPos);
    }
    HideIfOpen("AllActivityUI");
    ShowFieldInsteadOfHome(true);
    InitObject();
}

void HitBrickGameMgr::SetFieldUp() {
    Ref<SceneObject>& field = HitBrickGameUICtrl::instance->cellsInGame;
    // A field from an earlier round gets its bricks back through `Init`. A new field loads its
    // level in `MapLoad::Created`, so it needs no such call.
    if (field) {
        field->SetActive(true);
        field->Get<MapLoad>()->Init();
        return;
    }
    field = &ResMgr::Load<Template>("CellsInGame")->Create();
    predictionBall = ResMgr::Load<Template>("PredictionBall");
    ballPool = PoolOf("Ball", *field);
    divisionSkillPool = PoolOf("Division", *field);
    addThreeBallsSkillPool = PoolOf("AddThreeBall", *field);
}

void HitBrickGameMgr::InitObject() {
    speed = 0.15f;
    skillMoveSpeed = 0.05f;
}

// Stops movement by setting the speeds to 0; `GameInit` restores them through `InitObject`.
void HitBrickGameMgr::StopObject() {
    speed = 0;
    skillMoveSpeed = 0;
}

void HitBrickGameMgr::ClearObject() {
    isAlive = true;
    isBegin = false;
    BallMove::RemovePredictionLine();
    // `std::exchange` empties each list before the loop starts, so the loop walks its own copy and
    // no list refers to a recycled object.
    for (const Ref<BallMove>& ball : std::exchange(originalBalls, {})) ballPool->RecycleInstance(&ball->Object());
    for (const auto& skill : std::exchange(divisionSkills, {})) divisionSkillPool->RecycleInstance(skill);
    for (const auto& skill : std::exchange(addThreeBallSkills, {})) addThreeBallsSkillPool->RecycleInstance(skill);

    HitBrickGameUICtrl* window = HitBrickGameUICtrl::instance.Get();
    if (!window) return;
    // recycle this ball separately, because `originalBalls` does not contain it until its first step
    if (window->ball && window->ball->IsActive()) ballPool->RecycleInstance(window->ball);
    if (window->baffle) window->baffle->SetActive(false);
    if (window->cellsInGame) window->cellsInGame->SetActive(false);
}

void HitBrickGameMgr::ShowHomeMap() {
    ClearObject();
    ShowFieldInsteadOfHome(false);
}

void HitBrickGameMgr::BackToMainWindow() {
    if (UIMgr::IsOpen("MainUI")) UIMgr::BackwardToUI("MainUI");
    HitBrickActivityUI::InitIfMade();
}

void HitBrickGameMgr::BackToActivityList() {
    HideIfOpen("HitBrickGameUI");
    HitBrickActivityUI::InitIfMade();
    UIMgr::ShowUI("AllActivityUI");
}

Ref<SceneObject> HitBrickGameMgr::GetBall() {
    const Ref<SceneObject> ball = ballPool->GetInstance();
    ball->Get<BallMove>()->cellsInGame = HitBrickGameUICtrl::instance->cellsInGame;
    return ball;
}

bool HitBrickGameMgr::IsInPlay(const BallMove& ball) const {
    return std::ranges::find(originalBalls, &ball, &Ref<BallMove>::Get) != originalBalls.end();
}

void HitBrickGameMgr::AddBall(BallMove& ball) {
    // A ball listed twice would be recycled twice by `ClearObject`.
    if (IsInPlay(ball)) return Debug::LogError("广告游戏致命错误: 球重复添加!");
    originalBalls.emplace_back(&ball);
}

void HitBrickGameMgr::LoseBall(BallMove& ball) {
    // The ball leaves the list before it is recycled, so the next `CheckIsGameOver` no longer
    // counts it.
    if (std::erase(originalBalls, Ref<BallMove>(&ball)) == 0)
        Debug::LogError("广告游戏致命异常：要回收的球不在球列表内!");
    ballPool->RecycleInstance(&ball.Object());
}

BallMove& HitBrickGameMgr::SendBall(Vec2 place, float angle, bool isDownMove) {
    auto& ball = *GetBall()->Get<BallMove>();
    ball.Object().SetPosition(place);
    ball.angleForCollisionSurface = angle;
    ball.isDownMove = isDownMove;
    ball.isLeftMove = true;
    ball.isPlay = true;
    // Lists the ball at once instead of at its first step. After a rescue in `Step`,
    // `CheckIsGameOver` runs right away and would otherwise find neither a ball nor a power-up.
    AddBall(ball);
    return ball;
}

void HitBrickGameMgr::SendThreeBalls() {
    const Vec2 paddle = BaffleMove::instance->Place();
    SendBall(paddle, 15, false);
    SendBall(paddle, 0.01f, false);
    SendBall(paddle, 15, true);
}

// Recycles power-ups that are caught or have left the field, and returns true at the first catch.
// Later ones in the list wait for the next call, so one call never reports two catches.
bool HitBrickGameMgr::CatchOne(Skills& falling, SceneObjectPool& pool) {
    constexpr float kHalfSkill = NewGlobalDef::skillSize / 2, kBeyondField = 14.400001f;
    for (auto skill = falling.begin(); skill != falling.end();) {
        const Vec2 place = (*skill)->Position().XY(), apart = place - BaffleMove::instance->Place();
        // Two boxes overlap if their centres are closer on both axes than the sum of their half
        // sizes. A power-up adds 0.52 / 2 = 0.26 to the paddle's half size.
        const bool isCaught = std::abs(apart.x) < kHalfSkill + BaffleMove::kHalfWidth &&
                              std::abs(apart.y) < kHalfSkill + BaffleMove::kHalfHeight;
        if (!isCaught && place.x <= kBeyondField) {
            ++skill;
            continue;
        }
        pool.RecycleInstance(*skill);
        // `erase` returns the next element, so the iterator must not be advanced here too.
        skill = falling.erase(skill);
        if (isCaught) return true;
    }
    return false;
}

bool HitBrickGameMgr::IsCovered() {
    if (RewardPopup::IsAnyShown()) return true;
    const auto orderOf = [](const UIBase& window) { return window.Object().Get<Canvas>()->SortingOrder(); };
    // Without a game window the loop doesn't run, and only reward popups count as cover.
    const UIBase* game = HitBrickGameUICtrl::instance.Get();
    // Compare the drawing order, because some windows that open during the game are drawn behind it.
    for (const UIBase* other = UIMgr::CurrentUI(); game && other && other != game; other = other->PreviousUI().Get()) {
        if (orderOf(*other) >= orderOf(*game)) return true;
    }
    return false;
}

void HitBrickGameMgr::Step(float seconds) {
    // Returning before `steps.Take` keeps the time spent under another window from moving the
    // power-ups.
    if (seconds <= 0 || IsCovered()) return;
    // The speed is a distance per step: at 0.05, two steps move a power-up by 0.1 along x.
    const Vec3 way{skillMoveSpeed * static_cast<float>(steps.Take(seconds)), 0};
    for (const Skills* falling : {&divisionSkills, &addThreeBallSkills}) {
        for (const Ref<SceneObject>& skill : *falling) skill->SetPosition(skill->Position() + way);
    }
    // Normally, the balls check whether the paddle catches a power-up. When no ball is left, check here.
    const bool needsRescue = originalBalls.empty() && !addThreeBallSkills.empty();
    if (needsRescue && CatchOne(addThreeBallSkills, *addThreeBallsSkillPool)) SendThreeBalls();
    // Power-ups move even when no round is running, but a round can only end after it has begun.
    if (!isAlive || !isBegin) return;
    CheckIsGameOver();
    CheckIsVectory();
}

/// Stops the game's time while the player is away and cannot move the paddle.
void HitBrickGameMgr::AppPaused(bool paused) {
    if (paused && UIMgr::IsOpen("HitBrickGameUI")) Life::WaitForReturn();
}

void HitBrickGameMgr::CheckIsGameOver() {
    // A falling three-ball power-up can still save the round, so it delays the defeat. If it
    // passes the paddle, `CatchOne` removes it beyond the field's edge, and this check ends the
    // round in the same step. `divisionSkills` has no say here.
    if (!originalBalls.empty() || !addThreeBallSkills.empty()) return;
    Debug::Log("广告游戏-打砖块-挑战失败");
    UIMgr::ShowUI("HitBrickGameOverUI");
    isAlive = false;
    isBegin = false;
    StopObject();
}

void HitBrickGameMgr::CheckIsVectory() {
    // Bricks that cannot break don't stand in the way of a victory.
    const auto isBreakable = [](CellInEditor* cell) { return cell->Data().isCollision && cell->Data().isDestory; };
    if (std::ranges::any_of(MapLoad::instance->cellInGameArray, isBreakable)) return;
    Debug::Log("广告游戏-打砖块-挑战成功");
    // Keeps the next step from finding the field cleared again and reporting the same victory
    // twice.
    isBegin = false;
    StopObject();
    using Model = HitBrickGameModel;
    // The level is read once and captured by value, so the victory is taken for the level that was
    // reported, even if `NextLevel` changes before the reply arrives.
    const int level = Model::NextLevel();
    HitBrickActivityUIModel::RequestUserDataConfigint(Model::HitBrickGameId, Model::playerScoreAdd, level,
                                                      [level] { Model::TakeVictory(level); });
}
