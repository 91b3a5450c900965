#pragma once

#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "ui/animations/board_flights.h"
#include "ui/animations/board_motions.h"
#include "ui/animations/chapter_motions.h"
#include "ui/animations/creature_motions.h"
#include "ui/animations/icon_flights.h"
#include "ui/animations/idle_motions.h"
#include "ui/animations/island_order_motions.h"
#include "ui/animations/reward_motions.h"
#include "ui/animations/task_motions.h"
#include "ui/animations/tip_motions.h"
#include "ui/animations/unlock_motions.h"
#include "ui/animations/widget_motions.h"

/// All animations that features can start, one function for each. If the animated object is destroyed, its animation
/// ends without calling back. Animations of the board are defined in `map/motions/`, those of a feature in its folder:
/// call them only there and in later folders.
class AnimMgr : public Component,
                public WidgetMotions,
                public TipMotions,
                public IconFlights,
                public BoardFlights,
                public IslandOrderMotions,
                public ChapterMotions,
                public CreatureMotions,
                public TaskMotions,
                public UnlockMotions,
                public BoardMotions,
                public RewardMotions,
                public IdleMotions {
public:
    static AnimMgr& Instance() { return *instance; }

    void Created() override { instance = this; }
    void LateStep(float) override { ShowGains(); }

    // Curves from 0 to 1. The first two overshoot and then settle; the others accelerate until the end.
    Curve newbornAnimationCurve{{{0, 0}, {0.18f, 1.2f}, {0.38f, 0.9f}, {0.58f, 1.05f}, {0.78f, 1}}};
    Curve clickAnimationCurve{{{0, 0}, {0.14f, 1.35f}, {0.34f, 0.84f}, {0.54f, 1.07f}, {0.74f, 1}}};
    Curve falldownAnimationCurve{{{0, 0}, {1, 1, 2.6f}}};
    Curve purificationPowerFlyCurve{{{0, 0, 0, 0.3f}, {1, 1, 1.8f}}};

private:
    static constinit Ref<AnimMgr> instance;

    BOOST_DESCRIBE_CLASS(AnimMgr, (Component),
                         (newbornAnimationCurve, clickAnimationCurve, falldownAnimationCurve,
                          purificationPowerFlyCurve),
                         (), ())
};
