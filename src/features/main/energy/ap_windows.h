#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

/// Sells the energy that is missing for a chapter.
class APNotEnoughUICtrl : public UIBase {
public:
    static constinit inline Event<void()> Event_BuyAPSucceed;  // STUB

    BOOST_DESCRIBE_CLASS(APNotEnoughUICtrl, (UIBase), (), (), ())
};

/// Sells the energy up to the ceiling.
class APNotFullUICtrl : public UIBase {
public:
    void SetCallback(std::function<void()>) {}  // STUB

    BOOST_DESCRIBE_CLASS(APNotFullUICtrl, (UIBase), (), (), ())
};
