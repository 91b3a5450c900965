#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Button;

/// The doors that fold out of one button of the main screen, and the switch that clears the screen for the garden.
class MainScreenMenu {
public:
    void OnHideAllButtonClick();
    void OnShowAllButtonClick();

    Ref<Button> expandButton, mailButton, leaderboardButton, announcementButton, bbsButton, hideAllButton,
        showAllButton;
    Ref<SceneObject> expandContent;  ///< active while the menu is open or moves
    Ref<SceneObject> expandButtonPos;
    std::vector<Ref<SceneObject>> hideAllObject;

protected:
    void BindMenu();
    void BuildExpandList();

private:
    void OnExpandButtonClick();
    void CloseMenu();
    void PlayExpandAnimation();
    void FinishExpand(bool opened);
    void SetAllShown(bool shown);

    /// Place 0 is the button that they come out of, which has no group.
    std::vector<Ref<AlphaGroup>> expandContents;
    std::vector<Vec3> expandContentsPos;

    BOOST_DESCRIBE_CLASS(MainScreenMenu, (),
                         (expandButton, mailButton, leaderboardButton, announcementButton, bbsButton, hideAllButton,
                          showAllButton, expandContent, expandButtonPos, hideAllObject),
                         (), ())
};
