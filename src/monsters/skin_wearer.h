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

/// One skin of a creature.
struct MapObjectSkinData {
    MapObjectSkinData() = default;
    /// Reads the anchors below the figure, and stores the figure's current position as its resting position.
    explicit MapObjectSkinData(Skeleton& figure);

    Ref<Skeleton> skeletonAnimation;
    Ref<SkinPostionMsg> skinPostionMsg;  ///< if null, the anchors stay where they are
    Vec3 entityNodeInitPos;
};

/// Lets a creature wear different skins. The id of its default skin is the object type * 10.
class SkinWearer {
public:
    /// Shows the creature in this skin. Does nothing if the creature does not have the skin or, with `judgment`, if it
    /// already wears it.
    void SwitchMonsterSkin(int skinId, bool judgment);
    void FindSkins();  ///< fills `skinList`
    void ListSkins();  ///< fills `skinDic` from `skinList` and shows the default skin
    void InitBossMonsterSkin();
    static void SetSkeletonAnimationMix(Skeleton& figure);
    /// Returns the skin id in a figure's name, "anything_SKINID" or "anything_SKINID_anything".
    static std::optional<int> SkinIdIn(std::string_view name);

    /// The figures directly below the creature's node: the default skin, then one for each other skin.
    std::vector<Ref<Skeleton>> skinList;
    std::map<int, MapObjectSkinData> skinDic;
    int currentSkinId = 0;
    std::vector<Ref<YokeEffect>> yokeEffectList;  ///< effects of the creature's bonds, during a battle
};
