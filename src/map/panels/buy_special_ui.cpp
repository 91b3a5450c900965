/*
 * Runs the window that offers a bubble's content for gems or lets the player give the bubble up.
 * `OnShow` stores the bubble and clears the callbacks, so details are set after showing. The
 * window closes on either button or when the countdown ends. Buying hands over to the stored
 * callbacks, while giving up removes the bubble here or leaves it to the current map's rules. The
 * bubble can vanish in the meantime, so it is looked up again before each use.
 */
#include "map/panels/buy_special_ui.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "map/board/map_kind.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<BuySpecialUI>;

namespace {
constexpr int kSell = 23200003, kDelete = 28500003;

void Burst(const MapObject& bubble) {
    VFXMgr::PlayBatterballVFX(bubble.Object().Position(), SortingLayerDef::MAP_EFFECT);
}

void Delete(MapObject& bubble) {
    // The event and the burst read the bubble's id and position, so both come before the removal.
    TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_DELETE_ITEM, TextOf(bubble.Id()));
    Burst(bubble);
    ObjectRemoval::Remove(bubble);
}

void Sell(MapObject& bubble) {
    if (UIMgr::IsOpen("MonsterAndSkinHandBookUI")) UIMgr::HideUI("MonsterAndSkinHandBookUI");
    SoundMgr::PlaySellAndKill();
    // The price is worked out from the bubble, so it is paid while the bubble still exists.
    ObjectRemoval::PayPrice(bubble);
    ObjectRemoval::Remove(bubble);
}
}  // namespace

void BuySpecialUI::OnCreate() {
    buyBtn->clicked.Add(this, &BuySpecialUI::OnBuyButtonClick);
    sellButton->clicked.Add(this, &BuySpecialUI::OnSellButtonClick);
    describe->ended.Add(this, &BuySpecialUI::Hide);
    ShineBehind(*itemImage, "EnsureUI");
}

void BuySpecialUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Drops callbacks left from an earlier bubble, which a purchase would otherwise run for this
    // one.
    Event_Purchased = nullptr;
    Event_MSPurchased = nullptr;
    // `param1` must hold exactly a `Ref<MapObject>`; `std::any_cast` throws for any other type.
    mapObject = &std::any_cast<Ref<MapObject>>(param1)->Object();
}

void BuySpecialUI::RefreshUI(int diamondCount, float remainTime, int mapObjectID) {
    UIUtil::SetSpritePreserveAspectAndSize(*itemImage, UISpriteAtlasMgr::LoadSprite(TextOf(mapObjectID), ""),
                                           {100, 100});
    buyBtn->Show(DMDataID::Gem, diamondCount);
    describe->RunFor(remainTime);
    const bool isIsland = IsIn(GameState::MountainsSeas);
    sellButtonText->SetText(L10NMgr::GetText(isIsland ? kDelete : kSell));
}

MapObject* BuySpecialUI::Bubble() const {
    return mapObject ? mapObject->Get<MapObject>() : nullptr;
}

void BuySpecialUI::OnBuyButtonClick() {
    // Both callbacks are moved out before the window closes, so a second click cannot run them
    // again.
    const auto purchased = std::exchange(Event_Purchased, nullptr);
    const auto purchasedOnIsland = std::exchange(Event_MSPurchased, nullptr);
    Hide();
    if (Bubble()) purchased();
    // Looks the bubble up again, because the first callback may have removed it.
    if (Bubble()) purchasedOnIsland(*Bubble());
}

void BuySpecialUI::OnSellButtonClick() {
    Hide();
    MapObject* bubble = Bubble();
    if (!bubble) return;
    // True means that the map's own rules have dealt with the bubble, so nothing more is done
    // here.
    if (MapKind::Current().DeletesOffer(*bubble)) return;
    // In this scene the bubble is removed without payment; elsewhere the player is paid for it.
    if (IsIn(GameState::AnniversaryScene)) return Delete(*bubble);
    Sell(*bubble);
}

void BuySpecialUI::SendRemoveMapObjectInfoToServer(const MapObject& mapObject) {
    ObjectRemoval::SendRemoveMapObjectInfoToServer(mapObject);
}
