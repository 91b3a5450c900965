#pragma once

#include <optional>

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

class Label;
class MapObject;
class QelSlider;
struct ExchangeActivityGameData;

/// Shows on a notice board how many of the needed items the player has, and how much time is left.
class ExchangeActivityItemSlider : public Component {
public:
    void Refresh(int id, int timerID);
    void Step(float seconds) override;

    Ref<QelSlider> progress;  ///< how much of the festival's time has passed
    Ref<Label> remainTime, progressText;
    Ref<SceneObject> hourglass_1, hourglass_2;

private:
    void RunBar(float from, int secondsOfWholeBar);

    int timerID = -1;  ///< the timer that removes the notice board when the festival ends
    std::optional<int> shownSeconds;

    BOOST_DESCRIBE_CLASS(ExchangeActivityItemSlider, (Component),
                         (progress, remainTime, progressText, hourglass_1, hourglass_2), (), ())
};

/// A notice board on the home map, which belongs to one task of the exchange. It is removed at the latest when the
/// exchange ends.
class ExchangeItem : public Component {
public:
    static ExchangeItem& Of(const MapObject& board);  ///< throws if the object is no notice board

    void InitializeExchangeActivityItem(int taskID, int deleteTimeStamp);
    /// Sets up an object that was created for a new task.
    void UpdateGameDataDuringTheGame(int taskID, int deleteTimeStamp);
    void RefreshUIWithData(const ExchangeActivityGameData& gameData);
    /// Shows the current state of the object's task. Removes the object if the activity or the task no longer exists.
    void RefreshExchangeActivityItem(bool normal);
    void RequestServer_RemoveExchangeActivityItem();
    void ResetExchangeActivityItem();
    void OnExchangeActivityItemClick();

    int ExchangeActivityItemID() const { return use ? exchangeActivityItemID : 0; }
    int DeleteTimeStamp() const { return use ? deleteTimeStamp : 0; }  ///< server seconds
    int DeleteTimer() const { return deleteTimer; }

    Ref<ExchangeActivityItemSlider> exchangeActivityItemSlider;
    Ref<SceneObject> exchangeActivityItemIcon;  ///< picture of the item that the task needs
    Ref<SceneObject> completedIcon, interactingIcon;

private:
    MapObject& Board() const;
    /// Starts the timer that removes the object at the time `stamp`. Returns false if this time has already passed.
    bool StartDeleteTimer(int taskID, int stamp);
    void OpenDeleteTimer(float seconds);
    void TimerCallback();
    void RefreshExchangeSlider();
    void ShowOnly(const Ref<SceneObject>& shown);  ///< hides the other icons

    /// Empty when the object is reused. `ResetExchangeActivityItem` must not clear the task, because the animation of
    /// the exchange calls it while the notice board is still in use.
    UseRef use;
    int exchangeActivityItemID = 0;
    int deleteTimeStamp = 0;
    OwnedTimer deleteTimer;

    BOOST_DESCRIBE_CLASS(ExchangeItem, (Component),
                         (exchangeActivityItemSlider, exchangeActivityItemIcon, completedIcon, interactingIcon), (), ())
};
