#include "features/shop/shop_ui_model.h"

void ShopUIModel::BuyPaidGoods(int) {}
