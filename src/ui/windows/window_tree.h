#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// Detaches its object from the parent and moves it far away from the board, so that no camera shows both windows and
/// board.
class WindowTree : public Component {
public:
    static constexpr int kOrder = -1000;

    void Created() override;

    Vec2 origin{20000, 0};

    BOOST_DESCRIBE_CLASS(WindowTree, (Component), (origin), (), ())
};
