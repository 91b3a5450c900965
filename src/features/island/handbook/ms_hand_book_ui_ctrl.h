#pragma once

#include "features/island/handbook/ms_hand_book_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class TabBar;

/// The chains of one category of the island's handbook.
class MSHandBookComponent : public Component {
public:
    void Init();
    void RefreshContent(MSHandBookEnum type, int targetIndex);

    Ref<QelWrapContent> wrapContent;

private:
    ListOf<MSHandBookItem, MSHandBookData> dataList;

    BOOST_DESCRIBE_CLASS(MSHandBookComponent, (Component), (wrapContent), (), ())
};

/// The island's handbook. The parameter is the id of the object to show. Without a parameter, the window shows an
/// unclaimed reward, if there is one.
class MSHandBookUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;

    void RefreshUI();
    void RefreshRedPoint(bool setType);

    MSHandBookEnum type = MSHandBookEnum::Home;
    int choiceId = 0;  ///< index of the chain to which `RefreshUI` scrolls

    Ref<TabBar> tabs;  ///< in the order of `MSHandBookEnum`
    Ref<MSHandBookComponent> msComponent;

private:
    void OnTabClick(int index);

    BOOST_DESCRIBE_CLASS(MSHandBookUICtrl, (UIBase), (tabs, msComponent), (), ())
};
