/*
 * Shows the progress and the stamina price of collecting from an island object, and sends a fox
 * there on a click. `Init` and the click both get the price from `StrengthFor`. The click ends in
 * one of three ways: a window about missing stamina, a fox that starts work, or a call to find a
 * worker fox.
 */
#include "features/island/ruins/collect_ruin_item.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/island_rows.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/crops/ms_slider.h"
#include "features/island/ms_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/ruins/panel_pools.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<CollectRuinItem>;

namespace {
int StrengthFor(const MapObject& object) {
    const auto of = [](const auto& row) { return row ? row->needStrength : 0; };
    const IslandPiece& piece = IslandPiece::Of(object);
    // The difference is the index of the next stage. With 5 stages and 3 left it is 2, the third
    // stage. A missing row costs 0.
    if (piece.IsRuin()) return of(MSModel::GetObstacleData(object.Id(), piece.RuinsAmountMax() - piece.RuinsAmount()));
    return of(piece.IsRuinedFactory() ? piece.RuinFactoryData() : piece.MSUpgradeData());
}
}  // namespace

void CollectRuinItem::Created() {
    button->clicked.Add(this, &CollectRuinItem::OnButtonClick);
    desText->SetText(L10NMgr::GetText(33300008));
}

void CollectRuinItem::Init(MapObject& owner) {
    OpenOver(owner);
    const IslandPiece& piece = IslandPiece::Of(owner);
    if (piece.IsMiracle()) {
        // A miracle is not cleared in stages, so its slider is simply full.
        mSSlider->Init(1, 1);
    } else {
        mSSlider->Init(piece.RuinsAmount(), piece.RuinsAmountMax());
    }
    const int need = StrengthFor(owner);
    const bool isShort = ComUtil::GetDirectModificationDataCount(DMDataID::MSStrenght) < need;
    buttonText->SetText(Format(isShort ? "{0}    <color=badOnDark>{1}</color>" : "{0}    <color=#F2F3E4>{1}</color>",
                               L10NMgr::GetText(33300009), need));
    PriceButton::ShowFace(*button, !isShort);
}

void CollectRuinItem::Close() {
    PoolMgr_CollectRuinItem::RecycleOneCollectRuinItem(this);
}

void CollectRuinItem::OnButtonClick() {
    // Taken before `Close`, because closing hands the popup back to its pool and its own field
    // should not be read afterwards.
    MapObject& owner = *mapobject;
    Close();
    const int need = StrengthFor(owner);
    if (!MSModel::CheckStrength(need)) {
        if (auto* window = UIMgr::ShowUI<MSResourceNotEnoughUI>("MSResourceNotEnoughUI"))
            window->SetData(DMDataID::MSStrenght, need);
    } else if (MSModel::FoxStartWorking(owner, FoxActionType::Collect)) {
        SoundMgr::PlayDavidivCaiji();
    } else {
        MSModel::FindWorkerFox();
    }
}
