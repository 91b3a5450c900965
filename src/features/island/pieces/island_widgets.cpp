// The widgets of `IslandPiece`.

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/ui/canvas.h"
#include "features/island/balls/ms_special_item.h"
#include "features/island/miracles/miracle_collect_icon_item.h"
#include "features/island/miracles/ms_miracle_skeleton.h"
#include "features/island/miracles/seat_sprite_item.h"
#include "features/island/orders/ms_player_icon_item.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/pieces/reward_icon_item.h"
#include "map/objects/widgets/board_canvas.h"
#include "map/objects/widgets/object_grade_star.h"
#include "map/objects/widgets/sprite_icon_item.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "ui/pools/pool_mgr.h"

namespace {

/// True if the widget is still attached to `owner`. The pool may have taken it back.
template <class Widget>
bool HangsOn(const Ref<Widget>& widget, const MapObject& owner) {
    // A reference that is set is not proof enough: a pooled widget may meanwhile hang on another
    // object, so its place in the scene is tested too.
    return widget && widget->Object().IsBelow(owner.Object());
}

// Where a widget goes, relative to its parent. The parent has to be the owner's object or lie
// below it; otherwise `HangsOn` stays false and every call to `Hang` takes another widget from the
// pool.
struct Place {
    SceneObject* parent;
    Vec3 position;
    float scale = 1;
};

/// Takes a widget from its pool and hangs it on `owner`. Returns false if it already hangs there.
template <class Widget>
bool Hang(Ref<Widget>& widget, const MapObject& owner, Ref<Widget> (*take)(), const Place& place) {
    // The result tells the caller whether the widget is fresh and still needs its one-time setup.
    // An old reference that no longer hangs here is simply overwritten, not recycled, because the
    // widget may already serve another object.
    if (HangsOn(widget, owner)) return false;
    widget = take();
    SceneObject& node = widget->Object();
    node.SetParent(place.parent, Keep::Local);
    // Scale and position are both set each time, since a widget from the pool can still carry the
    // values of its last use.
    node.SetLocalScale({place.scale, place.scale, place.scale});
    node.SetLocalPosition(place.position);
    return true;
}

MSGuideArrowTip& HangArrow(Ref<MSGuideArrowTip>& arrow, const MapObject& owner) {
    Hang(arrow, owner, PoolMgr_MSGuideArrowTip::GetMSGuideArrowTip, {&owner.Object(), {}});
    return *arrow;
}

SpriteIconItem& HangSprite(Ref<SpriteIconItem>& icon, const MapObject& owner, Vec3 position, std::string_view picture,
                           std::string_view atlas) {
    // The picture is loaded only for a fresh icon. While the icon hangs, a call with another
    // picture or position changes nothing, so the icon has to be given back first.
    if (Hang(icon, owner, PoolMgr_SpriteIconItem::GetSpriteIconItem, {&owner.Object(), position}))
        icon->sprite->SetPicture(UISpriteAtlasMgr::LoadSprite(picture, atlas));
    return *icon;
}

template <class Widget>
void GiveBack(Ref<Widget>& widget, const MapObject& owner, void (*recycle)(const Ref<Widget>&)) {
    // Recycles only a widget that still hangs on this owner, so one that the pool has handed to
    // another object is not pulled away from it. The reference is dropped either way, which makes
    // a second call harmless.
    if (HangsOn(widget, owner)) recycle(widget);
    widget = nullptr;
}

void LayBehind(const SpriteIconItem& icon, const MapObject& owner) {
    icon.sprite->SetSortingLayer(GlobalVariable::ObjectBGLayer);
    // One below the object's own order, in the background layer: an object at order 10 gets its
    // ground at 9.
    icon.sprite->SetSortingOrder(owner.GetLayer().second - 1);
}

void LiftCanvas(const Component& widget, const MapObject& owner, int by) {
    // `ShowOnBoard` supplies the canvas, which then takes the object's layer and an order raised
    // by `by`: 10 with 5 gives 15.
    Canvas& canvas = ShowOnBoard(widget.Object());
    const auto [layer, order] = owner.GetLayer();
    canvas.SetSortingLayer(layer);
    canvas.SetSortingOrder(order + by);
}

}  // namespace

RewardIconItem& IslandPiece::StoreRewardIconItem() {
    const MapObject& self = Owner();
    if (Hang(storeRewardIconItem, self, PoolMgr_RewardIconItem::GetRewardIconItem,
             {self.tipMountPosition.Get(), {0, 0.67f}, 0.01f}))
        InitStoreLayer();
    return *storeRewardIconItem;
}

SpriteIconItem& IslandPiece::MSBuildIcon() {
    HangSprite(mSBuildIcon, Owner(), {0, 0.54f}, "ms_building_icon", AtlasDef::MountainsSeas);
    // Runs on each call, not just for a fresh icon, so asking for the icon also brings its drawing
    // order up to date.
    RefreshBuildIcon();
    return *mSBuildIcon;
}

MSPlayerIconItem& IslandPiece::MsPlayerItem() {
    const MapObject& self = Owner();
    if (Hang(msPlayerItem, self, PoolMgr_MSPlayerIconItem::GetMSPlayerIconItem,
             {self.tipMountPosition.Get(), {0, 0.41f}, 0.01f}))
        RefreshMSPlayerIcon();
    return *msPlayerItem;
}

SpriteIconItem& IslandPiece::RuinTerrainItem() {
    const MapObject& self = Owner();
    const bool isWide = self.Area().x > 1;
    // An object that cannot be dragged gets grass whatever its width. For the others, an area 2
    // wide picks `terrain_clutter2x2` and 1 wide picks `terrain_clutter`. The width alone sets the
    // height of the icon below.
    const char* ground = !self.BasicData()->canDrag ? "terrain_grass"
                         : isWide                   ? "terrain_clutter2x2"
                                                    : "terrain_clutter";
    return HangSprite(ruinTerrainItem, self, {0, isWide ? 1.6f : 0.77f}, ground, AtlasDef::Vegetation);
}

SpriteIconItem& IslandPiece::SeatIconItem() {
    return HangSprite(seatIconItem, Owner(), {0.06f, 1.58f, 1}, "97701_1", AtlasDef::MaObject3);
}

SeatSpriteItem& IslandPiece::SeatItem() {
    const MapObject& self = Owner();
    Hang(seatSpriteItem, self, PoolMgr_SeatSpriteItem::GetSeatSpriteItem, {self.entityNode.Get(), {0.02f, -1.6f}});
    return *seatSpriteItem;
}

ObjectGradeStar& IslandPiece::GradeStar() {
    const MapObject& self = Owner();
    if (Hang(gradeStar, self, PoolMgr_ObjectGradeStar::GetObjectGradeStar,
             {self.tipMountPosition.Get(), {0, IsRuinedFactory() ? 0 : -2.22f}, 0.02f}))
        RefreshUpgradeStar();
    return *gradeStar;
}

MSSpecialItem& IslandPiece::MSSpecialItem() {
    // Uses the dedicated mount if the object has one, else the object itself.
    SceneObject* parent = msSpecailTimeCompentGuaZai ? msSpecailTimeCompentGuaZai.Get() : &Object();
    if (Hang(mSSpecialItem, Owner(), PoolMgr_MSSpecialItem::GetMSSpecialItem, {parent, {0, -1.09f}, 0.01f}))
        ShowOnBoard(mSSpecialItem->Object());
    return *mSSpecialItem;
}

MSGuideArrowTip& IslandPiece::MSWorkerGuideArrow() {
    return HangArrow(mSWorkerGuideArrow, Owner());
}
MSGuideArrowTip& IslandPiece::RuinGuideArrow() {
    return HangArrow(ruinGuideArrow, Owner());
}
MSGuideArrowTip& IslandPiece::MSSeatGuideArrow() {
    return HangArrow(mSSeatGuideArrow, Owner());
}

MiracleCollectIconItem& IslandPiece::MiracleCollectItem() {
    const MapObject& self = Owner();
    SceneObject* parent = self.entityNode ? self.entityNode.Get() : &Object();
    if (Hang(miracleCollectIconItem, self, PoolMgr_MiracleCollectIconItem::GetMiracleCollectIconItem,
             {parent, {0, 1.63f}, 0.01f}))
        ShowOnBoard(miracleCollectIconItem->Object());
    return *miracleCollectIconItem;
}

MSMiracleSkeleton& IslandPiece::MSMiracleSkeleton() {
    // Repeats the check from `Hang`, because this widget is attached through its own `PlaceOn` and
    // not with a `Place`.
    if (HangsOn(mSMiracleSkeleton, Owner())) return *mSMiracleSkeleton;
    mSMiracleSkeleton = PoolMgr_MSMiracleSkeleton::GetMSMiracleSkeleton();
    mSMiracleSkeleton->PlaceOn(Owner(), 2);
    return *mSMiracleSkeleton;
}

// --- returning the widgets to their pools

void IslandPiece::HideStoreIcon() {
    // Passes the field and not `StoreRewardIconItem()`, which would take an icon from the pool
    // just to return it. The functions below do the same, so hiding a widget that was never shown
    // costs nothing.
    GiveBack(storeRewardIconItem, Owner(), PoolMgr_RewardIconItem::RecycleOneRewardIconItem);
}
void IslandPiece::HideMSBuildSpriteIcon() {
    GiveBack(mSBuildIcon, Owner(), PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem);
}
void IslandPiece::SetMsPlayerItem(std::nullptr_t) {
    GiveBack(msPlayerItem, Owner(), PoolMgr_MSPlayerIconItem::RecycleOneMSPlayerIconItem);
}
void IslandPiece::SetMSSpecialItem(std::nullptr_t) {
    GiveBack(mSSpecialItem, Owner(), PoolMgr_MSSpecialItem::RecycleOneMSSpecialItem);
}
void IslandPiece::SetMSWorkerGuideArrow(std::nullptr_t) {
    GiveBack(mSWorkerGuideArrow, Owner(), PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip);
}
void IslandPiece::SetRuinGuideArrow(std::nullptr_t) {
    GiveBack(ruinGuideArrow, Owner(), PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip);
}
void IslandPiece::SetMSSeatGuideArrow(std::nullptr_t) {
    GiveBack(mSSeatGuideArrow, Owner(), PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip);
}
void IslandPiece::SetMiracleCollectItem(std::nullptr_t) {
    GiveBack(miracleCollectIconItem, Owner(), PoolMgr_MiracleCollectIconItem::RecycleOneMiracleCollectIconItem);
}
void IslandPiece::StopFeedHint() {
    GiveBack(mSMiracleSkeleton, Owner(), PoolMgr_MSMiracleSkeleton::RecycleOneMSMiracleSkeleton);
}

// Has to cover each widget field that this file fills. One left out would stay attached to the
// object after it is put away, so a new widget needs a line here as well.
void IslandPiece::PutAwayWidgets() {
    HideStoreIcon();
    HideMSBuildSpriteIcon();
    SetMsPlayerItem(nullptr);
    SetMSSpecialItem(nullptr);
    SetMSWorkerGuideArrow(nullptr);
    SetRuinGuideArrow(nullptr);
    SetMSSeatGuideArrow(nullptr);
    SetMiracleCollectItem(nullptr);
    StopFeedHint();
    // Loops over pointers to the fields, so that `GiveBack` clears the fields themselves and not
    // copies.
    for (Ref<SpriteIconItem>* icon : {&ruinTerrainItem, &seatIconItem})
        GiveBack(*icon, Owner(), PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem);
    GiveBack(seatSpriteItem, Owner(), PoolMgr_SeatSpriteItem::RecycleOneSeatSpriteItem);
    GiveBack(gradeStar, Owner(), PoolMgr_ObjectGradeStar::RecycleOneObjectGradeStar);
}

// --- drawing order of the widgets

void IslandPiece::RefreshSeat() {
    const auto [layer, order] = Owner().GetLayer();
    // `SeatItem` hangs the seat if it is not there yet, so this refresh also serves as its first
    // setup.
    SeatItem().SetLayer(layer, order + 1);
    SeatItem().SeatInit(state.seatData, state.seatAddCount);
    SetMiracleAndSeatZPostion();
}

void IslandPiece::SetMiracleAndSeatZPostion() {
    const MapObject& self = Owner();
    // An object may lack the sprite or the skeleton, so each is tested on its own.
    if (self.entitySprite) self.entitySprite->Object().SetLocalZ(1);
    if (self.objectSkeletonAnimation) self.objectSkeletonAnimation->Object().SetLocalZ(1);
}

void IslandPiece::InitMiracleSeat() {
    // Asking for the icon creates it when needed, and its order is set again on every call. Call
    // this after the object's own order changes, or the icon keeps the old one.
    LayBehind(SeatIconItem(), Owner());
}
void IslandPiece::InitRuinTerrainItem() {
    LayBehind(RuinTerrainItem(), Owner());
}

void IslandPiece::RefreshUpgradeStar() {
    // Does nothing without an attached bar, so a change of layer never takes one from the pool.
    if (!HangsOn(gradeStar, Owner())) return;
    const auto [layer, order] = Owner().GetLayer();
    gradeStar->SetCamereValue(nullptr, layer, order + 1);
}

void IslandPiece::InitStoreLayer() {
    // The store icon is raised the most: 5 above the object, against 2 for the build icon and 1
    // for the seat, the star bar and the islander's icon. Where they overlap in the same layer,
    // the store icon is therefore drawn on top.
    if (storeRewardIconItem) LiftCanvas(*storeRewardIconItem, Owner(), 5);
}
void IslandPiece::RefreshBuildIcon() {
    if (!mSBuildIcon) return;
    const auto [layer, order] = Owner().GetLayer();
    mSBuildIcon->sprite->SetSortingLayer(layer);
    mSBuildIcon->sprite->SetSortingOrder(order + 2);
}
void IslandPiece::RefreshMSPlayerIcon() {
    if (msPlayerItem) LiftCanvas(*msPlayerItem, Owner(), 1);
}
