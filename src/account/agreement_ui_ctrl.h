#pragma once

#include <functional>

#include "ui/ui_base.h"

/// Asks the player to accept the user agreement and the privacy policy.
class AgreementUICtrl : public UIBase {
public:
    /// Runs when the player accepts.
    void SetCallback(std::function<void()> action) { callback = std::move(action); }

private:
    std::function<void()> callback;

    BOOST_DESCRIBE_CLASS(AgreementUICtrl, (UIBase), (), (), ())
};
