#include "features/shop/purchase_mgr.h"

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
