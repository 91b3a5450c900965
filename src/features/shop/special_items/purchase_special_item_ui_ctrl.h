#pragma once

#include <vector>

#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class GemBar;
class Image;
class Label;
class SpecialGoodsItem;

/// Sells bundles of an item that activities use. `OnShow` expects the item's id.
class PurchaseSpecialItemUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void RefreshUI(bool animation);

    Ref<GemBar> gemBar;
    std::vector<Ref<SpecialGoodsItem>> itemArray;
    Ref<Image> currencyImage;
    Ref<Label> currencyCount;

private:
    void Purchase(int itemId, int index);
    void Deliver(int itemId, int count);

    int id = 0;
    bool playing = false;  ///< true while the popup of the last purchase is open
    Request<> purchase;

    BOOST_DESCRIBE_CLASS(PurchaseSpecialItemUICtrl, (UIBase), (gemBar, itemArray, currencyImage, currencyCount), (), ())
};
