#pragma once

#include <functional>
#include <vector>

#include "core/show_object_data.h"
#include "engine/scene/component.h"

/// The popup for hidden rewards, which come to light one after the other.
class HideRewardUICtrl : public Component {
public:
    HideRewardUICtrl* ShowUI(std::vector<ShowObjectData> dataList, std::function<void()> callback, bool showRaritybool);

    BOOST_DESCRIBE_CLASS(HideRewardUICtrl, (Component), (), (), ())
};
