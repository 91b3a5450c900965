#pragma once

#include <memory>
#include <string_view>

#include "core/player/player_state.h"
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

/// Ids of the player's amounts. `PlayerModel` ignores changes to `PhysicalStrengthCeiling` and to all ids above
/// `LingShi`.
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

/// Owns and changes the player's data.
class PlayerModel {
public:
    static PlayerData& Data();

    /// Raised at the start of `ChangePlayerData`, even if the change is then refused.
    static Event<void(PlayerDataType, int)> Event_CurrencyChange;

    /// Raised for experience that the player earns in a chapter, which counts as score there.
    static constinit Event<void(int)> Event_ChapterScoreEarned;

    /// Adds `count` to an amount, but raises gold and stone at most to their ceilings. Refuses to take more gold or
    /// action points than the player has; stone and gems can become negative.
    static void ChangePlayerData(PlayerDataType type, int count);
    /// Changes gold, stone, gems or experience, and reports the change to the server. Other types are only reported.
    /// Experience changes only on the home map: chapters add it to their score, and other maps ignore it.
    static void ChangePlayerDataSendServer(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                           int count);
    static void Request_UpdatePlayerData(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                         int count);

    static void UpdateTrophyMount(int trophy);
    /// If `changeCount` is true, the change is counted: the first one is free, and each later one costs gems.
    static void ModifyName(std::string_view name, bool changeCount);
    static void ModifyAvatarUrl(std::string_view url);
    /// Returns false if the player already uses this avatar and this frame. The caller must report the change to the
    /// server.
    static bool ChangeAvatarOrAvatarFrame(int avatarID, int frameID);

    /// Returns the amount of gold (type 1), stone (2) or gems (3), and 0 for other types.
    static int GetCurrencyCountByType(int type);
    static std::shared_ptr<Picture> GetSpriteByCurrencyType(int type, std::string_view atlasName);

    static void InitializeTableData();
    static void LoadGameDataFromServer(int goldCeiling, int stoneCeiling, const GameProto::Player_data& player,
                                       const GameProto::Essential_data& essential, const GameProto::AP_data& ap,
                                       int taskStar);
    static void LoadGameDataFromCache();

    static int MonsterLimit() { return monsterLimit; }          ///< maximum number of awake creatures
    static int PhysicalDiamond() { return physicalDiamond; }    ///< price of one action point in gems
    static int ModifyNameExpand() { return modifyNameExpand; }  ///< price of a new name in gems
    static int TotalTaskStar();                                 ///< maximum stars from all tasks and chapters

    static inline auto& IsMobileBinded = PlayerState<bool>();        ///< the account has a phone number
    static inline auto& IsMobileBindedUpdate = PlayerState<bool>();  ///< the phone number is old enough to be replaced
    static constinit bool IsUnlockRewardDiamonPlayed;  ///< the gems for unlocking the anniversary map were given

    /// row ids in the table of constants
    static const int Active_Monster_Limit, Physical_Diamond_Deal, ModifyName_Expend;

private:
    static constinit int monsterLimit, physicalDiamond, modifyNameExpand;
};
