#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/event.h"
#include "protocol/forward.h"

class Picture;
class SkeletonPlan;

/// The skin that a creature wears and what it does.
struct MonsterUseSkin {
    float factor = 1;  ///< of its power
    int bulletId = 0;
    int skinId = 0;
};

/// The skins of one creature type.
struct MonsterSkinTypeData {
    int monsterType = 0;
    int choiceSkin = 0;  ///< the one that is worn
};

/// Which skins the player's creatures wear. A creature type is its id / 100; its usual skin is the type * 10.
class MonsterSkinModel {
public:
    static std::map<int, MonsterSkinTypeData>& dataDic();  ///< by creature type
    static void Clear();
    static MonsterUseSkin GetUseSkin(int monsterId);
    /// `useSkinList` gives that player's skin for each creature type.
    static MonsterUseSkin GetSkinDataForOtherPlayer(int monsterId, int bulletId, const std::map<int, int>& useSkinList);
    /// The picture and the avatar of another player's creature, in the skin that this player has chosen.
    static std::pair<std::shared_ptr<Picture>, std::shared_ptr<Picture>> GetOtherPlayerMonsterSprite(
        int monsterId, const std::map<int, int>& skinDic);
    static bool IsUseDefaultSkin(int monsterType);
    static std::string GetUseSkinName(int monsterId);
    /// How a creature moves in this skin.
    static std::shared_ptr<SkeletonPlan> GetSkinSkeletonRes(int skinId, int mapobjectId);

    static void Initialize(const GameProto::Monster_skin_data& data);

    static bool GetSkinState(int /*skinId*/) { return false; }  // STUB
    static constinit inline Event<void()> Event_GetNewSkin;
};
