#pragma once

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/motion/tween.h"
#include "map/objects/object_enums.h"

class ClickToCollectTip;
class Material;
class Skeleton;
class Sprite;
struct DeadLandData;

/// How an object looks: its colours on locked, dead and cured land, its place in the drawing order, its small idle
/// movements and the tip over it.
class ObjectDisplay {
public:
    /// Name of a sorting layer, and the order in it.
    using Layer = std::pair<std::string, int>;
    /// The sorting layer, the order in this layer and the node name of each part.
    struct Layers {
        std::vector<std::string> layerNames;
        std::vector<int> sortingOrders;
        std::vector<std::string> nameList;
    };

    // --- colours, depending on the state of the cell
    void DisplayAsLock(const DeadLandData* data = nullptr);
    void DisplayAsUnlockButDead(const DeadLandData* deadLandData, bool keepVegetationColor = false);
    void DisplayAsUnLockAndCured();
    /// Sets the hue, saturation and brightness of all parts; (0, 1, 1) shows the original colours.
    void SetColorValues(float hue, float saturation, float value);
    void SetMapObjectAlpa(float alpa);  ///< fades an object of the island; does nothing on other maps

    // --- colours of vegetation and seal locks
    void RefreshVegetationMat(int hue, float saturation, float brightness);
    void RefreshVegetationMat();
    void RefreshSealLockMat(const DeadLandData* data, float value);

    /// Shows the object only as a grey outline. The anniversary map uses this to preview the item that unlocks the next
    /// area.
    void ChangeMaterialToFillOutline();
    void RevertMaterialToDefault();

    // --- drawing order
    Layer GetLayer() const;
    Layer GetSortingLayer() const { return GetLayer(); }
    void SetMapObjectSortingLayer(std::string_view layerName, int sortingOrder);
    Layers GetSortingLayers() const;
    void SetMapObjectSortingLayers(const std::vector<std::string>& layerNames, const std::vector<int>& sortingOrders,
                                   const std::vector<std::string>& nameList);
    void UpdateMapObjectItemLayer();  ///< updates the drawing order of an island object's widgets

    // --- movements
    void InitEffect();           ///< plays the particles for a newly created or bought object
    void EntityAnimationInit();  ///< plays a new object's pop-up animation
    void EntityIdleAnimationStart();
    void EntityIdleAnimationPause();
    void EntityIdleAnimationEnd();
    void ResetEntityIdleAnimationInterval();
    /// Schedules the next idle movement, if the object has one and stands on cells.
    void AwaitIdleAnimation();
    void PlayIdleAnimation();     ///< plays the animation of a creature at rest, which also floats
    void PlayCollectAnimation();  ///< plays the animation of a creature at work
    void PauseFloating() { floatingAnim.Pause(); }
    void StopFloating() { floatingAnim.Kill(); }
    bool HasFloatingAnim() const { return floatingAnim.IsAlive(); }
    IdleAnimType EnityIdleAnimation() const { return PlayingEnityIdleAnimation; }
    /// Stops the small idle movements, and shows the object at its usual place and size.
    void StopEntityIdleAnimation();
    void OnFloatingAnimTweenKilled() { floatingAnim = {}; }

    // --- tips
    void ShowMapObjectTip(SenceTipEnum type);
    void ShowTipText(std::string_view text, SenceTipEnum type);
    void HideTip();
    const Ref<ClickToCollectTip>& Tip() const { return clickToCollectTip; }
    void ShowChapterTip(std::string_view text, SenceTipEnum type);  ///< for a chapter's tutorial
    void HideChapterTip();
    const Ref<ClickToCollectTip>& ChapterTip() const { return chapterTip; }
    Vec3 TipMountPosition() const;  ///< in world coordinates
    bool ShouldShowGodTip() const { return shouldShowGodTip; }
    void SetShouldShowGodTip(bool show) { shouldShowGodTip = show; }
    bool IsMagicBookTip() const { return isMagicBookTip; }
    void SetIsMagicBookTip(bool isBook) { isMagicBookTip = isBook; }

    /// Switches the object's touch box on or off, if it has one.
    void SetTouchable(bool touchable);
    Skeleton* MeshRender() const;  ///< the object's first skeleton

    // --- effects that follow the object
    void ShowSight();  ///< shows for a moment that the player has sent a creature to this object
    void MoveSights(Vec2 position);
    const std::vector<Ref<SceneObject>>& DoublePFXList() const { return doublePFXList; }
    /// The effect that is shown while the object flies; null if there is none.
    const Ref<SceneObject>& TrailEffectVFX() const { return trailEffectVFX; }
    void SetTrailEffectVFX(SceneObject* effect) { trailEffectVFX = effect; }

    void FindNodes();  ///< finds the parts of a new object
    void PutAway();
    void ResetColours();  ///< also hides the tip of a god

    // The object's parts. They belong to it for good, except that a creature's skin brings its own.
    Ref<SceneObject> entityNode;  ///< the node that shows the object; its name is the object's id
    Ref<SceneObject> shadowNode;
    Vec3 entityNodeInitPos;
    Ref<Sprite> entitySprite;
    Ref<Skeleton> skeletonAnimation;        ///< the skeleton of a creature
    Ref<Skeleton> objectSkeletonAnimation;  ///< the skeleton on `entityNode`
    Ref<SceneObject> tipMountPosition, godTip;

    BOOST_DESCRIBE_CLASS(ObjectDisplay, (), (skeletonAnimation, tipMountPosition, godTip), (), ())

private:
    friend class ObjectSteps;
    Drawable* Body() const;  ///< the sprite or skeleton that draws the object
    void IdleAnimationIsDue();
    void ShowIslandTurf(std::string_view bareLand);
    void PlayBirthEffect();
    ClickToCollectTip& TakeTip();
    void ShowProducerHint(int rule, int textId);

    Ref<SceneObject> entityVFXNode;
    Vec3 shadowNodeInitScale{1, 1, 1};
    Ref<ClickToCollectTip> clickToCollectTip, chapterTip;
    Ref<SceneObject> trailEffectVFX;
    std::vector<Ref<SceneObject>> doublePFXList;  ///< target markers after a double tap, which follow the object
    /// Parts of a land piece that are shown again, at these positions, when the piece returns to its pool. Currently
    /// always empty.
    std::vector<std::pair<Ref<SceneObject>, Vec3>> wallDict;
    Tween floatingAnim;  ///< a creature's floating movement
    IdleAnimType PlayingEnityIdleAnimation = IdleAnimType::stop;
    bool shouldShowGodTip = false;
    std::shared_ptr<Material> defaultMaterial;
    Ref<Drawable> outlined;
    Tween magicBookTip;
    float entityIdleAnimationInterval = 0;
    double idleAnimationDue = -1;  ///< start of the next idle movement on the board's clock, in seconds; -1 if none
    bool isMagicBookTip = false;
};
