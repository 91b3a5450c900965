#pragma once

#include "core/bindable_component.h"

/// Base of every window.
class UIBase : public BindableComponent {
public:
    BOOST_DESCRIBE_CLASS(UIBase, (BindableComponent), (), (), ())
};
