#pragma once

#include "config/rows/loot_rows.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class Label;
class MSGloryRewardSubItem;

/// A food item of a miracle, and the experience that it gives.
class MiracleAddExpItem : public Component {
public:
    void Show(const Article& data);

    Ref<MSGloryRewardSubItem> item;
    Ref<Label> foodName, mountText;

    BOOST_DESCRIBE_CLASS(MiracleAddExpItem, (Component), (item, foodName, mountText), (), ())
};

/// Lists what a miracle eats. The parameter is the miracle.
class MiracleDesUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<Image> miracleImage, levelImage;
    Ref<QelWrapContent> wrapContent;

private:
    ListOf<MiracleAddExpItem, Article> rewardList;

    BOOST_DESCRIBE_CLASS(MiracleDesUICtrl, (UIBase), (miracleImage, levelImage, wrapContent), (), ())
};
