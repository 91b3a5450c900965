/*
 * Declares a popup component whose `ShowUI` takes the rewards, a callback and the kind of popup.
 */
#pragma once

#include <functional>
#include <vector>

#include "core/show_object_data.h"
#include "engine/scene/component.h"

// The numbers are explicit, so a new order of the names changes no value.
enum class GetObjectUIType : int { None = 0, Comment = 1, BigSceneReward = 2, EasterEggs = 3 };

/// The popup that lists what the player got.
class GetObjectUICtrl : public Component {
public:
    GetObjectUICtrl* ShowUI(std::vector<ShowObjectData> dataList, std::function<void()> callback, bool showRaritybool,
                            GetObjectUIType type);

    BOOST_DESCRIBE_CLASS(GetObjectUICtrl, (Component), (), (), ())
};
