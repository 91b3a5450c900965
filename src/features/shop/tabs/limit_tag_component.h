/*
 * Declares the tab that lists the timed offers and sells them.
 */
#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "features/shop/tabs/limit_shop_item.h"
#include "ui/lists/list_of.h"

class QelWrapContent;

/// The tab with the four offers of the day.
class LimitTagComponent : public Component {
public:
    // Binds `offers` to `scrollComponent`, so it comes before RefreshContent. Each call adds the
    // event handlers again, so call it once.
    void Init();
    void RefreshContent();
    // Only flags the cards; their next refresh plays the animation.
    void PlaySoldOutAnim(int pos);
    void BuyItem(const std::shared_ptr<LimitShopData>& offer);
    void ShowEnsureUI(const std::shared_ptr<LimitShopData>& offer);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    Ref<QelWrapContent> scrollComponent;

private:
    void Event_BuyOver();
    void Response_Renewed();

    ListOf<LimitShopItem, std::shared_ptr<LimitShopData>> offers;

    BOOST_DESCRIBE_CLASS(LimitTagComponent, (Component), (scrollComponent), (), ())
};
