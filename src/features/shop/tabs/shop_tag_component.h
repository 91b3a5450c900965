#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "features/shop/tabs/common_shop_item.h"
#include "ui/lists/list_of.h"

class QelWrapContent;
enum class ShopTag : int;

/// The list of the building tab and of the egg tab.
class ShopTagComponent : public Component {
public:
    void Init();
    void RefreshContent(bool isEgg);
    void RevealChests();

    Ref<QelWrapContent> scrollComponent;

private:
    void ShowEggs();
    void ShowBuildings();
    void ShowFestivalGoods();
    void RevealForGuide(int index);
    void RefreshCurrentTab();
    void Response_BuyShopItem(CommonShopItem& row);
    void Event_BuyOver();
    void Event_BuyCatButlerSucceedHandler();

    ShopTag shownTag{};
    ListOf<CommonShopItem, std::shared_ptr<CommonShopGameData>> shopList;
    /// true if the next refresh of a row has to end the tutorial about gold or stone storage buildings
    bool closeBlowUpTutorial = false;

    BOOST_DESCRIBE_CLASS(ShopTagComponent, (Component), (scrollComponent), (), ())
};
