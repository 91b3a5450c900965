#pragma once

#include <memory>
#include <string_view>

#include "core/scene/bindable_component.h"

class ActivityTaskData;

/// Base class of the pages of the activity hub and of the activity list. These windows know the pages only by their
/// layouts, so that any feature can have one.
class ActivityPage : public BindableComponent {
public:
    using Activity = std::shared_ptr<ActivityTaskData>;

    /// Called whenever the player opens the page. `activity` is the selected one in the activity list; the hub passes
    /// null.
    virtual void Init(const Activity& activity) = 0;
    /// True if the hub shows a red dot on the page's tab. When this changes, call `AllActivityUICtrl::RefreshTabs`.
    virtual bool HasRedDot() const { return false; }

    BOOST_DESCRIBE_CLASS(ActivityPage, (BindableComponent), (), (), ())
};

/// Creates a hidden page in `room` from this layout, scaled down if it is too large. Returns null if the layout is
/// missing.
SceneObject* PlaceActivityPage(std::string_view layout, SceneObject& room);
