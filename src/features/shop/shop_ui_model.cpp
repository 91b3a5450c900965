#include "features/shop/shop_ui_model.h"

void ShopUIModel::LoadGameDataFromServer(const GameProto::Shop_data&) {}  // STUB
constinit bool ShopUIModel::buyingActivityShop = false;

void ShopUIModel::BindEvent() {}                    // STUB
void ShopUIModel::BuyPaidGoods(int) {}              // STUB
void ShopUIModel::BuyGoods(CommonShopGameData&) {}  // STUB
void ShopUIModel::BuyGoods(LimitShopData&) {}       // STUB

OrderedMap<int, std::shared_ptr<LimitShopData>>& ShopUIModel::limitDataDic() {
    static auto* offers = new OrderedMap<int, std::shared_ptr<LimitShopData>>;
    return *offers;
}
