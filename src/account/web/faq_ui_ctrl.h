#pragma once

#include <vector>

#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Button;
class FAQItem;
class Label;
class QelWrapContent;
class ScrollView;

/// Help: questions in a list, and the answer to one of them.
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

    std::vector<Ref<FAQItem>> faqItemList;  ///< all rows, in the order of their making
    int selected = 0;                       ///< an entry, not a row: rows change theirs as the list scrolls

    BOOST_DESCRIBE_CLASS(FAQUICtrl, (UIBase),
                         (faqWrapContent, faqContentText, titleText, noContentTip, closeButton, faqContentScrollRect),
                         (), ())
};
