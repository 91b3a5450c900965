#pragma once

#include "core/scene/show_object_data.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Skeleton;

/// One item of a reward: a pulsing icon, the count, and a glow that tells how rare the item is.
class GetObjectItem : public Component {
public:
    /// After `delay` seconds, the icon begins to pulse between its normal size and `scale`.
    void RefreshUI(const ShowObjectData& newData, float delay, float scale);
    void PlayeSkeleton();
    const ShowObjectData& Data() const { return data; }

    Ref<Image> image;
    Ref<Label> count;
    Ref<Skeleton> skeleton;

private:
    void ShowIconAndText();

    ShowObjectData data{-1, -1};
    Tween sequeue;  ///< the pulse

    BOOST_DESCRIBE_CLASS(GetObjectItem, (Component), (image, count, skeleton), (), ())
};
