#pragma once

#include "features/island/ruins/collect_ruin_item.h"
#include "ui/windows/ui_base.h"

/// Like `CollectRuinItem`, but with a pool of its own. Not used at present.
class MiraclePlacementItem : public CollectRuinItem {
    void Close() override;

    BOOST_DESCRIBE_CLASS(MiraclePlacementItem, (CollectRuinItem), (), (), ())
};

/// Explains where miracles come from. The player cannot place miracles here yet. Unlike other windows, raises neither
/// `Event_Show` nor `Event_Hide`.
class MiraclePlacementUI : public UIBase {
public:
    void OnShow() override {}
    void OnHide() override {}

    BOOST_DESCRIBE_CLASS(MiraclePlacementUI, (UIBase), (), (), ())
};

/// A button that opens `MiraclePlacementUI`. Its layout is "MiraclePlacementUIEntrance".
class MiraclePlacementUIEntrance : public Component {
public:
    void Created() override;

    Ref<Button> button;

    BOOST_DESCRIBE_CLASS(MiraclePlacementUIEntrance, (Component), (button), (), ())
};
