#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

/// The player's progress in the brick-breaker, and the time that is left. The web service keeps both; nothing is stored
/// on the device.
class HitBrickGameModel : public Component {
public:
    static constexpr int kLevels = 10;
    static constexpr int playerScoreAdd = 1;  ///< points for a won level

    static constinit inline int NowPlayerScore = 0;  ///< levels cleared
    static constinit inline bool IsCompleteHitBrickGame = false;
    static constinit inline int HitBrickGameId = 0;
    static constinit inline int timerIndex = 0;  ///< id of the timer that runs until the player's time is up
    static constinit inline Event<void()> Event_ScoreAdd;

    static int NextLevel() { return NowPlayerScore + playerScoreAdd; }
    static bool IsShowHitBrickGame(int nowLevel, std::string_view nowVersion);
    static void GameInitForServer(int RewardIndex, int TotalScore);
    /// Grants the reward of the level that was just won, and continues with the next one.
    static void RewardRecieve();
    /// Grants the reward of a victory that was accepted late. The player may have left the game since.
    static void TakeVictory(int level);
    static void GetDurationTimer();
    static void ActivityHitBrickTimerFinish(int onlyId);
    /// Shows that the activity has ended, and then leaves the game.
    static void ShowActivityOver();

    void Created() override;

private:
    void EventAddActivityLevelHandler();
    void EventDicRefreshHandler();

    BOOST_DESCRIBE_CLASS(HitBrickGameModel, (Component), (), (), ())
};
