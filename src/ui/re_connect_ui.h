#pragma once

#include <atomic>

#include "ui/ui_base.h"

/// Tells the player that the connection was lost, and leads back to the login.
class ReConnectUI : public UIBase {
public:
    static constexpr int CONNECTION_LOST = 30700004;
    /// Text that says why. Whoever causes the loss sets it first, from any thread.
    static constinit std::atomic<int> ErrorTextLocalizeKey;

private:
    BOOST_DESCRIBE_CLASS(ReConnectUI, (UIBase), (), (), ())
};
