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

/// The skin that a creature wears and what it does.
struct MonsterUseSkin {
    float factor = 1;  ///< of its power
    int bulletId = 0;  ///< 0: its usual bullet
    int skinId = 0;
};

/// One look of a creature type.
struct MonsterSingleSkin {
    int Id() const;
    int Rarity() const;
    bool IsWorn() const;

    int monsterType = 0;
    RowPtr<::MonsterSkinData> MonsterSkinData;
    bool state = false;  ///< the player owns it
    bool defaultSkin = false;
    bool choice = false;  ///< highlighted in the list of skins
};
using SkinPtr = std::shared_ptr<MonsterSingleSkin>;

/// The looks of one creature type.
struct MonsterSkinTypeData {
    int monsterType = 0;
    int choiceSkin = 0;                ///< the one that is worn
    OrderedMap<int, SkinPtr> dataDic;  ///< by skin id, the usual one first
};

/// One row of the list of skins.
struct MonsterSkinUIData {
    std::vector<SkinPtr> list;
    int choiceIndex = -1;
};

/// Which skins the player owns and his creatures wear. A creature type is its id / 100; its usual skin is the type
/// * 10.
class MonsterSkinModel {
public:
    static constexpr float S_AddPower = 1.1f, SS_AddPower = 1.3f;

    static void Initialize(const GameProto::Monster_skin_data& serverData);
    static void Clear();
    static OrderedMap<int, MonsterSkinTypeData>& dataDic();  ///< by creature type

    // --- owning and wearing
    /// Null for an unknown id. Whoever grants the skin tells the server.
    static SkinPtr AddSkin(int skinId);
    /// Nothing happens unless the player owns it.
    static void UseSkin(const MonsterSingleSkin& data);
    static void UpdateSkin_Server(int monsterType, int skinId);
    static bool GetSkinState(int skinId);  ///< owned
    static bool IsUseDefaultSkin(int monsterType);
    static std::vector<RowPtr<MonsterSkinData>> GetSkinTypeData(int monsterType);

    /// What any skin but the usual one makes of this creature's power.
    static float FactorOf(int creatureId);

    // --- the player's own creatures
    static MonsterUseSkin GetUseSkin(int monsterId);
    static float GetSkinAdditionForSelf(int monsterType);
    static std::string GetUseSkinName(int monsterId);
    static std::string GetUseSkinDes(int monsterId);

    // --- another player's creatures; the map gives his skin for each creature type
    static MonsterUseSkin GetSkinDataForOtherPlayer(int monsterId, int bulletId, const std::map<int, int>& useSkinList);
    /// The picture and the avatar.
    static std::pair<std::shared_ptr<Picture>, std::shared_ptr<Picture>> GetOtherPlayerMonsterSprite(
        int monsterId, const std::map<int, int>& skinDic);

    /// How a creature moves in this skin; in its usual one when it has no figure for it.
    static std::shared_ptr<SkeletonPlan> GetSkinSkeletonRes(int skinId, int mapobjectId);
    static void AddSkinSkeletonRes(int skinId, int mapobjectId, std::shared_ptr<SkeletonPlan> plan);

    // --- what the windows show
    static void SortSkinList();
    static std::vector<MonsterSkinUIData>& skinUIList();
    static constinit inline int msgSkinChoiceLevel = 2;

    static constinit inline Event<void()> Event_GetNewSkin, Event_ChangeSkin;
};

/// A skin's texts come in blocks of 100, with one for each level of its creature.
const std::string& SkinText(int textId, int level);
