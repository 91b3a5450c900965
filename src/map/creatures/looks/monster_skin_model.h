#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "config/row.h"
#include "config/rows/monster_rows.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class Picture;
class SkeletonPlan;

namespace GameProto {
class Monster_skin_data;
}

/// The skin that a creature wears, and its effects.
struct MonsterUseSkin {
    float factor = 1;  ///< multiplies the creature's power
    int bulletId = 0;  ///< 0 keeps the creature's usual bullet
    int skinId = 0;
};

/// One skin of a creature type.
struct MonsterSingleSkin {
    int Id() const;
    int Rarity() const;
    bool IsWorn() const;

    int monsterType = 0;
    RowPtr<::MonsterSkinData> MonsterSkinData;
    bool state = false;  ///< true if the player owns the skin
    bool defaultSkin = false;
    bool choice = false;  ///< highlighted in the list of skins
};
using SkinPtr = std::shared_ptr<MonsterSingleSkin>;

/// All skins of a creature type.
struct MonsterSkinTypeData {
    int monsterType = 0;
    int choiceSkin = 0;                ///< id of the skin that is worn
    OrderedMap<int, SkinPtr> dataDic;  ///< by skin id; the default skin comes first
};

/// One row of the list of skins.
struct MonsterSkinUIData {
    std::vector<SkinPtr> list;
    int choiceIndex = -1;
};

/// The skins that the player owns, and those that the player's creatures wear. A creature's type is its id / 100, and
/// the id of its default skin is the type * 10.
class MonsterSkinModel {
public:
    static constexpr float S_AddPower = 1.1f, SS_AddPower = 1.3f;

    static void Initialize(const GameProto::Monster_skin_data& serverData);
    static void Clear();
    static OrderedMap<int, MonsterSkinTypeData>& dataDic();  ///< by creature type

    // --- owning and wearing
    /// Adds a skin that the server has given the player, and returns it; null for an unknown id.
    static SkinPtr AddSkin(int skinId);
    /// Puts the skin on all of the player's creatures of its type, and reports this to the server. Does nothing if the
    /// player does not own the skin.
    static void UseSkin(const MonsterSingleSkin& data);
    static void UpdateSkin_Server(int monsterType, int skinId);
    static bool GetSkinState(int skinId);  ///< true if the player owns the skin
    static bool IsUseDefaultSkin(int monsterType);
    static std::vector<RowPtr<MonsterSkinData>> GetSkinTypeData(int monsterType);

    /// Returns the factor by which any skin except the default one raises this creature's power.
    static float FactorOf(int creatureId);
    /// Multiplies the value by a skin's factor, and cuts off the decimals.
    static int Raised(int value, float factor) { return static_cast<int>(static_cast<float>(value) * factor); }

    // --- the player's own creatures
    static MonsterUseSkin GetUseSkin(int monsterId);
    static float GetSkinAdditionForSelf(int monsterType);
    static std::string GetUseSkinName(int monsterId);
    static std::string GetUseSkinDes(int monsterId);

    // --- another player's creatures; the last parameter maps each creature type to the skin that it wears
    static MonsterUseSkin GetSkinDataForOtherPlayer(int monsterId, int bulletId, const std::map<int, int>& useSkinList);
    /// Returns the large picture and the avatar.
    static std::pair<std::shared_ptr<Picture>, std::shared_ptr<Picture>> GetOtherPlayerMonsterSprite(
        int monsterId, const std::map<int, int>& skinDic);

    /// Returns the animated figure of a creature in this skin. If the skin has no figure, returns that of the default
    /// skin.
    static std::shared_ptr<SkeletonPlan> GetSkinSkeletonRes(int skinId, int mapobjectId);
    static void AddSkinSkeletonRes(int skinId, int mapobjectId, std::shared_ptr<SkeletonPlan> plan);

    // --- what the windows show
    static void SortSkinList();
    static std::vector<MonsterSkinUIData>& skinUIList();
    static constinit inline int msgSkinChoiceLevel = 2;

    static constinit inline Event<void()> Event_GetNewSkin, Event_ChangeSkin;
};
