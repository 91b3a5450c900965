#include "features/shop/shop_ui_model.h"

void ShopUIModel::BindEvent() {}
void ShopUIModel::BuyPaidGoods(int) {}
