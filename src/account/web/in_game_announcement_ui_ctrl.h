#pragma once

#include <vector>

#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Button;
class FAQItem;
class Label;
class QelWrapContent;
class ScrollView;

/// Shows the titles of all announcements, and the text of the selected one. When the game starts, loading continues
/// only after the player has closed this window.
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

    std::vector<Ref<FAQItem>> faqItemList;  ///< the list's rows, which are reused while scrolling
    int selectedIndex = 0;

    BOOST_DESCRIBE_CLASS(InGameAnnouncementUICtrl, (UIBase),
                         (announcementWrapContent, announcementContentText, titleText, closeButton,
                          announcementContentScrollRect),
                         (), ())
};
