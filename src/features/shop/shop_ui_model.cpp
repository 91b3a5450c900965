#include "features/shop/shop_ui_model.h"

void ShopUIModel::LoadGameDataFromServer(const GameProto::Shop_data&) {}
constinit bool ShopUIModel::buyingActivityShop = false;

void ShopUIModel::BindEvent() {}
void ShopUIModel::BuyPaidGoods(int) {}
void ShopUIModel::BuyGoods(CommonShopGameData&) {}
void ShopUIModel::BuyGoods(LimitShopData&) {}

OrderedMap<int, std::shared_ptr<LimitShopData>>& ShopUIModel::limitDataDic() {
    static auto* offers = new OrderedMap<int, std::shared_ptr<LimitShopData>>;
    return *offers;
}
