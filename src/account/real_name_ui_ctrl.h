#pragma once

#include <functional>

#include "ui/ui_base.h"

/// Asks a player whose age is unknown for his name and identity number.
class RealNameUICtrl : public UIBase {
public:
    void SetCerifySuccessCallback(std::function<void()> callback);

private:
    std::function<void()> confirmCallBack;

    BOOST_DESCRIBE_CLASS(RealNameUICtrl, (UIBase), (), (), ())
};
