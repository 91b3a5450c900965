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

/// The amounts that `PlayerModel` can change. Missing numbers belong to other features.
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

/// Owns the player's data, which only this class may change. Changes apply at once and are reported to the server
/// later.
class PlayerModel {
public:
    static PlayerData& Data();

    /// Raised before each change, even if the change is then refused.
    static Event<void(PlayerDataType, int)> Event_CurrencyChange;

    /// Changes an amount within its limits. Gold and action points never fall below 0.
    static void ChangePlayerData(PlayerDataType type, int count);
    /// Changes an amount that the server stores as well, and reports the change with its reason. The report contains
    /// the whole change, even if a limit has reduced it here. Experience counts only on the home map; in a chapter it
    /// becomes score.
    static void ChangePlayerDataSendServer(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                           int count);
    static void Request_UpdatePlayerData(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                         int count);

    static void UpdateTrophyMount(int trophy);
    /// If `changeCount` is true, the change is counted, and costs gems from the second time on.
    static void ModifyName(std::string_view name, bool changeCount);
    static void ModifyAvatarUrl(std::string_view url);
    /// Returns false if the player already uses this avatar and this frame. The caller must inform the server.
    static bool ChangeAvatarOrAvatarFrame(int avatarID, int frameID);

    /// Returns the amount of gold (type 1), stone (2) or gems (3), and 0 for other types.
    static int GetCurrencyCountByType(int type);
    static std::shared_ptr<Picture> GetSpriteByCurrencyType(int type, std::string_view atlasName);

    static void InitializeTableData();
    static void LoadGameDataFromServer(int goldCeiling, int stoneCeiling, const GameProto::Player_data& player,
                                       const GameProto::Essential_data& essential, const GameProto::AP_data& ap,
                                       int taskStar);
    static void LoadGameDataFromCache();

    static int MonsterLimit() { return monsterLimit; }          ///< creatures that can be awake at a time
    static int PhysicalDiamond() { return physicalDiamond; }    ///< gems for one action point
    static int ModifyNameExpand() { return modifyNameExpand; }  ///< gems for a new name
    static int TotalTaskStar() { return totalTaskStar; }        ///< stars that all tasks and chapters together can give

    static constinit bool IsMobileBinded;              ///< the account has a phone number
    static constinit bool IsMobileBindedUpdate;        ///< the phone number is old enough to be replaced
    static constinit bool IsUnlockRewardDiamonPlayed;  ///< the gems for unlocking the anniversary map were given

    /// row ids in the table of constants
    static const int Active_Monster_Limit, Physical_Diamond_Deal, ModifyName_Expend;

private:
    static constinit int monsterLimit, physicalDiamond, modifyNameExpand, totalTaskStar;
};
