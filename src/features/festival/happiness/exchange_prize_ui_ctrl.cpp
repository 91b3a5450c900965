/*
 * Fills a reward window from a `HappyForwardData` node and passes that node to a callback when the
 * player confirms. The window itself neither charges points nor marks the reward as taken.
 * `OnShow` stores the node that the click handler from `OnCreate` reads later.
 */
#include "features/festival/happiness/exchange_prize_ui_ctrl.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/activity_rows.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happiness_looks.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "ui/rewards/common_object_message.h"

template class RegisterClass<ExchangePrizeUICtrl>;

void ExchangePrizeUICtrl::OnCreate() {
    ShineBehind(*prizeIcon, "ExchangePrizeUI");
    confirmButton->clicked.Add([this] {
        // Without a callback or a node, the button just closes the window.
        if (confirmCallback && prizeData) confirmCallback(prizeData);
        Hide();
    });
}

void ExchangePrizeUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    prizeData = std::any_cast<Node>(param1);
    const HappinessReward& row = *prizeData->data;
    const auto item = CommonObjectMessage::GetCommonObjectMessage(row.reward[0]);
    HappinessLooks::ShowIcon(*prizeIcon, item.ID(), 100);
    qualityIcon->SetPicture(
        UISpriteAtlasMgr::LoadSprite(Format("icon_quality_{0}", item.Rarity()), AtlasDef::BaseCamp));
    titleText->SetText(item.Name());
    desText->SetText(item.Describe());
    countText->Object().SetActive(row.reward[1] > 1);
    countText->SetText(Format("x{0}", row.reward[1]));
    confirmButtonText->SetText(TextOf(row.consumeScore));
    // Rarities 6 and 7 are the ones for which `HappinessLooks::ShowGlow` lights its glow, so the
    // normal light goes out for them.
    normalLight->SetActive(item.Rarity() != 6 && item.Rarity() != 7);
}
