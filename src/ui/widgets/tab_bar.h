#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Image;
class Toggle;

/// Shows whether a tab is chosen. Only for tabs that are buttons: a `TabBar` marks its tabs by itself.
void MarkTab(Image& tab, bool isChosen);

/// A bar of tabs, which are children made from the layout "Tab". Shows the page of the selected tab. No tab is selected
/// until the window calls `Select`, usually in `OnShow`.
class TabBar : public Component {
public:
    /// Called after each `Select`, and after the player has tapped another tab.
    Event<void(int)> selected;
    Event<void(int)> touchedAgain;  ///< the player has tapped the selected tab
    /// Called before a tap changes the page. For a locked tab, return false and tell the player why.
    Delegate<bool(int)> mayOpen;

    /// Does nothing if there is no tab with this index.
    void Select(int index);
    int Count() { return static_cast<int>(Tabs().size()); }
    SceneObject& Tab(int index);
    /// Shows or hides the red dot of a tab.
    void SetDot(int index, bool isShown);

    void Created() override { Tabs(); }

    std::vector<Ref<SceneObject>> pages;  ///< in the order of the tabs; may be empty

private:
    const std::vector<Ref<Toggle>>& Tabs();
    void Touched(int index);
    void ShowChosen();

    std::vector<Ref<Toggle>> tabs;
    int chosen = -1;
    bool isSwitching = false;

    BOOST_DESCRIBE_CLASS(TabBar, (Component), (pages), (), ())
};
