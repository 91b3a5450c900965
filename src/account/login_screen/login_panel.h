#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/object.h"

/// Shows the panel that the player came from.
using ShowPreviousPanelDelegate = std::function<void()>;

/// One of the sheets on the login window; one is shown at a time.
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
