#pragma once

#include <boost/describe/class.hpp>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class ExchangeActivityItemSlider;
class SceneObject;
class SurvivalSlider;
struct ExchangeActivityGameData;

/// The part of `MapObject` for objects with a limited life. At its end the object fades, and may leave another object
/// behind.
class Mortal {
public:
    void SurvivalTimeInit();
    void SurvivalTimeInit(float time, bool sendToServer);
    void SurvivalTimeClear();
    void PutAway();

    void StartSurvivalTurnOnTheTimer(float coolDownTime);
    void StopSurvivalTimer();
    void SurvivalTimeFinish();
    /// Call this when the object has faded. Removes it from the board, and creates the object that it leaves behind, if
    /// any.
    void DisappearAnimationFinish();
    void SurvivalOutPut(Vec3 position);

    int SurvivalTimer() const { return survivalTimer; }
    void SetSurvivalTimer(int timer);  ///< also updates the slider

    Event<void(int id)> Event_NaturalDeath;

    Ref<SurvivalSlider> survivalActivityItemSlider;

private:
    friend class ProducerBooks;
    /// Returns false if the object's life is not limited on this map.
    bool PrepareLife();

    bool isSurvivalMapObject = false;
    int survivalTimer = -1;
    float survivalTimeOutTime = 0;            ///< seconds left of `survivalTimer` while it is paused
    float survivalTimeOutTimeBrokenLine = 0;  ///< whole seconds left of `survivalTimer` at the last save

    BOOST_DESCRIBE_CLASS(Mortal, (), (survivalActivityItemSlider), (), ())
};

/// An object on the home map that belongs to one task of the monthly exchange. It is removed at the latest when the
/// exchange ends.
class ExchangeItem {
public:
    void InitializeExchangeActivityItem(int taskID, int deleteTimeStamp);
    /// Sets up an object that was created for a new task.
    void UpdateGameDataDuringTheGame(int taskID, int deleteTimeStamp);
    void RefreshUIWithData(const ExchangeActivityGameData& gameData);
    /// Shows the current state of the object's task. Removes the object if the activity or the task no longer exists.
    void RefreshExchangeActivityItem(bool normal);
    void RequestServer_RemoveExchangeActivityItem();
    void ResetExchangeActivityItem();
    void OnExchangeActivityItemClick();

    int ExchangeActivityItemID() const { return exchangeActivityItemID; }
    void SetExchangeActivityItemID(int taskID) { exchangeActivityItemID = taskID; }
    int DeleteTimeStamp() const { return deleteTimeStamp; }  ///< server seconds
    void SetDeleteTimeStamp(int stamp) { deleteTimeStamp = stamp; }
    int DeleteTimer() const { return deleteTimer; }

    Ref<ExchangeActivityItemSlider> exchangeActivityItemSlider;
    Ref<SceneObject> exchangeActivityItemIcon;  ///< picture of the item that the task needs
    Ref<SceneObject> completedIcon, interactingIcon;

private:
    /// Starts the timer that removes the object at the time `stamp`. Returns false if this time has already passed.
    bool StartDeleteTimer(int taskID, int stamp);
    void OpenDeleteTimer(float seconds);
    void TimerCallback();
    void RefreshExchangeSlider();
    void ShowOnly(const Ref<SceneObject>& shown);  ///< hides the other icons

    int exchangeActivityItemID = 0;
    int deleteTimeStamp = 0;
    int deleteTimer = -1;

    BOOST_DESCRIBE_CLASS(ExchangeItem, (),
                         (exchangeActivityItemSlider, exchangeActivityItemIcon, completedIcon, interactingIcon), (), ())
};

/// The part of `MapObject` for objects that disappear after a time.
class TimedLife : public Mortal, public ExchangeItem {
    BOOST_DESCRIBE_CLASS(TimedLife, (Mortal, ExchangeItem), (), (), ())
};
