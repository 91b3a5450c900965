#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/object.h"

/// Called when the player goes back, to show the previous panel.
using ShowPreviousPanelDelegate = std::function<void()>;

/// A panel of the login window. Only one is shown at a time.
class LoginPanel : public Component {
public:
    virtual void Show() { Object().SetActive(true); }
    void Show(ShowPreviousPanelDelegate back);
    virtual void Hide();

protected:
    void BackButtonOnClick();

private:
    ShowPreviousPanelDelegate showPreviousPanel;

    BOOST_DESCRIBE_CLASS(LoginPanel, (Component), (), (), ())
};
