#pragma once

#include <array>
#include <vector>

#include "ui/windows/ui_base.h"

class ActivityTaskUI;
class Button;
class Image;
class Label;

/// A tab of the activity hub. It shows a padlock while the hub is locked to another tab.
class AllActivityTab : public Component {
public:
    void Show(bool isSelected, bool showLock);

    Ref<Button> tabButton;
    Ref<Image> tabImage;
    Ref<Label> tabText;
    Ref<SceneObject> tabRedDot, tabLocked;

    BOOST_DESCRIBE_CLASS(AllActivityTab, (Component), (tabButton, tabImage, tabText, tabRedDot, tabLocked), (), ())
};

/// The activity hub. It opens on the activity list; to open another tab, call `RefreshUI` after showing the window.
class AllActivityUICtrl : public UIBase {
public:
    enum class ContentType : int { CheckActivity, ActivityTask, ChapterChest, ConsumptionActivity };

    /// Opens this tab. If `locked` is true, the player cannot choose another one.
    void RefreshUI(ContentType type, bool locked);
    void ShowUIByType(ContentType type) { RefreshUI(type, false); }
    ActivityTaskUI* ActivityTaskContent() const;
    /// Updates the red dots of the tabs, and the name of the first one.
    void RefreshTabs();

    void OnCreate() override;
    void OnShow() override;

    std::vector<Ref<AllActivityTab>> tabs;  ///< in the order of `ContentType`
    Ref<SceneObject> contentParent;

private:
    void OnTabButtonClick(ContentType type);

    std::array<Ref<SceneObject>, 4> panels;
    bool showLock = false;

    BOOST_DESCRIBE_CLASS(AllActivityUICtrl, (UIBase), (tabs, contentParent), (), ())
};
