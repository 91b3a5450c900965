/*
 * Runs the window that offers to open a chest for gems or to sell it. The events and `mapObject`
 * are static, so the opener reaches them without an instance. `OnShow` empties them and fills the
 * window from the row, then the opener adds its handlers, and each button decides which of them
 * run and which are dropped. Selling goes through `ObjectRemoval`, while buying is left entirely
 * to the handlers.
 */
#include "map/removal/not_enough_diamond_buy_treasure_chest_ui.h"

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/board/board_events.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "ui/motion/ui_animation.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<NotEnoughDiamondBuyTreasureChestUI>;

using Chest = NotEnoughDiamondBuyTreasureChestUI;

constinit Event<void()> Chest::Event_BuyTreasure, Chest::Event_CloseUI, Chest::Event_OnDelButtonClick;
constinit PooledRef<MapObject> Chest::mapObject;

namespace {
/// Runs the handlers that were added for this chest, and removes them.
void RunAndForget(Event<void()>& event) {
    // Clearing comes last, so a handler that is added while the event runs is removed as well.
    event();
    event.Clear();
}
}  // namespace

void Chest::OnCreate() {
    closeButton->clicked.Add(this, &Chest::OnCloseButtonClick);
    buyTreasureButton->clicked.Add(this, &Chest::OnBuyTreasureButtonClick);
    sellButton->clicked.Add(this, &Chest::OnSellButtonClick);
    ShineBehind(*treasureIconImage, "NotEnoughDiamondBuyTreasureChestUI");
}

void Chest::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Remove the handlers for the previous chest, or this window could buy that chest as well.
    for (Event<void()>* event : {&Event_BuyTreasure, &Event_CloseUI, &Event_OnDelButtonClick}) event->Clear();
    // The sell button acts on this object, so a leftover chest could be sold in place of the new
    // one.
    mapObject = nullptr;
    TransformExpansion::PlayUIAnimation(*bGImage, UIAnimationEnum::Appear);

    const auto row = std::any_cast<RowPtr<TapEventData>>(param1);
    needMount = row->needDiamond;
    // A discount of 0.25 becomes -25 and reads "-25%".
    discountMountText->SetText(ComUtil::GetStringAdd(TextOf(0 - row->discount * 100), "%"));
    buyTreasureButton->Show(DMDataID::Gem, needMount);
    const auto reward = TableDataMgr::GetSingleMapObjectData(row->showReward);
    const auto chest = TableDataMgr::GetSingleMapObjectData(row->id);
    // Either row may be missing: the text then shows an empty name, or 0 coins.
    NotEnoughDesText->SetText(Format(L10NMgr::GetText(22800002), reward ? L10NMgr::GetText(reward->name) : "",
                                     chest ? ObjectRemoval::Proceeds(*chest) : 0));
    UIUtil::SetSpritePreserveAspectAndSize(*treasureIconImage, UISpriteAtlasMgr::LoadSprite(TextOf(row->id), ""),
                                           {142, 119});
}

void Chest::Leave() {
    TransformExpansion::PlayUIAnimation(*bGImage, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}

void Chest::OnBuyTreasureButtonClick() {
    // Having exactly the price is enough. With 30 gems for a price of 50, the purchase is dropped,
    // and the window hides at once, without its closing animation, before `gemsWanted` is raised.
    if (PlayerModel::Data().CurrentGem() < needMount) {
        Event_BuyTreasure.Clear();
        Hide();
        RunAndForget(Event_CloseUI);
        return BoardEvents::gemsWanted();
    }
    // No gems are taken here; this only runs the opener's handlers.
    RunAndForget(Event_BuyTreasure);
    Leave();
}

void Chest::OnCloseButtonClick() {
    Event_BuyTreasure.Clear();
    RunAndForget(Event_CloseUI);
    Leave();
}

void Chest::OnSellButtonClick() {
    if (UIMgr::IsOpen("MonsterAndSkinHandBookUI")) UIMgr::HideUI("MonsterAndSkinHandBookUI");
    Event_BuyTreasure.Clear();
    Hide();
    if (mapObject && ObjectRemoval::MayGo(*mapObject)) {
        SoundMgr::PlaySellAndKill();
        // Payment comes before the removal because it reads the object's price and position. Its
        // result is ignored: the chest goes even if the player gets less than the full price.
        ObjectRemoval::PayPrice(*mapObject);
        ObjectRemoval::Remove(*mapObject);
    }
    // This also runs when `MayGo` refused or the chest was already gone. The handlers stay until
    // the next `OnShow`.
    Event_OnDelButtonClick();
}
