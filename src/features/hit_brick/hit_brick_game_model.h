#pragma once

#include <string_view>

#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

/// The player's progress in the brick-breaker, which the web service stores.
class HitBrickGameModel : public Component {
public:
    static constexpr int kLevels = 10;
    static constexpr int playerScoreAdd = 1;  ///< points for a won level

    static constinit inline int NowPlayerScore = 0;  ///< levels cleared
    static constinit inline bool IsCompleteHitBrickGame = false;
    static constinit inline int HitBrickGameId = 0;
    static constinit inline OwnedTimer timerIndex;  ///< id of the timer for the end of the activity
    static constinit inline Event<void()> Event_ScoreAdd;

    static int NextLevel() { return NowPlayerScore + playerScoreAdd; }
    static bool IsShowHitBrickGame(int nowLevel, std::string_view nowVersion);
    static void GameInitForServer(int RewardIndex, int TotalScore);
    /// Grants the reward of the level that was just won, stops the game, shows the victory window, and advances
    /// `NextLevel`. Call this only while the game's window is open.
    static void RewardRecieve();
    /// Call this when the service has recorded a victory. Grants the level's reward once, even if the player has won
    /// the level several times or has left the game.
    static void TakeVictory(int level);
    static void GetDurationTimer();
    static void ActivityHitBrickTimerFinish(int onlyId);
    /// Tells the player that the activity has ended. When the player closes this message, returns to the main window.
    static void ShowActivityOver();

    void Created() override;

private:
    void EventAddActivityLevelHandler();
    void EventDicRefreshHandler();

    BOOST_DESCRIBE_CLASS(HitBrickGameModel, (Component), (), (), ())
};
