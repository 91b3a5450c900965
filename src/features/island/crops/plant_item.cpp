/*
 * Runs the popup over a growing crop, from its opening to its return to the pool. `Init` fills it
 * from the crop's piece, `Step` closes it once the crop is gone or its timer no longer runs, and a
 * tap on the button closes it and offers to skip the waiting time.
 */
#include "features/island/crops/plant_item.h"

#include "config/rows/map_rows.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/island/crops/ms_slider.h"
#include "features/island/island_tools.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/skip/ms_skip_time_ui.h"
#include "ui/pools/pool_mgr.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<PlantItem>;

void PlantItem::Created() {
    collectButton->clicked.Add(this, &PlantItem::OnCollectButtonClick);
}

void PlantItem::Init(MapObject& crop) {
    OpenOver(crop);
    titleText->SetText(L10NMgr::GetText(crop.BasicData()->name));
    IslandPiece& piece = IslandPiece::Of(crop);
    mSSlider->Init(piece.PlantAmount(), piece.PlantMaxAmount());
    island::CountDown(*timeText, piece.PlantTimeFormData());
}

void PlantItem::Step(float) {
    if (!mapobject || !IslandPiece::Of(*mapobject).PlantTimeFormData().IsOpen()) Close();
}

void PlantItem::Close() {
    mapobject = nullptr;
    PoolMgr_PlantItem::RecycleOnePlantItem(this);
}

void PlantItem::OnCollectButtonClick() {
    // Take the crop before closing, because `Close` clears `mapobject` and the offer still needs
    // it.
    MapObject& crop = *mapobject;
    Close();
    MSSkipTimeUI::Offer(IslandPiece::Of(crop).PlantTimeFormData(), crop, SkipTimeType::PlantAddSpeed);
}
