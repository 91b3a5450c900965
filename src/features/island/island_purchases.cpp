#include "features/island/island_purchases.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/task.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/player/vip_celebration.h"
#include "map/board/map_mgr.h"
#include "net/requests/callback.h"
#include "protocol/messages.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kCapeProduct = 503;
constexpr Vec3 kAreaOfPass{21.79453f, 18.89019f, -10}, kCape{-16.26174f, 13.57225f, -10};

std::vector<RowPtr<GreenHillMapUnlockData>> AreasOf(const PurchaseData& product) {
    std::vector<RowPtr<GreenHillMapUnlockData>> areas;
    for (const auto& area : TableDataMgr::GetAllGreenHillMapUnlockDatas()) {
        if (area->purchaseID == product.id) areas.push_back(area);
    }
    return areas;
}

bool IsFox(const PurchaseData& product) {
    return product.id != MSGloryModel::kPassProduct && product.id != kCapeProduct && AreasOf(product).empty();
}

/// Grants the product's VIP points, and returns the VIP level that the player had before.
int GrantVipPoints(const PurchaseData& product) {
    const int before = PlayerModel::Data().VipLevel();
    ComUtil::ChangeDirectModificationData(DMDataID::VIPExp, product.vipExp);
    return before;
}

void LeaveOfferFor(std::string_view window, Vec3 area) {
    if (!UIMgr::IsOpen(window)) return;
    UIMgr::HideUI(window);
    island::LookAt(area);
}

void StartPass(bool hasNewVipLevel) {
    LeaveOfferFor("MSActivateGloryUI", kAreaOfPass);
    // Remove "VIPLevelUpUI" from the waiting windows, because "MSAdvancedGloryUI" opens it when closing.
    if (hasNewVipLevel) CommonObjectMgr::RemoveUIToList("VIPLevelUpUI");
    UIMgr::ShowUI("MSAdvancedGloryUI", hasNewVipLevel);
    MSGloryModel::ActivateGlory();
    TDGAModel::UserRightEvent(SelfEvent::MS_AdvanceGloryOpenLevel, "高级荣耀开通时的荣耀等级",
                              MSGloryModel::GloryLevel());
    TDGAModel::UserDefineEvent(SelfEvent::MS_AdvanceGloryOpen, "高级荣耀开通数");
}

void ReportPurchase(const PurchaseData& product) {
    const unsigned ticket = PurchaseMgr::currentItem().ticketId;
    const std::string ticketId = ticket != 0 ? TextOf(ticket) : TextOf(RandomInt(50'000'000, 90'000'000));
    AdjustModel::SendPurchaseEvent(static_cast<float>(product.priceCN), ticketId, TextOf(PlayerModel::Data().UserID()),
                                   TextOf(product.id));
}
/// Finishes the purchase of a delivered product. The server's push does not contain the purchase's ticket, so this
/// function takes it from the current purchase.
void FinishTicketOf(const PurchaseData& product) {
    const PurchaseItem item = PurchaseMgr::currentItem();
    const bool isOrdered =
        item.purchaseType == RechargeProto::RECHARGE_TYPE_DAVIDIV && item.purchaseTypeValue == product.id;
    if (isOrdered && item.ticketId != 0) PurchaseMgr::FinishTicket(item.ticketId);
}

/// Hands over a product on the island. If the board is still loading, waits for it, because only a complete board can
/// open an area.
Task Deliver(RowPtr<PurchaseData> product) {
    co_await WaitUntil(&MapMgr::IsInPlay);
    if (island::IsPlayed()) IslandPurchases::MS_PurChaseResultHandle(*product);
}
}  // namespace

void IslandPurchases::MS_StartPur(const RowPtr<PurchaseData>& product) {
    if (!product) return Debug::LogError("The island offers a product that has no row");
    PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_DAVIDIV, product->id, product->productId, "青丘付费");
}

void IslandPurchases::MS_Purchase_CallBack(int, const Reply& response, bool) {
    const auto code = static_cast<int>(response.As<GameProto::Davidiv_recharge_notify_data>().recharge_code());
    const auto product = TableDataMgr::GetSinglePurchaseData(code);
    if (!product) return Debug::LogErrorFormat("The island has no product {0}", code);
    ReportPurchase(*product);
    FinishTicketOf(*product);
    PurchaseMgr::CountSpending(product->priceCN);
    if (island::IsPlayed()) {
        StartTask(Deliver(product));
        return;
    }
    // Grant the VIP points here, because the island's data, which is loaded next, does not contain them.
    if (!IsFox(*product)) CelebrateVipLevelSince(GrantVipPoints(*product));
    MSModel::Initialize(false);
}

void IslandPurchases::MS_PurChaseResultHandle(const PurchaseData& product) {
    if (IsFox(product)) return MSModel::AddOneFox(BuyFoxType::Recharge);
    const int vipLevel = GrantVipPoints(product);
    for (const auto& area : AreasOf(product)) {
        MapMgr::MSUnlockTerrain(area, false);
        if (product.id == MSGloryModel::kPassProduct) {
            StartPass(PlayerModel::Data().VipLevel() > vipLevel);
        } else {
            LeaveOfferFor("MSUnlockHighAreaUI", kCape);
            CelebrateVipLevelSince(vipLevel);
        }
        TDGAModel::UserRightEvent(SelfEvent::MS_BuyAdvanceTerrainOpenButton, "高端地购买情况", product.id);
    }
}
