/*
 * Animates a pickup on the map, and makes a click on one pickup collect all of them.
 */
#include "features/festival/happiness/happy_score_item.h"

#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"

template class RegisterClass<HappyScoreItem>;

void HappyScoreItem::Created() {
    receiveButton->clicked.Add(&PoolMgr_HappyScoreItem::CollectAllHappyScoreItem);
}

void HappyScoreItem::Init(int newScore) {
    score = newScore;
    star->Play(0, "appear", false);
    // The timer lasts as long as the appear track, then starts the looping idle animation.
    timer = TimerMgr::OpenOneTimerWithSecond(star->TrackEnd(0), {this, [this] { star->Play(0, "idle", true); }});
}
