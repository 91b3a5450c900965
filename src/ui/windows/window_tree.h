#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// Takes its object out of the scene's tree and puts it far away from the board, so that windows and board never meet
/// in front of one camera.
class WindowTree : public Component {
public:
    static constexpr int kOrder = -1000;

    void Created() override;

    Vec2 origin{20000, 0};

    BOOST_DESCRIBE_CLASS(WindowTree, (Component), (origin), (), ())
};
