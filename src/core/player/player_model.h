#pragma once

#include <memory>
#include <string_view>

#include "engine/base/event.h"

class Picture;
class PlayerData;

namespace GameProto {
class AP_data;
class Essential_data;
class Player_data;
enum AFFECT_MATERIAL_TYPE : int;
enum MATERIAL_TYPE : int;
}  // namespace GameProto

/// What `PlayerModel` can change. The gaps are other features' amounts.
enum class PlayerDataType : int {
    CurrentGold = 1,
    CurrentStone = 2,
    CurrentGem = 3,
    CurrentExp = 4,
    TrophyMount = 5,
    VIPScore = 6,
    GoldCeiling = 7,
    StoneCeiling = 8,
    CurrentPhysicalStrength = 9,
    PhysicalStrengthCeiling = 10,
    TaskStar = 11,
    LingShi = 17,
    MSExp = 18,
    MSStrenght = 19,
    HappyLottery = 20,
    HappyLotteryCoin = 21,
};

/// Keeps the player's record and is the one way to change it. Changes count at once; the server hears of them later.
class PlayerModel {
public:
    static PlayerData& Data();

    /// Comes before anything has changed, also for changes that are then refused.
    static Event<void(PlayerDataType, int)> Event_CurrencyChange;

    /// Adds to an amount within its limits. A gold or action point amount never falls below 0.
    static void ChangePlayerData(PlayerDataType type, int count);
    /// Changes an amount that the server keeps. It hears of that with the reason, even if a limit cut it down.
    /// Experience counts only on the home map; in a chapter it is score.
    static void ChangePlayerDataSendServer(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                           int count);
    static void Request_UpdatePlayerData(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                         int count);

    static void UpdateTrophyMount(int trophy);
    /// A counted change costs gems from the second time on.
    static void ModifyName(std::string_view name, bool changeCount);
    static void ModifyAvatarUrl(std::string_view url);
    /// False when the player wears both already. The caller tells the server.
    static bool ChangeAvatarOrAvatarFrame(int avatarID, int frameID);

    /// 1 gold, 2 stone, 3 gems; of anything else 0.
    static int GetCurrencyCountByType(int type);
    static std::shared_ptr<Picture> GetSpriteByCurrencyType(int type, std::string_view atlasName);

    static void InitializeTableData();
    static void LoadGameDataFromServer(int goldCeiling, int stoneCeiling, const GameProto::Player_data& player,
                                       const GameProto::Essential_data& essential, const GameProto::AP_data& ap,
                                       int taskStar);
    static void LoadGameDataFromCache();

    static int MonsterLimit() { return monsterLimit; }          ///< creatures that can be awake at a time
    static int PhysicalDiamond() { return physicalDiamond; }    ///< gems for full action points
    static int ModifyNameExpand() { return modifyNameExpand; }  ///< gems for a new name
    static int TotalTaskStar() { return totalTaskStar; }        ///< stars that all tasks and chapters have to give

    static constinit bool IsMobileBinded;              ///< the account has a phone number
    static constinit bool IsMobileBindedUpdate;        ///< which is so old that it may be replaced
    static constinit bool IsUnlockRewardDiamonPlayed;  ///< the gems for the way to the anniversary map were given

    static const int Active_Monster_Limit, Physical_Diamond_Deal, ModifyName_Expend;  ///< rows of the constants

private:
    static constinit int monsterLimit, physicalDiamond, modifyNameExpand, totalTaskStar;
};
