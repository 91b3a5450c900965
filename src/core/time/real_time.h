#pragma once

#include <cstdint>

#include "engine/scene/component.h"

/// Real length of the last frame, whatever the game's time scale is. The application drives it; a scene without the
/// application places the component.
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
