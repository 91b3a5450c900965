#include "features/shop/purchase_mgr.h"

void PurchaseMgr::FinishTicket(unsigned) {}
