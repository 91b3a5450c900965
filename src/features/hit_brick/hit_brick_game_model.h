#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

/// How far the player has come in the brick-breaker, and how long he may go on. The web service keeps both; nothing
/// is stored on the device.
class HitBrickGameModel : public Component {
public:
    static constexpr int kLevels = 10;
    static constexpr int playerScoreAdd = 1;  ///< what a won level counts

    static constinit inline int NowPlayerScore = 0;  ///< levels cleared
    static constinit inline bool IsCompleteHitBrickGame = false;
    static constinit inline int HitBrickGameId = 0;
    static constinit inline int timerIndex = 0;  ///< runs until the player's time is up
    static constinit inline Event<void()> Event_ScoreAdd;

    static int NextLevel() { return NowPlayerScore + playerScoreAdd; }
    static bool IsShowHitBrickGame(int nowLevel, std::string_view nowVersion);
    static void GameInitForServer(int RewardIndex, int TotalScore);
    /// Pays the level that was just won and leads on to the next.
    static void RewardRecieve();
    static void TakeVictory(int level);  ///< one that was accepted late, wherever the player is by now
    static void GetDurationTimer();
    static void ActivityHitBrickTimerFinish(int onlyId);
    /// Says that the activity has ended, and then leaves the game.
    static void ShowActivityOver();

    void Created() override;

private:
    void EventAddActivityLevelHandler();
    void EventDicRefreshHandler();

    BOOST_DESCRIBE_CLASS(HitBrickGameModel, (Component), (), (), ())
};
