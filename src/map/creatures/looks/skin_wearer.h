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
    /// Create this before the figure's floating animation starts, because it stores the figure's position.
    explicit MapObjectSkinData(Skeleton& figure);

    Ref<Skeleton> skeletonAnimation;
    /// positions of the shadow, the health bar and so on in this skin; may be null
    Ref<SkinPostionMsg> skinPostionMsg;
    Vec3 entityNodeInitPos;
};

/// Lets a creature wear different skins. The id of its default skin is the object type * 10.
class SkinWearer {
public:
    /// Shows this skin if the creature has it. If `judgment` is true, does nothing when the skin is already shown.
    void SwitchMonsterSkin(int skinId, bool judgment);
    void FindSkins();  ///< fills `skinList`
    void ListSkins();  ///< fills `skinDic` from `skinList` and shows the default skin
    void InitBossMonsterSkin();
    static void SetSkeletonAnimationMix(Skeleton& figure);
    /// Returns the skin id in a figure's name, "anything_SKINID" or "anything_SKINID_anything".
    static std::optional<int> SkinIdIn(std::string_view name);

    int CurrentSkinId() const { return currentSkinId; }
    bool HasSkins() const { return !skinDic.empty(); }  ///< true after `ListSkins`
    bool HasSkin(int skinId) const { return skinDic.contains(skinId); }
    void AddYokeEffect(YokeEffect& effect);
    void PutAway();  ///< returns the effects of the creature's bonds

private:
    /// One figure for each skin. The default skin comes first.
    std::vector<Ref<Skeleton>> skinList;
    std::map<int, MapObjectSkinData> skinDic;
    int currentSkinId = 0;
    /// visual effects of the creature's active bonds; only during a battle
    std::vector<Ref<YokeEffect>> yokeEffectList;
};
