#pragma once

#include <boost/describe.hpp>
#include <string>

#include "engine/base/ref.h"

class Component;

/// A call that a layout names: one listed method of a component, with an optional text. Buttons and clips hold lists of
/// them. In a layout it is a text, see content/windows/README.md: "OnClick", "panel:ShopUI.SelectPage(2)".
struct MethodCall {
    Ref<Component> target;
    std::string method;
    std::string argument;

    /// Does nothing once the target is gone.
    void operator()() const;

    BOOST_DESCRIBE_CLASS(MethodCall, (), (target, method, argument), (), ())
};
