#pragma once

#include "map/objects/producers/collect_ruin_item.h"
#include "ui/windows/ui_base.h"

/// A second prompt that sends a fox, with a pool of its own. The board does not use it at present.
class MiraclePlacementItem : public CollectRuinItem {
    void Close() override;

    BOOST_DESCRIBE_CLASS(MiraclePlacementItem, (CollectRuinItem), (), (), ())
};

/// Nothing can be placed here yet, so it only says where miracles come from. Nobody hears of its coming and going.
class MiraclePlacementUI : public UIBase {
public:
    void OnShow() override {}
    void OnHide() override {}

    BOOST_DESCRIBE_CLASS(MiraclePlacementUI, (UIBase), (), (), ())
};

/// A button that opens that window; layout of the same name.
class MiraclePlacementUIEntrance : public Component {
public:
    void Created() override;

    Ref<Button> button;

    BOOST_DESCRIBE_CLASS(MiraclePlacementUIEntrance, (Component), (button), (), ())
};
