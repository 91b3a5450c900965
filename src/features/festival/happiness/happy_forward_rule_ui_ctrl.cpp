/*
 * Fills the rules window with localized templates, into which the current names of the points and
 * coins are inserted. The festival's own description comes from the loaded record rather than from
 * the text table.
 */
#include "features/festival/happiness/happy_forward_rule_ui_ctrl.h"

#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/monthly_activity_base_data.h"

template class RegisterClass<HappyForwardRuleUICtrl>;

namespace {
constexpr int kHowToEarn = 34802002, kBoardRule = 34802003, kShopRule = 34802004, kDrawRule = 34802005;
}

void HappyForwardRuleUICtrl::OnShow() {
    UIBase::OnShow();
    const std::string score = ComUtil::GetNameForId(static_cast<int>(DMDataID::HappyLottery));
    const std::string coin = ComUtil::GetNameForId(static_cast<int>(DMDataID::HappyLotteryCoin));
    littleTitleText->SetText(Format(L10NMgr::GetText(kHowToEarn), score));
    // Each rule is formatted first and then placed in the numbered list; the draw rule takes the
    // coin as {0} and the points as {1}.
    contentText2->SetText(Format("1.{0}\n2.{1}\n3.{2}", Format(L10NMgr::GetText(kBoardRule), score),
                                 Format(L10NMgr::GetText(kShopRule), score),
                                 Format(L10NMgr::GetText(kDrawRule), coin, score)));
    // Without a loaded festival, `contentText` is left as it was.
    if (const auto& festival = HappyForwardModel::happyData)
        contentText->SetText(festival->happiness.config().describe());
}
