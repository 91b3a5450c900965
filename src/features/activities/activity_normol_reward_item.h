#pragma once

#include "core/text/hex_color.h"
#include "engine/scene/component.h"

class ItemCell;

/// An item of an offer or a reward, with its count. VIP points have an extra image.
class ActivityNormolRewardItem : public Component {
public:
    static constexpr Color normolColor{1, 0.80784315f, 0.39607844f, 1}, vipColor{1, 0.52156866f, 0.13333334f, 1};

    void Init(int id, int count);

    void Created() override;

    Ref<ItemCell> itemCell;
    Ref<SceneObject> exrtraImage;

private:
    int showId = 0;

    BOOST_DESCRIBE_CLASS(ActivityNormolRewardItem, (Component), (itemCell, exrtraImage), (), ())
};
