#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "features/shop/tabs/paid_goods_item.h"
#include "ui/lists/list_of.h"

class QelWrapContent;

/// The tab with the goods for real money, in the shop and in the island's shop.
class PayTagComponent : public Component {
public:
    void Init();
    void RefreshContent();

    Ref<QelWrapContent> wrapContent;

private:
    ListOf<PaidGoodsItem, std::shared_ptr<PaidGoodsItemData>> goods;

    BOOST_DESCRIBE_CLASS(PayTagComponent, (Component), (wrapContent), (), ())
};
