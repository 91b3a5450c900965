#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Toggle;

/// Keeps exactly one of its children, which are "Tab"s, chosen, and shows the page that belongs to it. None is chosen
/// until the window calls `Select`, as a rule in its `OnShow`.
class TabBar : public Component {
public:
    /// After each `Select`, and after a touch on another tab than the chosen one.
    Event<void(int)> selected;
    Event<void(int)> touchedAgain;  ///< the chosen tab
    /// Asked before a touch changes the page; a locked tab answers false and says why.
    Delegate<bool(int)> mayOpen;

    /// An index without a tab is ignored.
    void Select(int index);
    int Count() { return static_cast<int>(Tabs().size()); }
    SceneObject& Tab(int index);
    /// The small red dot that says that something waits on a page.
    void SetDot(int index, bool isShown);

    void Created() override { Tabs(); }

    std::vector<Ref<SceneObject>> pages;  ///< in the order of the tabs; may be left out

private:
    const std::vector<Ref<Toggle>>& Tabs();
    void Touched(int index);
    void ShowChosen();

    std::vector<Ref<Toggle>> tabs;
    int chosen = -1;
    bool isSwitching = false;

    BOOST_DESCRIBE_CLASS(TabBar, (Component), (pages), (), ())
};
