#pragma once

#include "features/anniversary/entrance/duplicate_enrance_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class AnniversaryShopCtrl;
class Button;

/// The entrance to the side maps. The first page has a card for each map, the second one is the anniversary's shop.
class DuplicateEnranceUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> duplicateEnranceButton, anniversaryShopButton;
    Ref<QelWrapContent> entranceList;
    Ref<AnniversaryShopCtrl> anniversaryShop;

private:
    void ShowPage(bool isShop);

    ListOf<DuplicateEnranceItem, int> cards;

    BOOST_DESCRIBE_CLASS(DuplicateEnranceUICtrl, (UIBase),
                         (duplicateEnranceButton, anniversaryShopButton, entranceList, anniversaryShop), (), ())
};
