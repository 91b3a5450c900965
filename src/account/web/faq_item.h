/*
 * A row that holds its own copy of the entry it shows, so a window can read the text back through
 * Data.
 */
#pragma once

#include "account/web/faq_data.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class Label;

/// An entry in a list of questions or announcements. Shows the title.
class FAQItem : public QelWrapContentItem {
public:
    // Passes the clicked row, from which the listener can take Index and Data.
    Event<void(FAQItem&)> Event_Selected;

    void Created() override;
    const FAQData& Data() const { return data; }
    void SetData(const FAQData& newData);
    void Select() { SetSelected(true); }
    void UnSelect() { SetSelected(false); }
    void SetSelected(bool selected);

    Ref<Image> bg;
    Ref<Label> titleText;
    Ref<Button> faqButton;

private:
    FAQData data;
    bool isSelect = false;

    BOOST_DESCRIBE_CLASS(FAQItem, (QelWrapContentItem), (bg, titleText, faqButton), (), ())
};
