#pragma once

#include <boost/describe/class.hpp>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "map/objects/producers/producer_books.h"

class SurvivalSlider;

/// The part of `MapObject` for objects with a limited life. At its end the object fades, and may leave another object
/// behind.
class TimedLife {
public:
    void SurvivalTimeInit();
    void SurvivalTimeInit(float time, bool sendToServer);
    void SurvivalTimeClear();
    void PutAway() { life = {}; }

    void StartSurvivalTurnOnTheTimer(float coolDownTime);
    void StopSurvivalTimer();
    void SurvivalTimeFinish();
    /// Call this when the object has faded. Removes it from the board, and creates the object that it leaves behind, if
    /// any.
    void DisappearAnimationFinish();
    void SurvivalOutPut(Vec3 position);

    int SurvivalTimer() const { return life.timer; }

    Event<void(int id)> Event_NaturalDeath;

    Ref<SurvivalSlider> survivalActivityItemSlider;

private:
    friend class ProducerBooks;
    /// Returns false if the object's life is not limited on this map.
    bool PrepareLife();
    void RefreshSurvivalSlider();

    ProducerTimer life;

    BOOST_DESCRIBE_CLASS(TimedLife, (), (survivalActivityItemSlider), (), ())
};
