#pragma once

#include <functional>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class MapObject;

/// One throw, which passes through its end point when its time is up.
struct ParabolaFlyData {
    void MoveToTarget();  ///< to where it is at `time`

    std::function<void()> MoveOverCallBack;
    Ref<MapObject> copyMapObject;
    Vec3 startPostion, endPostion;
    float totalTimeSeconds = 0;
    float time = 0;
    Vec2 velocity{};
};

/// Moves everything that is thrown over the board: plain sums and no tweens, since a tap may throw dozens.
class ParabolaFlyMgr : public Component {
public:
    static ParabolaFlyMgr* Instance() { return instance.Get(); }

    static void AddFlyMapObject(ParabolaFlyData data);
    /// The object's flight ends where it is, without its action.
    static void RemoveFlyMapObject(const MapObject& flying);
    static std::vector<ParabolaFlyData>& allParabolaMapObjectList();

    void Created() override { instance = this; }
    void Step(float seconds) override;

private:
    static constinit Ref<ParabolaFlyMgr> instance;

    BOOST_DESCRIBE_CLASS(ParabolaFlyMgr, (Component), (), (), ())
};
