#pragma once

#include <array>
#include <vector>

#include "ui/windows/ui_base.h"

class ActivityTaskUI;
class Button;
class ChapterChestUI;
class CheckActivityPanel;
class ConsumptionActivityUI;
class Image;
class Label;

/// A tab of the hub. While the hub is locked to another one, a padlock stands in its place.
class AllActivityTab : public Component {
public:
    void Show(bool isSelected, bool showLock);

    Ref<Button> tabButton;
    Ref<Image> tabImage;
    Ref<Label> tabText;
    Ref<SceneObject> tabRedDot, tabLocked;

    BOOST_DESCRIBE_CLASS(AllActivityTab, (Component), (tabButton, tabImage, tabText, tabRedDot, tabLocked), (), ())
};

/// The hub: check-in, activity list, chapter chests and consumption activities behind four tabs. It opens on the list;
/// whoever wants another page calls `RefreshUI` after showing it. The page with the market and the roulette is
/// `ConsumptionActivityUI`.
class AllActivityUICtrl : public UIBase {
public:
    enum class ContentType : int { CheckActivity, ActivityTask, ChapterChest, ConsumptionActivity };

    /// Locked, the other tabs cannot be chosen.
    void RefreshUI(ContentType type, bool locked);
    void ShowUIByType(ContentType type) { RefreshUI(type, false); }
    ActivityTaskUI* ActivityTaskContent() const;

    void OnCreate() override;
    void OnShow() override;

    std::vector<Ref<AllActivityTab>> tabs;  ///< in the order of `ContentType`
    Ref<SceneObject> contentParent;

private:
    AllActivityTab& Tab(ContentType type) const { return *tabs.at(static_cast<std::size_t>(type)); }
    void OnTabButtonClick(ContentType type);
    void StartPanel(ContentType type);
    void RefreshCheckTab();
    void RefreshChestRedDot();

    std::array<Ref<SceneObject>, 4> panels;
    bool showLock = false;

    BOOST_DESCRIBE_CLASS(AllActivityUICtrl, (UIBase), (tabs, contentParent), (), ())
};
