/*
 * Fills the tab with the goods for real money and starts a purchase when a row is clicked. `Init`
 * wires up the rows and has to run once before the first `RefreshContent`, which reads the whole
 * list anew. Afterwards a successful purchase or new mail data triggers the same refresh.
 */
#include "features/shop/tabs/pay_tag_component.h"

#include "config/rows/shop_rows.h"
#include "engine/scene/register.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_model.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<PayTagComponent>;

namespace {
void Order(const PaidGoodsItemData& goods) {
    PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_NORMAL, goods.tableData->id, goods.tableData->productId,
                               "");
}
}  // namespace

void PayTagComponent::Init() {
    // Runs once per created row, not per entry, so a reused row does not order twice on one click.
    goods.rowCreated.Add([](PaidGoodsItem& row) { row.Event_OnGoodsButtonClick.Add(&Order); });
    goods.Bind(*wrapContent, [](PaidGoodsItem& row, const auto& entry) { row.SetData(entry); });
    ShopUIModel::Event_BuyPaidGoodsSucceed.Add({this, [this](const PaidGoodsItemData&) { RefreshContent(); }});
    // refresh, because the mail data contains the days left on the month cards
    MailModel::Event_MailDataRefresh.Add(this, &PayTagComponent::RefreshContent);
}

void PayTagComponent::RefreshContent() {
    goods.Show(ShopUIModel::PaidGoodsList());
}
