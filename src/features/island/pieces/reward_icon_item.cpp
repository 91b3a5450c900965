/*
 * Presents the stored articles one at a time in a bubble, and releases the stock on a click.
 * `Init` sets the background and the first article. `Show` then opens a four-second timer that
 * leads through `ShowAnother` back to `Show`, until the store is empty or the piece is gone. Board
 * changes refresh the background while the bubble is turned on.
 */
#include "features/island/pieces/reward_icon_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_mgr.h"

template class RegisterClass<RewardIconItem>;

void RewardIconItem::Created() {
    button->clicked.Add(this, &RewardIconItem::OnButtonClick);
}

void RewardIconItem::TurnedOn() {
    MapMgr::Event_MapObjectRemove.Add(this, &RewardIconItem::RefreshBackground);
    MapMgr::Event_AddEntityToMap.Add(this, &RewardIconItem::RefreshBackground);
    timer = {};
}

void RewardIconItem::TurnedOff() {
    MapMgr::Event_MapObjectRemove.RemoveOwner(this);
    MapMgr::Event_AddEntityToMap.RemoveOwner(this);
    timer = {};
}

void RewardIconItem::Init(IslandPiece& shown) {
    piece = &shown;
    RefreshBackground(shown.Owner());
    if (shown.HasStore()) Show(shown.StoreDataList().front());
}

void RewardIconItem::RefreshBackground(MapObject&) {
    if (MapMgr::isMapClearing) return;
    iconImage->SetPicture(UISpriteAtlasMgr::LoadSprite(MapMgr::GetEmptyPlotCount() < 1 ? "ms_tip_r" : "ms_tip_w", ""));
}

void RewardIconItem::Show(const Article& article) {
    rewardImage->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(article.id)));
    timer = TimerMgr::OpenOneTimerWithSecond(4, {this, &RewardIconItem::ShowAnother});
}

void RewardIconItem::ShowAnother() {
    if (!piece || !piece->HasStore()) return;
    const auto& store = piece->StoreDataList();
    // The upper bound is exclusive: a store of 3 gives index 0, 1 or 2. The same article can come
    // up twice in a row.
    Show(store[RandomInt(0, static_cast<int>(store.size()))]);
}

void RewardIconItem::OnButtonClick() {
    if (piece && piece->Owner().IsCanBeSelected()) piece->FreeStock();
}
