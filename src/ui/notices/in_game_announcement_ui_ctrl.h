#pragma once

#include <vector>

#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Button;
class FAQItem;
class Label;
class QelWrapContent;
class ScrollView;

/// Shows the titles of the announcements in a list, and the text of one of them. The start of the game continues only
/// when the player has closed this window.
class InGameAnnouncementUICtrl : public UIBase {
public:
    static constinit bool FirstTimeClose;

    void OnCreate() override;
    void OnShow() override;
    void RefreshContent();
    void OnAnnouncementItemSelected(FAQItem& selectedItem);
    void OnCloseButtonClick();

    Ref<QelWrapContent> announcementWrapContent;
    Ref<Label> announcementContentText, titleText;
    Ref<Button> closeButton;
    Ref<ScrollView> announcementContentScrollRect;

private:
    void FillRow(SceneObject& row, int index);
    Task ResetScrollPosition();

    std::vector<Ref<FAQItem>> faqItemList;  ///< all rows, in the order in which they were made
    int selectedIndex = 0;  ///< index of the announcement, not of a row: rows are reused while the list scrolls

    BOOST_DESCRIBE_CLASS(InGameAnnouncementUICtrl, (UIBase),
                         (announcementWrapContent, announcementContentText, titleText, closeButton,
                          announcementContentScrollRect),
                         (), ())
};
