/*
 * Places pickups on the map and turns them into icons that fly to wherever the score is visible.
 * The flight's target is looked up among the open windows, with the main screen's festival button
 * as the last choice. A pickup is recycled as soon as its flight starts, and `MoveOverCallBack`
 * finishes the job on arrival with a sound, an effect and the rolling number. No points are added
 * here; the numbers are read from the model's total.
 */
#include "features/festival/happiness/pool_mgr_happy_score_item.h"

#include "assets/sound/sound_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/happy_forward_ui_ctrl.h"
#include "features/festival/happiness/happy_score_item.h"
#include "features/festival/happiness/prize_draw_ui_ctrl.h"
#include "features/festival/month_main_contrl.h"
#include "features/festival/monthly_activity_model.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

constinit int PoolMgr_HappyScoreItem::maxPlayCount = 0;
constinit OwnedTimer PoolMgr_HappyScoreItem::timer;

namespace {
constexpr std::size_t kMostOnTheMap = 50;
constexpr int kSoundsInARow = 6;
constexpr float kQuietSeconds = 3, kRollSeconds = 1;

constinit ItemsInUse<HappyScoreItem> pickups;

/// A place where the score is shown: collected points fly to `icon`, and `number` counts up to the new score. Either
/// may be null.
struct ScoreDisplay {
    Ref<Label> number;
    Ref<SceneObject> icon;

    void Roll() const {
        if (!number) return;
        AnimMgr::PlayNumberAnimation(*number, AnimMgr::ShownNumber(*number), HappyForwardModel::totalScore,
                                     kRollSeconds);
    }
};

ScoreDisplay PrizeDraw() {
    const auto* window = UIMgr::GetUI<PrizeDrawUICtrl>("PrizeDrawUI");
    return window ? ScoreDisplay{window->scoreText, &window->scoreIconImage->Object()} : ScoreDisplay();
}
ScoreDisplay HappinessBoard() {
    const auto* window = UIMgr::GetUI<HappyForwardUICtrl>("HappyForwardUI");
    return window ? ScoreDisplay{window->scoreText, &window->scoreImage->Object()} : ScoreDisplay();
}
// The festival button has no score label, so `Roll` does nothing for this display.
ScoreDisplay MainScreen() {
    const auto* door = MonthMainContrl::Find(MonthlyActivityType::HappyForward);
    return door ? ScoreDisplay{{}, &door->activityButton->Object()} : ScoreDisplay();
}

ScoreDisplay BoardOrMainScreen() {
    const ScoreDisplay board = HappinessBoard();
    return board.icon ? board : MainScreen();
}
ScoreDisplay TopmostDisplay() {
    const ScoreDisplay draw = PrizeDraw();
    return draw.icon ? draw : BoardOrMainScreen();
}

// Reads the pickup's score and position at once, so the caller can recycle it right after. Without
// an icon, the flight goes to the origin.
void FlyTo(const ScoreDisplay& display, const HappyScoreItem& pickup) {
    MSTipFlyMgr::HappyPlayFlyAnimations("score_icon", pickup.score, pickup.Object().Position(),
                                        display.icon ? display.icon->Position() : Vec3(), MSTipFlyType::MapToUI,
                                        &PoolMgr_HappyScoreItem::MoveOverCallBack);
}
}  // namespace

ComponentPool<HappyScoreItem>& PoolMgr_HappyScoreItem::HappyScoreItemPool() {
    return SharedPool<HappyScoreItem>();
}

Ref<HappyScoreItem> PoolMgr_HappyScoreItem::GetHappyScoreItem(int score, Vec3 position) {
    SoundMgr::PlayHFScoreAppear();
    const Ref<HappyScoreItem> item = pickups.Get();
    const float aside = RandomFloat(-1, 1);
    item->Object().SetPosition({position.x + aside, position.y + RandomFloat(0.5f, 1.5f), 0});
    item->Init(score);
    // The new pickup is already counted here, so the 51st is the first to fly off because of the
    // limit. The returned item may then be recycled already.
    const bool flies =
        pickups.All().size() > kMostOnTheMap || UIMgr::IsOpen("HappyForwardUI") || UIMgr::IsOpen("PrizeDrawUI");
    if (flies) CollectOneHappyScoreItem(item);
    return item;
}

void PoolMgr_HappyScoreItem::CollectOneHappyScoreItem(const Ref<HappyScoreItem>& item) {
    // Without the main window the pickup stays on the map, unlike in `CollectAllHappyScoreItem`,
    // which then recycles the pickups without a flight.
    if (!UIMgr::IsOpen("MainUI")) return;
    FlyTo(TopmostDisplay(), *item);
    RecycleOneHappyScoreItem(item);
}

void PoolMgr_HappyScoreItem::CollectAllHappyScoreItem() {
    if (UIMgr::IsOpen("MainUI")) {
        const ScoreDisplay display = BoardOrMainScreen();
        display.Roll();
        for (const Ref<HappyScoreItem>& item : pickups.All()) FlyTo(display, *item);
    }
    RecycleAllHappyScoreItem();
}

void PoolMgr_HappyScoreItem::RecycleOneHappyScoreItem(const Ref<HappyScoreItem>& item) {
    pickups.RecycleOne(item);
}

void PoolMgr_HappyScoreItem::RecycleAllHappyScoreItem() {
    pickups.RecycleAll();
}

void PoolMgr_HappyScoreItem::MoveOverCallBack(MSTipFlyMessage&) {
    PlayCollectSound();
    const ScoreDisplay board = HappinessBoard(), display = TopmostDisplay();
    // Only the topmost display rolls its number. If the board is open along with the draw window,
    // its label is set directly so that it doesn't keep an old score.
    if (PrizeDraw().icon && board.icon) board.number->SetText(TextOf(HappyForwardModel::totalScore));
    if (!display.icon) return;
    display.Roll();
    VFXMgr::PlayGetResourceVFX(display.icon->Position(), SortingLayerDef::UI_EFFECT);
}

// The seventh sound raises the count above 6 and starts a pause of 3 seconds. Until the timer
// ends, arrivals are silent; then the count restarts at 0. Gaps between sounds don't reset it.
void PoolMgr_HappyScoreItem::PlayCollectSound() {
    if (TimerMgr::IsTimerOpen(timer)) return;
    SoundMgr::PlayHFScoreColletc();
    if (++maxPlayCount > kSoundsInARow) {
        timer = TimerMgr::OpenOneTimerWithSecond(kQuietSeconds, &PoolMgr_HappyScoreItem::TimerOverCallback);
    }
}

void PoolMgr_HappyScoreItem::TimerOverCallback() {
    maxPlayCount = 0;
}
