/*
 * Shows how much gold or stone the player has, how much fits, and how to get and spend it. OnShow
 * stores the requested type and SetPanel looks up its entry in kResources, which supplies the
 * icon, the texts and the functions that read the player's data. A further resource therefore
 * needs just a new entry there.
 */
#include "features/shop/item_info_ui.h"

#include <vector>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/shop/shop_ui_ctrl.h"

template class RegisterClass<ItemInfoUI>;

namespace {
struct Resource {
    PlayerDataType type;
    std::string_view icon;
    // Pointers to member functions let SetPanel read either resource with the same code.
    int (PlayerData::*amount)() const;
    int (PlayerData::*ceiling)() const;
    int title;
    std::vector<int> get, spend;  ///< text ids, one for each line
};
const Resource kResources[] = {
    {PlayerDataType::CurrentGold,
     "icon_gold_big",
     &PlayerData::CurrentGold,
     &PlayerData::GoldCeiling,
     24500001,
     {24500003, 24500004, 24500005},
     {24500007, 24500008}},
    {PlayerDataType::CurrentStone,
     "icon_stone_big",
     &PlayerData::CurrentStone,
     &PlayerData::StoneCeiling,
     24600001,
     {24600003, 24600004},
     {24600006, 24600007, 24600008}},
};

std::string Lines(const std::vector<int>& texts) {
    std::string lines;
    // The break goes before each text but the first, so three texts give two breaks and none at
    // the end.
    for (const int text : texts) lines += (lines.empty() ? "" : "\n") + L10NMgr::GetText(text);
    return lines;
}
}  // namespace

void ItemInfoUI::OnCreate() {
    closeBtn->clicked.Add(this, &ItemInfoUI::CloseButtonOnClick);
    goStoreBtn->clicked.Add(this, &ItemInfoUI::GotoShop);
}

void ItemInfoUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Expects an int that holds the type's number; any_cast throws for another type.
    currencyType = static_cast<PlayerDataType>(std::any_cast<int>(param1));
    // Set each time the window opens, since the game state may have changed since then.
    goStoreBtn->Object().SetActive(!IsIn(GameState::PlunderMode));
    SetPanel();
}

void ItemInfoUI::SetPanel() {
    const auto* resource = std::ranges::find(kResources, currencyType, &Resource::type);
    // A type without an entry closes the window again before any label is touched.
    if (resource == std::end(kResources)) return Hide();
    const PlayerData& player = PlayerModel::Data();
    // The parentheses around the member access are required, because a call binds more tightly
    // than `.*`.
    const int amount = (player.*resource->amount)(), ceiling = (player.*resource->ceiling)();
    resourcesIcon->SetPicture(UISpriteAtlasMgr::LoadSprite(resource->icon, ""));
    resourcesCurrentCount->SetText(
        Format("<color=#F2F3E4FF>{0}</color>/<color=#F8C527FF>{1}</color>", amount, ceiling));
    // The casts avoid an integer division, which would give 0 for 250 of 1000 instead of 0.25. A
    // ceiling of 0 shows an empty bar instead of dividing by zero.
    progress->SetFillAmount(ceiling > 0 ? static_cast<float>(amount) / static_cast<float>(ceiling) : 0);
    title->SetText(L10NMgr::GetText(resource->title));
    getDes->SetText(Lines(resource->get));
    spendDes->SetText(Lines(resource->spend));
}

void ItemInfoUI::GotoShop() {
    Hide();
    // Coins, stone and gems have the same numbers in both enums.
    ShopUICtrl::ShowFor(DMDataID{static_cast<int>(currencyType)});
}
