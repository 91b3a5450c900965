#pragma once

#include "core/bindable_component.h"

/// Base of the rows of a `QelWrapContent`.
class QelWrapContentItem : public BindableComponent {
public:
    BOOST_DESCRIBE_CLASS(QelWrapContentItem, (BindableComponent), (), (), ())
};
