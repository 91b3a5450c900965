#pragma once

#include "config/rows/loot_rows.h"
#include "engine/scene/pooled_ref.h"
#include "ui/lists/list_of.h"
#include "ui/rewards/item_cell.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class MapObject;

/// Shows the possible contents of a chest on the island, with a button that opens the chest. The window's parameter is
/// the chest, as a `Ref<MapObject>`.
class OpenTreasureChestUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    Ref<Image> iconImage;
    Ref<QelWrapContent> rewardQelWrapContent;
    Ref<Button> openButton;

private:
    void OnOpenButtonClick();

    PooledRef<MapObject> mapObject;
    ListOf<ItemCell, Article> rewardList;

    BOOST_DESCRIBE_CLASS(OpenTreasureChestUICtrl, (UIBase), (iconImage, rewardQelWrapContent, openButton), (), ())
};
