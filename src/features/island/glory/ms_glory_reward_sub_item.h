#pragma once

#include "engine/scene/component.h"

class ItemCell;
class Label;

/// Shows a reward in the island's windows. A tap shows its description. Layout "MSGloryRewardSubItem".
class MSGloryRewardSubItem : public Component {
public:
    /// Shows the reward. The count stays hidden until the caller shows it.
    void RefreshUI(int id, int count, bool playAnimation);
    void ShowWithCount(int id, int count);

    Ref<ItemCell> cell;
    Ref<Label> itemCount;

    BOOST_DESCRIBE_CLASS(MSGloryRewardSubItem, (Component), (cell, itemCount), (), ())
};
