#pragma once

#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Skeleton;
class SkinPostionMsg;
class YokeEffect;

/// One look of a creature.
struct MapObjectSkinData {
    MapObjectSkinData() = default;
    /// Takes the anchors from below the figure, and its present place as the one where it rests.
    explicit MapObjectSkinData(Skeleton& figure);

    Ref<Skeleton> skeletonAnimation;
    Ref<SkinPostionMsg> skinPostionMsg;  ///< none: the anchors stay where they are
    Vec3 entityNodeInitPos;
};

/// The looks of a creature. Its usual one has the skin id object type * 10.
class SkinWearer {
public:
    /// Nothing happens for a skin that it doesn't have, nor, with `judgment`, for the one that it shows.
    void SwitchMonsterSkin(int skinId, bool judgment);
    void FindSkins();  ///< fills `skinList`
    void ListSkins();  ///< fills `skinDic` from it and shows the usual figure
    void InitBossMonsterSkin();
    static void SetSkeletonAnimationMix(Skeleton& figure);
    /// The number in a figure's name, "anything_SKINID" or "anything_SKINID_anything".
    static std::optional<int> SkinIdIn(std::string_view name);

    /// The figures directly below its node: the usual one, then one for each other skin.
    std::vector<Ref<Skeleton>> skinList;
    std::map<int, MapObjectSkinData> skinDic;
    int currentSkinId = 0;
    std::vector<Ref<YokeEffect>> yokeEffectList;  ///< of its bonds, during a battle
};
