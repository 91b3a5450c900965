#pragma once

#include <cstdint>

#include "engine/scene/component.h"

/// Measures the real length of the last frame, whatever the game's time scale is. `GameMgr` updates it; a scene without
/// `GameMgr` needs this component.
class RealTime : public Component {
public:
    static void StartTime();
    static void StopTime();
    static void StaticUpdate();
    static std::int64_t DeltaMilliseconds();
    static float DeltaSeconds();

    void FirstStep() override;
    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(RealTime, (Component), (), (), ())
};
