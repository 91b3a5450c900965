#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Button;

/// The menu that unfolds from a button of the main screen, and the buttons that hide and show the whole interface.
class MainScreenMenu {
public:
    void OnHideAllButtonClick();
    void OnShowAllButtonClick();

    Ref<Button> expandButton, mailButton, leaderboardButton, announcementButton, bbsButton, hideAllButton,
        showAllButton;
    Ref<SceneObject> expandContent;  ///< active while the menu is open or moving
    Ref<SceneObject> expandButtonPos;
    std::vector<Ref<SceneObject>> hideAllObject;

protected:
    void BindMenu();
    void BuildExpandList();
    void SetAllShown(bool shown);

private:
    void OnExpandButtonClick();
    void CloseMenu();
    void MakeWayForNews(bool areShown);  ///< hides all buttons while the island is announced
    void PlayExpandAnimation();
    void FinishExpand(bool opened);

    /// The menu's buttons and their positions. Index 0 has no button, only the position from which the menu unfolds.
    std::vector<Ref<AlphaGroup>> expandContents;
    std::vector<Vec3> expandContentsPos;

    BOOST_DESCRIBE_CLASS(MainScreenMenu, (),
                         (expandButton, mailButton, leaderboardButton, announcementButton, bbsButton, hideAllButton,
                          showAllButton, expandContent, expandButtonPos, hideAllObject),
                         (), ())
};
