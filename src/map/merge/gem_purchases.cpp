// The part of `SpecialBubble` that buys bubbles and locked chests, and uses weather props.

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/animations/anim_mgr.h"
#include "assets/effects/vfx_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/draw/sprite.h"
#include "engine/scene/pooled_ref.h"
#include "engine/text/label.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/unanswered_purchase.h"
#include "features/tutorial/guide_log_up_load.h"
#include "map/board/is_in.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/buy_special_ui.h"
#include "map/reports/data_convert.h"
#include "map/weather/weather_model.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/dialogs/currency_not_enough_ui.h"
#include "ui/dialogs/not_enough_diamond_buy_treasure_chest_ui.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;

namespace {
bool ReportsTheBoard() {
    return IsIn(GameState::MainSceneMode, GameState::AnniversaryScene);
}

/// Deducts the price in gems and returns the message that reports the purchase.
Unlock_object_event PayFor(const MapObject& object, int price, AFFECT_MATERIAL_TYPE reason) {
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
    Unlock_object_event event;
    *event.mutable_coord() = DataConvert::GetCoord(object.StaticPos());
    event.mutable_material()->set_count(-price);
    event.mutable_material()->set_data_type(MATERIAL_DIAMOND);
    event.mutable_material()->set_act_type(reason);
    return event;
}

void Unlock(MapObject& object) {
    object.SetMapObjectStatus(MAP_OBJECT_STATUS_NORMAl);
    object.ShowUnlocked();
}

/// Switches the cat butler on again, if it was on when a chest's window opened.
void CallBackTheButler() {
    if (!IsIn(GameState::EventTemplate) || !std::exchange(MajorFestivalsModel::OpenChestSwitchState, false)) return;
    MajorFestivalsModel::CatButlerOpenSwitch();
}
}  // namespace

// --- a bubble

void SpecialBubble::OnSpecialBallClick() {
    MapObject& self = Self(this);
    if (!mergeData) return;
    if (self.MapObjectStatus() == MAP_OBJECT_STATUS_NORMAl) return DisplaySpecialBall();
    if (self.MapObjectStatus() != MAP_OBJECT_STATUS_LOCK) return;
    specialUI = UIMgr::ShowUI<BuySpecialUI>("BuySpecialUI", Ref<MapObject>(&self));
    if (!specialUI) return;
    specialUI->RefreshUI(specialNeedDiamondCount, self.SurvivalTime(), mergeData->originData->id);
    specialUI->SetDetail(Delegate<void()>([use = UseRef(&self.Object())] {
        MapObject* offer = use ? use->Get<MapObject>() : nullptr;
        if (!offer) return;
        if (ReportsTheBoard()) {
            offer->UnlockCallback();
        } else {
            offer->EventTemplactUnlockCallback();
        }
    }));
}

bool SpecialBubble::AffordsOffer() const {
    if (!mergeData || Self(this).MapObjectStatus() != MAP_OBJECT_STATUS_LOCK) return false;
    return HasGemsOrSaysSo(specialNeedDiamondCount);
}

void SpecialBubble::ShowAsBought() {
    MapObject& self = Self(this);
    self.Event_ValidClick(self);
    Unlock(self);
    self.StopSurvivalTimer();
    ShowItem();
    CloseSpecialUI();
}

void SpecialBubble::UnlockCallback() {
    if (!AffordsOffer()) return;
    ShowAsBought();
    RefreshSlider();
    if (!ReportsTheBoard()) return;
    const Unlock_object_event event = PayFor(Self(this), specialNeedDiamondCount, ECMT_SYNTHESIS_THINGS);
    const MapObjectData& item = *mergeData->originData;
    TDGAModel::UserDefineEvent(SelfEvent::SPECIAL_OFFER_BUY, std::to_string(item.objectType));
    if (IsIn(GameState::MainSceneMode)) return NetMgr::CacheSend(CmdProto::UnlockPayBox, event, MapMode::Normol);
    TDGAModel::UserRightEvent(SelfEvent::Anniversary_Buy_SpecialItem, "buy_special_item", item.id);
    NetMgr::CacheSend(CmdProto::AnniversaryCmdUnlockPayBox, event, MapMode::Anniversary);
}

void SpecialBubble::EventTemplactUnlockCallback() {
    if (!AffordsOffer()) return;
    Event_buy_special_offer_product_event request;
    request.set_id(static_cast<std::uint32_t>(mergeData->originData->id - 1));
    request.set_diamond_count(static_cast<std::uint32_t>(specialNeedDiamondCount));
    // pause the bubble's countdown, so that the bubble does not burst during the payment
    Self(this).SurvivalTimeTimeOut();
    Self(this).SetAwaitsAnswer(true);
    const auto bought = [bubble = PooledRef(&Self(this)), price = specialNeedDiamondCount](const Answer<>& answer) {
        if (answer) PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
        if (bubble) bubble->SpecialOfferEventCallback(answer.isSucceed);
    };
    UnansweredPurchase::Buy(request, mergeData->originData->id, ChapterModel::CurrentChapterIndex, bought);
}

void SpecialBubble::SpecialOfferEventCallback(bool isSucceed) {
    Self(this).RestoreSurvivalTimeTimeOut();
    Self(this).SetAwaitsAnswer(false);
    if (isSucceed) MajorFestivalsUnlockCallback();
}

void SpecialBubble::MajorFestivalsUnlockCallback() {
    ShowAsBought();
    RefreshSlider();  // hides the countdown, which has been stopped
}

void SpecialBubble::DisplaySpecialBall() {
    MapObject& self = Self(this);
    if (!mergeData) return;
    const RowPtr<MapObjectData> item = mergeData->originData;
    const Point cell = self.StaticPos();
    MapGridList place;
    const bool hasRoom = !item->detachGrid &&
                         MapMgr::GetPlacableGrids(cell, *item, nullptr, place, false, false, &self.StaticMapGridList());
    if (!hasRoom && !TrophyBallMgr::IsMapObjectValid(item->id)) return;

    self.Event_ValidClick(self);
    specialUI = nullptr;
    VFXMgr::PlayBatterballVFX(self.Object().Position(), SortingLayerDef::MAP_EFFECT);
    Update_object_event event;
    event.set_type(OBJECT_ACT_TYPE_DELETE);
    *event.add_remove_coord() = DataConvert::GetCoordData(self.Id(), cell);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Delete, std::to_string(self.Id()));
    MapMgr::RemoveMapObjectEntity(self);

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
    if (IsIn(GameState::MainSceneMode)) NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
    if (IsIn(GameState::AnniversaryScene)) {
        NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, event, MapMode::Anniversary);
    }
}

// --- a locked chest

void SpecialBubble::Event_BuyTreasure() {
    MapObject& self = Self(this);
    const auto tap = TableDataMgr::GetSingleTapEventData(self.Id());
    const int price = tap ? tap->needDiamond : 0;
    if (ReportsTheBoard()) {
        TDGAModel::BuyPayTreasureChest(self.ObjectType(), self.Id());
        const Unlock_object_event event = PayFor(self, price, ECMT_BUY_DRAGON_BOX);
        if (IsIn(GameState::MainSceneMode)) {
            NetMgr::CacheSend(CmdProto::UnlockPayBox, event, MapMode::Normol);
        } else {
            NetMgr::CacheSend(CmdProto::AnniversaryCmdUnlockPayBox, event, MapMode::Anniversary);
        }
    } else if (IsIn(GameState::EventTemplate)) {
        CallBackTheButler();
        PlayerModel::ChangePlayerDataSendServer(MATERIAL_DIAMOND, ECMT_BUY_DRAGON_BOX, -price);
        if (MajorFestivalsModel::IsActivityOpen()) {
            TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_BUY_ACTIVITY_BOX, std::to_string(self.Id()));
        }
    }
    Unlock(self);
    NotEnoughDiamondBuyTreasureChestUI::Event_BuyTreasure.RemoveOwner(&self);
}

void SpecialBubble::ShowUnlocked() {
    MapObject& self = Self(this);
    VFXMgr::PlayMapChestUnlockedVFX(self);
    if (self.entityNode) AnimMgr::PlayBreathAnimation(*self.entityNode, 1.11f, 0.5f);
    if (IsSpecialBall() || lockedLook || !self.entitySprite) return;
    const auto open = UISpriteAtlasMgr::LoadSprite(Format("{0}_1", self.Id()), "");
    if (!open) return;
    lockedLook = self.entitySprite->GetPicture();
    self.entitySprite->SetPicture(open);
}

void SpecialBubble::Event_CloseUIHandler() {
    CallBackTheButler();
}
void SpecialBubble::Event_OnDelButtonClickHandler() {
    CallBackTheButler();
}

// --- a weather prop

void SpecialBubble::Event_OnActivationButtonClickHandler(MapObject& prop) {
    const int id = prop.Id();
    WeatherModel::Server_UsePropsChangeWeather(prop);
    TDGAModel::UserRightEvent(SelfEvent::Weather_WeatherPropUsedTimes, "物品ID", id);
}
