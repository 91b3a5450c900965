#pragma once

#include <vector>

#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Button;
class FAQItem;
class Label;
class QelWrapContent;
class ScrollView;

/// The help window: a list of questions, and the answer to the selected one.
class FAQUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnFAQItemSelected(FAQItem& selectedItem);

    Ref<QelWrapContent> faqWrapContent;
    Ref<Label> faqContentText, titleText, noContentTip;
    Ref<Button> closeButton;
    Ref<ScrollView> faqContentScrollRect;

private:
    void RefreshContent();
    void Select(int index);
    Task ResetScrollPosition();

    std::vector<Ref<FAQItem>> faqItemList;  ///< all rows, in the order in which they were created
    int selected = 0;                       ///< index in `faqDataList`

    BOOST_DESCRIBE_CLASS(FAQUICtrl, (UIBase),
                         (faqWrapContent, faqContentText, titleText, noContentTip, closeButton, faqContentScrollRect),
                         (), ())
};
