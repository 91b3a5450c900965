#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

/// Lets the player choose order and filters of the candidates for a line-up. Layout "BattleSort".
class BattleSortUI : public Component {  // STUB
public:
    Event<void()> Event_SortRuleChange;

    BOOST_DESCRIBE_CLASS(BattleSortUI, (Component), (), (), ())
};
