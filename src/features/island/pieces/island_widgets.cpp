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
#include "features/island/pieces/reward_icon_item.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/board_canvas.h"
#include "map/objects/widgets/object_grade_star.h"
#include "map/objects/widgets/sprite_icon_item.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "ui/pools/pool_mgr.h"

namespace {

void Hang(Component& widget, SceneObject* parent, Vec3 position, float scale) {
    widget.Object().SetParent(parent, Keep::Local);
    widget.Object().SetLocalScale({scale, scale, scale});
    widget.Object().SetLocalPosition(position);
}

/// True if the widget is still attached to `owner`. The pool may have taken it back.
template <class Widget>
bool HangsOn(const Ref<Widget>& widget, const MapObject& owner) {
    return widget && widget->Object().IsBelow(owner.Object());
}

void LayBehind(const SpriteIconItem& icon, const MapObject& owner) {
    icon.sprite->SetSortingLayer(GlobalVariable::ObjectBGLayer);
    icon.sprite->SetSortingOrder(owner.GetLayer().second - 1);
}

void LiftCanvas(const Component& widget, const MapObject& owner, int by) {
    Canvas& canvas = ShowOnBoard(widget.Object());
    const auto [layer, order] = owner.GetLayer();
    canvas.SetSortingLayer(layer);
    canvas.SetSortingOrder(order + by);
}

void LiftSprite(const SpriteIconItem& icon, const MapObject& owner, int by) {
    const auto [layer, order] = owner.GetLayer();
    icon.sprite->SetSortingLayer(layer);
    icon.sprite->SetSortingOrder(order + by);
}

MSGuideArrowTip& TakeArrow(Ref<MSGuideArrowTip>& arrow, MapObject& owner) {
    if (HangsOn(arrow, owner)) return *arrow;
    arrow = PoolMgr_MSGuideArrowTip::GetMSGuideArrowTip();
    Hang(*arrow, &owner.Object(), {}, 1);
    return *arrow;
}

template <class Widget>
void GiveBack(Ref<Widget>& widget, const MapObject& owner, void (*recycle)(const Ref<Widget>&)) {
    if (HangsOn(widget, owner)) recycle(widget);
    widget = nullptr;
}

}  // namespace

RewardIconItem& IslandPiece::StoreRewardIconItem() {
    MapObject& self = Self(this);
    if (HangsOn(storeRewardIconItem, self)) return *storeRewardIconItem;
    storeRewardIconItem = PoolMgr_RewardIconItem::GetRewardIconItem();
    Hang(*storeRewardIconItem, self.tipMountPosition.Get(), {0, 0.67f}, 0.01f);
    InitStoreLayer();
    return *storeRewardIconItem;
}

SpriteIconItem& IslandPiece::MSBuildIcon() {
    MapObject& self = Self(this);
    if (HangsOn(mSBuildIcon, self)) return *mSBuildIcon;
    mSBuildIcon = PoolMgr_SpriteIconItem::GetSpriteIconItem();
    mSBuildIcon->sprite->SetPicture(UISpriteAtlasMgr::LoadSprite("ms_building_icon", AtlasDef::MountainsSeas));
    Hang(*mSBuildIcon, &self.Object(), {0, 0.54f}, 1);
    LiftSprite(*mSBuildIcon, self, 2);
    return *mSBuildIcon;
}

MSPlayerIconItem& IslandPiece::MsPlayerItem() {
    MapObject& self = Self(this);
    if (HangsOn(msPlayerItem, self)) return *msPlayerItem;
    msPlayerItem = PoolMgr_MSPlayerIconItem::GetMSPlayerIconItem();
    Hang(*msPlayerItem, self.tipMountPosition.Get(), {0, 0.41f}, 0.01f);
    RefreshMSPlayerIcon();
    return *msPlayerItem;
}

SpriteIconItem& IslandPiece::RuinTerrainItem() {
    MapObject& self = Self(this);
    if (HangsOn(ruinTerrainItem, self)) return *ruinTerrainItem;
    ruinTerrainItem = PoolMgr_SpriteIconItem::GetSpriteIconItem();
    const bool isWide = self.Area().x > 1;
    const char* ground = !self.BasicData()->canDrag ? "terrain_grass"
                         : isWide                   ? "terrain_clutter2x2"
                                                    : "terrain_clutter";
    ruinTerrainItem->sprite->SetPicture(UISpriteAtlasMgr::LoadSprite(ground, AtlasDef::Vegetation));
    Hang(*ruinTerrainItem, &self.Object(), {0, isWide ? 1.6f : 0.77f}, 1);
    LayBehind(*ruinTerrainItem, self);
    return *ruinTerrainItem;
}

SpriteIconItem& IslandPiece::SeatIconItem() {
    MapObject& self = Self(this);
    if (HangsOn(seatIconItem, self)) return *seatIconItem;
    seatIconItem = PoolMgr_SpriteIconItem::GetSpriteIconItem();
    seatIconItem->sprite->SetPicture(UISpriteAtlasMgr::LoadSprite("97701_1", AtlasDef::MaObject3));
    Hang(*seatIconItem, &self.Object(), {0.06f, 1.58f, 1}, 1);
    LayBehind(*seatIconItem, self);
    return *seatIconItem;
}

SeatSpriteItem& IslandPiece::SeatItem() {
    MapObject& self = Self(this);
    if (HangsOn(seatSpriteItem, self)) return *seatSpriteItem;
    seatSpriteItem = PoolMgr_SeatSpriteItem::GetSeatSpriteItem();
    Hang(*seatSpriteItem, self.entityNode.Get(), {0.02f, -1.6f}, 1);
    return *seatSpriteItem;
}

ObjectGradeStar& IslandPiece::GradeStar() {
    MapObject& self = Self(this);
    if (HangsOn(gradeStar, self)) return *gradeStar;
    gradeStar = PoolMgr_ObjectGradeStar::GetObjectGradeStar();
    Hang(*gradeStar, self.tipMountPosition.Get(), {0, IsRuinedFactory() ? 0 : -2.22f}, 0.02f);
    RefreshUpgradeStar();
    return *gradeStar;
}

MSSpecialItem& IslandPiece::MSSpecialItem() {
    MapObject& self = Self(this);
    if (HangsOn(mSSpecialItem, self)) return *mSSpecialItem;
    mSSpecialItem = PoolMgr_MSSpecialItem::GetMSSpecialItem();
    Hang(*mSSpecialItem, msSpecailTimeCompentGuaZai ? msSpecailTimeCompentGuaZai.Get() : &self.Object(), {0, -1.09f},
         0.01f);
    ShowOnBoard(mSSpecialItem->Object());
    return *mSSpecialItem;
}

MSGuideArrowTip& IslandPiece::MSWorkerGuideArrow() {
    return TakeArrow(mSWorkerGuideArrow, Self(this));
}
MSGuideArrowTip& IslandPiece::RuinGuideArrow() {
    return TakeArrow(ruinGuideArrow, Self(this));
}
MSGuideArrowTip& IslandPiece::MSSeatGuideArrow() {
    return TakeArrow(mSSeatGuideArrow, Self(this));
}

MiracleCollectIconItem& IslandPiece::MiracleCollectItem() {
    MapObject& self = Self(this);
    if (HangsOn(miracleCollectIconItem, self)) return *miracleCollectIconItem;
    miracleCollectIconItem = PoolMgr_MiracleCollectIconItem::GetMiracleCollectIconItem();
    Hang(*miracleCollectIconItem, self.entityNode ? self.entityNode.Get() : &self.Object(), {0, 1.63f}, 0.01f);
    ShowOnBoard(miracleCollectIconItem->Object());
    return *miracleCollectIconItem;
}

MSMiracleSkeleton& IslandPiece::MSMiracleSkeleton() {
    MapObject& self = Self(this);
    if (HangsOn(mSMiracleSkeleton, self)) return *mSMiracleSkeleton;
    mSMiracleSkeleton = PoolMgr_MSMiracleSkeleton::GetMSMiracleSkeleton();
    mSMiracleSkeleton->PlaceOn(self, 2);
    return *mSMiracleSkeleton;
}

// --- returning the widgets to their pools

void IslandPiece::HideStoreIcon() {
    GiveBack(storeRewardIconItem, Self(this), PoolMgr_RewardIconItem::RecycleOneRewardIconItem);
}
void IslandPiece::HideMSBuildSpriteIcon() {
    GiveBack(mSBuildIcon, Self(this), PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem);
}
void IslandPiece::SetMsPlayerItem(std::nullptr_t) {
    GiveBack(msPlayerItem, Self(this), PoolMgr_MSPlayerIconItem::RecycleOneMSPlayerIconItem);
}
void IslandPiece::SetRuinTerrainItem(std::nullptr_t) {
    GiveBack(ruinTerrainItem, Self(this), PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem);
}
void IslandPiece::SetMSSpecialItem(std::nullptr_t) {
    GiveBack(mSSpecialItem, Self(this), PoolMgr_MSSpecialItem::RecycleOneMSSpecialItem);
}
void IslandPiece::SetMSWorkerGuideArrow(std::nullptr_t) {
    GiveBack(mSWorkerGuideArrow, Self(this), PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip);
}
void IslandPiece::SetRuinGuideArrow(std::nullptr_t) {
    GiveBack(ruinGuideArrow, Self(this), PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip);
}
void IslandPiece::SetMSSeatGuideArrow(std::nullptr_t) {
    GiveBack(mSSeatGuideArrow, Self(this), PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip);
}
void IslandPiece::SetSeatItem(std::nullptr_t) {
    GiveBack(seatSpriteItem, Self(this), PoolMgr_SeatSpriteItem::RecycleOneSeatSpriteItem);
}
void IslandPiece::SetSeatIconItem(std::nullptr_t) {
    GiveBack(seatIconItem, Self(this), PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem);
}
void IslandPiece::SetGradeStar(std::nullptr_t) {
    GiveBack(gradeStar, Self(this), PoolMgr_ObjectGradeStar::RecycleOneObjectGradeStar);
}
void IslandPiece::SetMiracleCollectItem(std::nullptr_t) {
    GiveBack(miracleCollectIconItem, Self(this), PoolMgr_MiracleCollectIconItem::RecycleOneMiracleCollectIconItem);
}
void IslandPiece::SetMSMiracleSkeleton(std::nullptr_t) {
    GiveBack(mSMiracleSkeleton, Self(this), PoolMgr_MSMiracleSkeleton::RecycleOneMSMiracleSkeleton);
}

// --- drawing order of the widgets

void IslandPiece::RefreshSeat() {
    const auto [layer, order] = Self(this).GetLayer();
    SeatItem().SetLayer(layer, order + 1);
    SeatItem().SeatInit(seatData, seatAddCount);
    SetMiracleAndSeatZPostion();
}

void IslandPiece::SetMiracleAndSeatZPostion() {
    const MapObject& self = Self(this);
    if (self.entitySprite) self.entitySprite->Object().SetLocalZ(1);
    if (self.objectSkeletonAnimation) self.objectSkeletonAnimation->Object().SetLocalZ(1);
}

void IslandPiece::InitMiracleSeat() {
    LayBehind(SeatIconItem(), Self(this));
}
void IslandPiece::InitRuinTerrainItem() {
    LayBehind(RuinTerrainItem(), Self(this));
}

void IslandPiece::RefreshUpgradeStar() {
    if (!HangsOn(gradeStar, Self(this))) return;
    const auto [layer, order] = Self(this).GetLayer();
    gradeStar->SetCamereValue(nullptr, layer, order + 1);
}

void IslandPiece::InitStoreLayer() {
    if (storeRewardIconItem) LiftCanvas(*storeRewardIconItem, Self(this), 5);
}
void IslandPiece::RefreshBuildIcon() {
    if (mSBuildIcon) LiftSprite(*mSBuildIcon, Self(this), 2);
}
void IslandPiece::RefreshMSPlayerIcon() {
    if (msPlayerItem) LiftCanvas(*msPlayerItem, Self(this), 1);
}
