#include "features/shop/purchase_mgr.h"

void PurchaseMgr::CompleteEnterGameRestore() {}
void PurchaseMgr::CheckTickets(const std::vector<unsigned>&) {}
void PurchaseMgr::SendReceiptFinish(bool, std::string_view) {}
void PurchaseMgr::PurchaseFailed(std::string_view) {}

void PurchaseMgr::FinishTicket(unsigned) {}

bool PurchaseMgr::IsPurchasing() {
    return false;
}
bool PurchaseMgr::IsPayBegin() {
    return false;
}
void PurchaseMgr::EndPurchase() {}

void PurchaseMgr::StartPurchase(RechargeProto::Recharge_type, int, int, std::string_view) {}

void PurchaseMgr::BeginRestore(bool) {}
