/*
 * Handles a tap on the button over a miracle, where the state of the miracle at that moment
 * decides what opens. `Init` must supply the miracle first, since a tap without one is ignored.
 */
#include "features/island/miracles/miracle_collect_icon_item.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/ruins/collect_ruin_item.h"
#include "features/island/ruins/panel_pools.h"
#include "features/island/skip/ms_skip_time_ui.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MiracleCollectIconItem>;

void MiracleCollectIconItem::Created() {
    button->clicked.Add(this, &MiracleCollectIconItem::OnButtonClick);
}

void MiracleCollectIconItem::Init(MapObject& miracle) {
    mapobject = &miracle;
}

void MiracleCollectIconItem::OnButtonClick() {
    if (!mapobject || !mapobject->IsCanBeSelected()) return;
    MapObject& miracle = *mapobject;
    // The order matters: a running wait opens the miracle's window, then a fox at work leads to an
    // offer to skip its timer. Only when neither applies does the collect panel open, and the
    // piece then drops its reference to the collect item.
    if (IslandPiece::Of(miracle).MiracleRemainTime() > 0) {
        UIMgr::ShowUI("MiracleMsgUI", mapobject);
    } else if (const FoxData* fox = MSModel::FoxIsWorking(miracle)) {
        MSSkipTimeUI::Offer(fox->timer, miracle, SkipTimeType::CollectRuinAddSpeed);
    } else {
        PoolMgr_CollectRuinItem::GetCollectRuinItem()->Init(miracle);
        IslandPiece::Of(miracle).SetMiracleCollectItem(nullptr);
    }
}
