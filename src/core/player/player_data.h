#pragma once

#include <any>
#include <string>
#include <string_view>

#include "engine/base/event.h"

class ResultTable;

namespace GameProto {
class AP_data;
class Essential_data;
class Player_data;
}  // namespace GameProto

/// The player: name, level, currencies and action points. There is one, which `PlayerModel` keeps and changes;
/// everybody else reads it and listens to its events. Events of amounts carry the difference, all others the new value,
/// and they come after the value has changed.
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
    Event<void()> Event_LevelChanged;  ///< once for each level
    Event<void()> Event_TrophyCountChanged;
    Event<void()> Event_AvatarDataChanged;
    Event<void(int)> Event_TaskStarCountChanged;
    Event<void(int)> Event_LeagueIDChenged;
    Event<void(const std::string&)> Event_AvatarUrlChanged;
    Event<void(int)> Event_LingShiCountChanged;

    int UserID() const;  ///< 0 before the login; any thread may ask
    const std::string& UserName() const { return userName; }
    void SetUserName(std::string_view name);  ///< blocked words are hidden
    int AvatarID() const;
    int AvatarBoxID() const;
    int AvatarAndAvatarBox() const { return avatarAndAvatarBox; }  ///< both ids in one number
    void SetAvatarAndAvatarBox(int packed);
    const std::string& AvatarUrl() const { return avatarUrl; }
    void SetAvatarUrl(std::string_view url);

    int Level() const { return level; }
    int CurrentExp() const { return currentExp; }  ///< within the level
    void SetCurrentExp(int exp);                   ///< raises the level as far as it reaches
    int VipLevel() const { return vipLevel; }
    int VipScore() const { return vipScore; }  ///< within the VIP level
    void SetVipScore(int score);               ///< only upwards; raises the VIP level as far as it reaches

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
    /// Lets nobody spend so much of the gold, stone or gems, and tells nobody. False for other currencies.
    bool Withhold(int currency, int amount);
    int LingShi() const { return lingshi; }
    void SetLingShi(int amount);
    int TaskStar() const { return taskStar; }
    void SetTaskStar(int stars);  ///< only upwards
    int TrophyCount() const { return trophyCount; }
    void SetTrophyCount(int count);

    int CurrentAP() const { return currentAP; }
    void SetCurrentAP(int points);  ///< below the ceiling they recover by and by
    int APCeiling() const { return apCeiling; }
    int ApRecoverTime() const { return apRecoverTime; }            ///< seconds for one point
    int ApRecoverTimestamp() const { return apRecoverTimestamp; }  ///< server second of the next point; 0: none is due
    int ApTimer() const { return apTimer; }

    int LeagueId() const { return leagueId; }  ///< 0: none
    void SetLeagueId(int id);
    int ChangeNameCount() const { return changeNameCount; }
    void SetChangeNameCount(int count) { changeNameCount = count; }
    int OfflineTime() const { return offlineTime; }
    void SetOfflineTime(int serverSecond) { offlineTime = serverSecond; }

    /// Fill the record without an event; subscribers stay. A new login does so again.
    void InitializeServerData(int newGoldCeiling, int newStoneCeiling, const GameProto::Player_data& player,
                              const GameProto::Essential_data& essential, const GameProto::AP_data& ap, int stars);
    void InitializeCacheData(const ResultTable& table);

    /// The last steps of both loads: what the VIP level allows, and the points regained while the player was away.
    void InitializeVIPData();
    void InitializeAP();

    /// Applies what the VIP level grants; each level adds its own bonus to the ceilings held.
    void RefreshRelateOfVIP();
    void OpenAPTimer();
    void CallBack_APTimerOver(const std::any& = {});

private:
    void ReachLevel(int newLevel);
    void RecoverNextAP();
    static void OfferNoviceWelfare(int newLevel);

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
    int apTimer = 0, apRecoverTime = 0, apRecoverTimestamp = 0;
    int lingshi = 0;
    int highestVipLevel = 0, highestLevel = 0;  // of the tables
};
