#include "features/shop/purchase_mgr.h"

void PurchaseMgr::FinishTicket(unsigned) {}

bool PurchaseMgr::IsPurchasing() {
    return false;
}
bool PurchaseMgr::IsPayBegin() {
    return false;
}
void PurchaseMgr::EndPurchase() {}
