/*
 * Gives these purchase functions empty bodies, so calling them neither contacts a store nor
 * changes the order. Both queries return false, and callers therefore go on as if no order were
 * open.
 */
#include "features/shop/purchase_mgr.h"

void PurchaseMgr::CompleteEnterGameRestore() {}                  // STUB
void PurchaseMgr::CheckTickets(const std::vector<unsigned>&) {}  // STUB
void PurchaseMgr::SendReceiptFinish(bool, std::string_view) {}   // STUB
void PurchaseMgr::PurchaseFailed(std::string_view) {}            // STUB

void PurchaseMgr::FinishTicket(unsigned) {}  // STUB

bool PurchaseMgr::IsPurchasing() {
    return false;  // STUB
}
bool PurchaseMgr::IsPayBegin() {
    return false;  // STUB
}
void PurchaseMgr::EndPurchase() {}  // STUB

void PurchaseMgr::StartPurchase(RechargeProto::Recharge_type, int, int, std::string_view) {}  // STUB

void PurchaseMgr::BeginRestore(bool) {}  // STUB
