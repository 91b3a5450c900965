#pragma once

#include "engine/scene/component.h"

class ItemCell;
class Label;

/// Shows the icon of a reward. A tap shows the reward's description. The layout is "MSGloryRewardSubItem".
class MSGloryRewardSubItem : public Component {
public:
    /// Shows the reward. The count stays hidden until the caller shows it.
    void RefreshUI(int id, int count, bool playAnimation);
    void ShowWithCount(int id, int count);

    Ref<ItemCell> cell;
    Ref<Label> itemCount;

    BOOST_DESCRIBE_CLASS(MSGloryRewardSubItem, (Component), (cell, itemCount), (), ())
};
