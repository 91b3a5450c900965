// The part of `SpecialBubble` that buys bubbles and locked chests, and uses weather props.

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/format.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/buy_special_ui.h"
#include "map/removal/not_enough_diamond_buy_treasure_chest_ui.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;

namespace {
void Unlock(MapObject& object) {
    object.SetMapObjectStatus(MAP_OBJECT_STATUS_NORMAl);
    object.ShowUnlocked();
}
}  // namespace

// --- a bubble

void SpecialBubble::OnSpecialBallClick() {
    // The status decides what a click does: a bubble that is already unlocked opens, a locked one
    // shows its offer, and one with another status ignores the click.
    MapObject& self = Self(this);
    if (!mergeData) return;
    if (self.MapObjectStatus() == MAP_OBJECT_STATUS_NORMAl) return DisplaySpecialBall();
    if (self.MapObjectStatus() != MAP_OBJECT_STATUS_LOCK) return;
    specialUI = UIMgr::ShowUI<BuySpecialUI>("BuySpecialUI", Ref<MapObject>(&self));
    if (!specialUI) return;
    specialUI->RefreshUI(specialNeedDiamondCount, self.SurvivalTime(), mergeData->originData->id);
    // The window can still be open when the bubble is gone, so the callback holds a reference that
    // it can check, instead of `self`.
    specialUI->SetDetail(Delegate<void()>([use = UseRef(&self.Object())] {
        if (use) MapKind::Current().BuyOffer(*use->Get<MapObject>());
    }));
}

// Once `ShowAsBought` has unlocked the bubble, this returns false, so confirming again does not
// make `UnlockCallback` pay a second time.
bool SpecialBubble::AffordsOffer() const {
    if (!mergeData || Self(this).MapObjectStatus() != MAP_OBJECT_STATUS_LOCK) return false;
    return HasGemsOrSaysSo(specialNeedDiamondCount);
}

void SpecialBubble::ShowAsBought() {
    MapObject& self = Self(this);
    // Raised before the status changes, so the handlers still see a locked bubble.
    self.Event_ValidClick(self);
    Unlock(self);
    self.StopSurvivalTimer();
    ShowItem();
    CloseSpecialUI();
}

// This leaves the bubble unlocked, so the next click goes to `DisplaySpecialBall`, which releases
// the item.
void SpecialBubble::UnlockCallback() {
    if (!AffordsOffer()) return;
    ShowAsBought();
    RefreshSlider();
    MapKind::Current().PayForOffer(Self(this), specialNeedDiamondCount, *mergeData->originData);
}

void SpecialBubble::DisplaySpecialBall() {
    MapObject& self = Self(this);
    if (!mergeData) return;
    // The row and the cell are copied now because they are needed after the bubble has been
    // removed.
    const RowPtr<MapObjectData> item = mergeData->originData;
    const Point cell = self.StaticPos();
    MapGridList place;
    // The bubble's own cells count as free, since the bubble is removed before the item is placed.
    // An item with `detachGrid` skips the search and goes into a ball.
    const bool hasRoom = !item->detachGrid &&
                         MapMgr::GetPlacableGrids(cell, *item, nullptr, place, false, false, &self.StaticMapGridList());
    // Give up before anything changes: without room the item needs a ball, and if its id is not
    // valid for one, the bubble would be removed with nothing to replace it.
    if (!hasRoom && !TrophyBallMgr::IsMapObjectValid(item->id)) return;

    self.Event_ValidClick(self);
    specialUI = nullptr;
    VFXMgr::PlayBatterballVFX(self.Object().Position(), SortingLayerDef::MAP_EFFECT);
    // Collects the removal of the bubble and the arrival of the item, and is reported once at the
    // end, so both changes travel together.
    Update_object_event event;
    event.set_type(OBJECT_ACT_TYPE_DELETE);
    *event.add_remove_coord() = DataConvert::GetCoordData(self.Id(), cell);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Delete, std::to_string(self.Id()));
    // The report and the log above read the bubble's id, so the removal must come after them.
    MapMgr::RemoveMapObjectEntity(self);

    // If this yields null in spite of the room found, the item takes the same path as without room
    // and goes into a ball.
    const MapObject* made = hasRoom ? MapMgr::AddMapObjectOnGrid(place.front()->point, item->id) : nullptr;
    if (made) {
        *event.add_add_object() = DataConvert::GetAddObjData(*made);
    } else {  // no room: the item is paid for, so put it into a ball
        made = TrophyBallMgr::AddTrophyBall(cell, item->id);
        if (made) *event.add_add_floating() = DataConvert::GetMapObjectData(*made);
    }
    if (made) GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Add, std::to_string(made->Id()));
    if (GlobalVariable::IsMiracleItem(item->id)) {
        TDGAModel::UserRightEvent(SelfEvent::MIRACLE_ITEM, "奇迹物品统计", item->id);
    }
    MapKind::Current().Report(event);
}

// --- a locked chest

void SpecialBubble::Event_BuyTreasure() {
    MapObject& self = Self(this);
    const auto tap = TableDataMgr::GetSingleTapEventData(self.Id());
    // A chest without a row for its id is passed on with a price of 0.
    MapKind::Current().PayForChest(self, tap ? tap->needDiamond : 0);
    Unlock(self);
    // The event belongs to the window class, not to one chest. A chest that stayed subscribed
    // would also react when another chest is bought.
    NotEnoughDiamondBuyTreasureChestUI::Event_BuyTreasure.RemoveOwner(&self);
}

void SpecialBubble::ShowUnlocked() {
    MapObject& self = Self(this);
    VFXMgr::PlayMapChestUnlockedVFX(self);
    if (self.entityNode) AnimMgr::PlayBreathAnimation(*self.entityNode, 1.11f, 0.5f);
    // `lockedLook` also serves as a flag: once it is set, the picture has been swapped. A second
    // call would otherwise store the open picture as the locked one.
    if (IsSpecialBall() || lockedLook || !self.entitySprite) return;
    // The open picture is named after the id: 1234 gives "1234_1". If there is none, the chest
    // keeps its present picture.
    const auto open = UISpriteAtlasMgr::LoadSprite(Format("{0}_1", self.Id()), "");
    if (!open) return;
    lockedLook = self.entitySprite->GetPicture();
    self.entitySprite->SetPicture(open);
}

void SpecialBubble::Event_CloseUIHandler() {
    MapKind::Current().ChestWindowCloses();
}
void SpecialBubble::Event_OnDelButtonClickHandler() {
    MapKind::Current().ChestWindowCloses();
}

// --- a weather prop

void SpecialBubble::Event_OnActivationButtonClickHandler(MapObject& prop) {
    // Read the id first, because using the prop may remove it from the map.
    const int id = prop.Id();
    WeatherModel::Server_UsePropsChangeWeather(prop);
    TDGAModel::UserRightEvent(SelfEvent::Weather_WeatherPropUsedTimes, "物品ID", id);
}
