#pragma once

#include "engine/scene/component.h"

/// A dialog inside one of the alliance's windows. The component's object fills the screen; `popupPanel` is the visible
/// dialog.
class LeaguePopup : public Component {
public:
    void Hide();

    Ref<SceneObject> popupPanel;

protected:
    void Appear(bool isMasked = true);

    BOOST_DESCRIBE_CLASS(LeaguePopup, (Component), (popupPanel, Hide), (), ())
};
