#pragma once

#include "engine/ui/rectangle.h"
#include "ui/pools/items_in_use.h"

class SkeletonPlan;
struct SkeletonAnimationTime;
struct TimeFormData;

// Widgets that several features place on the map or in windows. Each widget class has one pool for the whole game, and
// a front end that is named after the class. For example, for a class PlantItem:
//     PoolMgr_PlantItem::GetPlantItem()             takes an active widget from the pool; the caller places it
//     PoolMgr_PlantItem::RecycleOnePlantItem(item)  puts it back; doing so twice is harmless
//     PoolMgr_PlantItem::RecycleAllPlantItem()      puts all back, for example when the player leaves a map
//     PoolMgr_PlantItem::PlantItemPool()            the pool itself
// The front ends are templates, so that only their callers need the header of the widget.

/// Defines three functions: one takes a widget from the pool, the others put back one widget or all.
#define TAKE_AND_RECYCLE(get, recycleOne, recycleAll) \
public:                                               \
    static Ref<Item> get() {                          \
        return by_##get.Get();                        \
    }                                                 \
    static void recycleOne(const Ref<Item>& item) {   \
        by_##get.RecycleOne(item);                    \
    }                                                 \
    static void recycleAll() {                        \
        by_##get.RecycleAll();                        \
    }                                                 \
                                                      \
private:                                              \
    static constinit inline ItemsInUse<Item> by_##get

#define FRONT_END(Name, Class)                                              \
    class Class;                                                            \
    template <class Item>                                                   \
    class FrontEndOf##Class {                                               \
        TAKE_AND_RECYCLE(Get##Class, RecycleOne##Class, RecycleAll##Class); \
                                                                            \
    public:                                                                 \
        static ComponentPool<Item>& Class##Pool() {                         \
            return SharedPool<Item>();                                      \
        }                                                                   \
    };                                                                      \
    using Name = FrontEndOf##Class<Class>

FRONT_END(PoolMgr_FoxWorkingItem, FoxWorkingItem);
FRONT_END(PoolMgr_MiracleCollectIconItem, MiracleCollectIconItem);
FRONT_END(PoolMgr_MiraclePlacementItem, MiraclePlacementItem);
FRONT_END(PoolMgr_MSEntranceGuideTip, MSEntranceGuideTip);
FRONT_END(PoolMgr_MSMiracleSkeleton, MSMiracleSkeleton);
FRONT_END(PoolMgr_MSPlayerIconItem, MSPlayerIconItem);
FRONT_END(PoolMgr_MSSlider, MSSlider);
FRONT_END(PoolMgr_MSSpecialItem, MSSpecialItem);
FRONT_END(PoolMgr_MSTipFlyWorld, MSTipFlyWorld);
FRONT_END(PoolMgr_MSWorkerAnimation, MSWorkerAnimation);
FRONT_END(PoolMgr_ObjectGradeStar, ObjectGradeStar);
FRONT_END(PoolMgr_PlantItem, PlantItem);
FRONT_END(PoolMgr_PrizeItem, PrizeItem);
FRONT_END(PoolMgr_PrizeItemLine, PrizeItemLine);
FRONT_END(PoolMgr_RewardIconItem, RewardIconItem);
FRONT_END(PoolMgr_RichTextLabel, RichTextLabel);
FRONT_END(PoolMgr_SeatSpriteItem, SeatSpriteItem);
FRONT_END(PoolMgr_SpriteIconItem, SpriteIconItem);

/// Arrows for three purposes. They share a pool, but are recycled separately.
template <class Item>
class FrontEndOfMSGuideArrowTip {
    TAKE_AND_RECYCLE(GetMSGuideArrowTip, RecycleOneMSGuideArrowTip, RecycleAllMSGuideArrowTip);
    TAKE_AND_RECYCLE(GetCropOutputTip, RecycleOneCropOutputTip, RecycleAllCropOutputTip);
    TAKE_AND_RECYCLE(GetTreasureTip, RecycleOneTreasureTip, RecycleAllTreasureTip);

public:
    static ComponentPool<Item>& MSGuideArrowTipPool() { return SharedPool<Item>(); }
};
using PoolMgr_MSGuideArrowTip = FrontEndOfMSGuideArrowTip<class MSGuideArrowTip>;

/// Texts that rise from the map. Debug labels are the same widgets, but are recycled separately.
template <class Item>
class FrontEndOfRichTextGameLabel {
    TAKE_AND_RECYCLE(GetRichTextGameLabel, RecycleOneRichTextGameLabel, RecycleAllRichTextGameLabel);
    TAKE_AND_RECYCLE(GetDebugLabel, RecycleOneDebugLabel, RecycleAllDebugLabel);

public:
    static ComponentPool<Item>& RichTextGameLabelPool() { return SharedPool<Item>(); }
};
using PoolMgr_RichTextGameLabel = FrontEndOfRichTextGameLabel<class RichTextGameLabel>;

/// Icons that fly over windows. They start in the middle of their parent.
template <class Item>
class FrontEndOfMSTipFlyUI {
public:
    static ComponentPool<Item>& MSTipFlyUIPool() { return SharedPool<Item>(); }
    static Ref<Item> GetMSTipFlyUI(SceneObject* parent) {
        const Ref<Item> item = taken.Get();
        item->Object().SetParent(parent, Keep::World);
        item->Object().GetRectangle()->SetAnchoredPosition({});
        return item;
    }
    static void RecycleOneMSTipFlyUI(const Ref<Item>& item) { taken.RecycleOne(item); }
    static void RecycleAllMSTipFlyUI() { taken.RecycleAll(); }

private:
    static constinit inline ItemsInUse<Item> taken;
};
class MSTipFlyUI;
using PoolMgr_MSTipFlyUI = FrontEndOfMSTipFlyUI<MSTipFlyUI>;
template <>
inline SceneObject* RestingPlace<MSTipFlyUI>() {
    return CommonObjectMgr::UIRoot();
}

/// Animations that mark two locked areas of the island: one is sold for real money, the other comes with the glory
/// pass.
template <class Item>
class FrontEndOfMSMapUnlockSkeleton {
public:
    static ComponentPool<Item>& MSMapUnlockSkeletonPool() { return SharedPool<Item>(); }
    static Ref<Item> GetMSMapUnlockSkeleton() { return taken.Get(); }
    static Ref<Item> GetMSMapUnlockGemSkeleton() { return Mark(mSMapUnlockGemSkeleton, 1, {-16.41f, 13.79f, 0}); }
    static Ref<Item> GetMSMapUnlockGlorySkeleton() { return Mark(mSMapUnlockGlorySkeleton, 2, {21.1f, 18.04f, 0}); }
    static void RecycleOneMSMapUnlockSkeleton(Ref<Item> item) {
        if (item == mSMapUnlockGemSkeleton) mSMapUnlockGemSkeleton = nullptr;
        if (item == mSMapUnlockGlorySkeleton) mSMapUnlockGlorySkeleton = nullptr;
        taken.RecycleOne(item);
    }
    static void RecycleAllMSMapUnlockSkeleton() {
        mSMapUnlockGemSkeleton = mSMapUnlockGlorySkeleton = nullptr;
        taken.RecycleAll();
    }

    static constinit inline Ref<Item> mSMapUnlockGemSkeleton, mSMapUnlockGlorySkeleton;

private:
    static Ref<Item> Mark(Ref<Item>& mark, int kind, Vec3 place) {
        if (!mark) mark = taken.Get();
        mark->Object().SetLocalPosition(place);
        mark->Init(kind);
        return mark;
    }

    static constinit inline ItemsInUse<Item> taken;
};
using PoolMgr_MSMapUnlockSkeleton = FrontEndOfMSMapUnlockSkeleton<class MSMapUnlockSkeleton>;

#undef FRONT_END
#undef TAKE_AND_RECYCLE

/// Keeps the durations of skeletons' animations, so that each is calculated only once.
class PoolMgr_SkeletonAnimationTime {
public:
    /// Returns null if `plan` is null. All skins of a creature get the durations of the skin that was asked for first.
    static std::shared_ptr<SkeletonAnimationTime> GetSkeletonAnimationTime(const std::shared_ptr<SkeletonPlan>& plan);
};

/// Not used at present. Countdowns to a fixed moment.
class PoolMgr_TimeFormData {
public:
    static GenericPool<TimeFormData>& TimeFormDataPool();
    static std::shared_ptr<TimeFormData> GetTimeFormData();
    static void RecycleOneTimeFormData(const std::shared_ptr<TimeFormData>& item);  ///< also stops the countdown
    static void RecycleAllTimeFormData();
};
