#pragma once

#include <cstdint>

#include "engine/scene/component.h"

/// Measures the real length of the last frame, regardless of the game's time scale. `GameMgr` calls the static
/// functions; scenes without it can use this component instead.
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
