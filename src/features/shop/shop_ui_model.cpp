#include "features/shop/shop_ui_model.h"

void ShopUIModel::BindEvent() {}
void ShopUIModel::BuyPaidGoods(int) {}
void ShopUIModel::BuyGoods(CommonShopGameData&) {}
void ShopUIModel::BuyGoods(LimitShopData&) {}
