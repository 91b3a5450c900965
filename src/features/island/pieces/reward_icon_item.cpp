#include "features/island/pieces/reward_icon_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

template class RegisterClass<RewardIconItem>;

void RewardIconItem::Created() {
    button->clicked.Add(this, &RewardIconItem::OnButtonClick);
}

void RewardIconItem::TurnedOn() {
    MapMgr::Event_MapObjectRemove.Add(this, &RewardIconItem::RefreshBackground);
    MapMgr::Event_AddEntityToMap.Add(this, &RewardIconItem::RefreshBackground);
    TimerMgr::CloseOneTimer(timer);
}

void RewardIconItem::TurnedOff() {
    MapMgr::Event_MapObjectRemove.RemoveOwner(this);
    MapMgr::Event_AddEntityToMap.RemoveOwner(this);
    TimerMgr::CloseOneTimer(timer);
}

void RewardIconItem::Init(const std::vector<Article>& rewardList, MapObject& owner) {
    mapobject = &owner;
    RefreshBackground(owner);
    if (!rewardList.empty()) Show(rewardList.front());
}

void RewardIconItem::RefreshBackground(MapObject&) {
    if (MapMgr::isMapClearing) return;
    iconImage->SetPicture(UISpriteAtlasMgr::LoadSprite(MapMgr::GetEmptyPlotCount() < 1 ? "ms_tip_r" : "ms_tip_w", ""));
}

void RewardIconItem::Show(const Article& article) {
    rewardImage->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(article.id)));
    TimerMgr::CloseOneTimer(timer);
    timer = TimerMgr::OpenOneTimerWithSecond(4, {this, &RewardIconItem::ShowAnother});
}

void RewardIconItem::ShowAnother() {
    if (!mapobject || !mapobject->HasStore()) return;
    const auto& store = mapobject->StoreDataList();
    Show(store[RandomInt(0, static_cast<int>(store.size()))]);
}

void RewardIconItem::OnButtonClick() {
    if (mapobject && mapobject->IsCanBeSelected() && mapobject->HasStore()) mapobject->FreeStock();
}
