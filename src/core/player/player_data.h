#pragma once

#include <any>
#include <string>
#include <string_view>

#include "core/time/owned_timer.h"
#include "engine/base/event.h"

class ResultTable;
enum class DMDataID : int;

namespace GameProto {
class AP_data;
class Essential_data;
class Player_data;
}  // namespace GameProto

/// The player's name, level, currencies and action points. Change amounts through `PlayerModel`, which applies their
/// limits. The events of gold, stone, gems, fireworks, stars and `LingShi` pass the difference; all others pass the new
/// value, or nothing.
class PlayerData {
public:
    Event<void(int)> Event_GoldChange;
    Event<void(int)> Event_GoldCeilingChanged;
    Event<void(int)> Event_StoneChange;
    Event<void(int)> Event_StoneCeilingChanged;
    Event<void(int)> Event_DiamondChange;
    Event<void(int)> Event_FireworkChange;  ///< raised by the firework activity
    Event<void(int)> Event_ActionPowerChanged;
    Event<void(int)> Event_VIPLevelChange;
    Event<void(int)> Event_VIPScoreChange;
    Event<void(const std::string&)> Event_UserNameChange;
    Event<void()> Event_LevelChanged;  ///< raised once for each level gained
    /// Raised with each new level before `Event_LevelChanged`, whose handlers may queue guides. Use it to queue a
    /// window that must not cover them.
    static constinit Event<void(int level)> Event_LevelReached;
    /// Raised after `Event_LevelChanged`, for logs and analytics.
    static constinit Event<void(int level)> Event_LevelRecorded;
    static constinit Event<void(int vipLevel)> Event_VipLevelRecorded;  ///< the same for `Event_VIPLevelChange`
    Event<void()> Event_TrophyCountChanged;
    Event<void()> Event_AvatarDataChanged;
    Event<void(int)> Event_TaskStarCountChanged;
    Event<void(int)> Event_LeagueIDChenged;
    Event<void(const std::string&)> Event_AvatarUrlChanged;
    Event<void(int)> Event_LingShiCountChanged;

    int UserID() const;  ///< 0 before the login; may be called on any thread
    const std::string& UserName() const { return userName; }
    void SetUserName(std::string_view name);  ///< replaces blocked words by "***"
    int AvatarID() const;
    int AvatarBoxID() const;
    int AvatarAndAvatarBox() const { return avatarAndAvatarBox; }  ///< both ids packed into one number
    void SetAvatarAndAvatarBox(int packed);
    const std::string& AvatarUrl() const { return avatarUrl; }
    void SetAvatarUrl(std::string_view url);

    int Level() const { return level; }
    int CurrentExp() const { return currentExp; }  ///< points within the current level
    void SetCurrentExp(int exp);                   ///< also raises the level if the points suffice
    int VipLevel() const { return vipLevel; }
    int VipScore() const { return vipScore; }  ///< points within the current VIP level
    void SetVipScore(int score);               ///< ignores lower scores; raises the VIP level if the score suffices

    int CurrentGold() const { return currentGold; }
    void SetCurrentGold(int gold);
    int GoldCeiling() const { return goldCeiling; }
    void SetGoldCeiling(int ceiling);
    int CurrentStone() const { return currentStone; }
    void SetCurrentStone(int stone);
    int StoneCeiling() const { return stoneCeiling; }
    void SetStoneCeiling(int ceiling);
    int CurrentGem() const { return currentGem; }
    void SetCurrentGem(int gem);
    /// Subtracts a reserved price from gold, stone or gems without raising an event. A negative amount gives the price
    /// back. Returns false for other currencies.
    bool Withhold(DMDataID currency, int amount);
    int LingShi() const { return lingshi; }
    void SetLingShi(int amount);
    int TaskStar() const { return taskStar; }
    void SetTaskStar(int stars);  ///< cannot decrease
    int TrophyCount() const { return trophyCount; }
    void SetTrophyCount(int count);

    int CurrentAP() const { return currentAP; }
    /// also starts the recovery timer, or stops it if the points have reached the ceiling
    void SetCurrentAP(int points);
    int APCeiling() const { return apCeiling; }
    int ApRecoverTime() const { return apRecoverTime; }  ///< seconds in which one action point recovers
    /// server time in seconds at which the next action point recovers; 0 or outdated while the points are full
    int ApRecoverTimestamp() const { return apRecoverTimestamp; }
    int ApTimer() const { return apTimer; }

    int LeagueId() const { return leagueId; }  ///< 0 if none
    void SetLeagueId(int id);
    int ChangeNameCount() const { return changeNameCount; }
    void SetChangeNameCount(int count) { changeNameCount = count; }
    int OfflineTime() const { return offlineTime; }
    void SetOfflineTime(int serverSecond) { offlineTime = serverSecond; }

    /// These two functions load the player's data at login, without raising events.
    void InitializeServerData(int newGoldCeiling, int newStoneCeiling, const GameProto::Player_data& player,
                              const GameProto::Essential_data& essential, const GameProto::AP_data& ap, int stars);
    void InitializeCacheData(const ResultTable& table);

    /// Sets the ceiling and the recovery time of the action points to those of the VIP level. Call `InitializeAP`
    /// afterwards to add the points that have recovered.
    void InitializeVIPData();
    void InitializeAP();

    /// Applies the benefits of the VIP level. Call only once for each new level, because every call adds to the
    /// ceilings of gold and stone.
    void RefreshRelateOfVIP();
    void OpenAPTimer();
    void CallBack_APTimerOver(const std::any& = {});

private:
    void ReachLevel(int newLevel);
    void RecoverNextAP();

    std::string userName, avatarUrl;
    int currentGold = 0, goldCeiling = 0;
    int currentStone = 0, stoneCeiling = 0;
    int currentGem = 0;
    int currentAP = 0, apCeiling = 0;
    int level = 0, currentExp = 0;
    int vipLevel = 0, vipScore = 0;
    int leagueId = 0;
    int changeNameCount = 0;
    int offlineTime = 0;
    int trophyCount = 0;
    int avatarAndAvatarBox = 6553700;  // avatar 100, frame 100
    int taskStar = 0;
    OwnedTimer apTimer;
    int apRecoverTime = 0, apRecoverTimestamp = 0;
    int lingshi = 0;
    int highestVipLevel = 0, highestLevel = 0;  // highest levels in the tables
};
