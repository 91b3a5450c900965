#pragma once

#include <functional>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class MapObject;

/// The flight of one object along a parabola.
struct ParabolaFlyData {
    void MoveToTarget();  ///< moves the object to its position at `time`

    std::function<void()> MoveOverCallBack;
    Ref<MapObject> copyMapObject;
    Vec3 startPostion, endPostion;
    float totalTimeSeconds = 0;
    float time = 0;
    Vec2 velocity{};
};

/// Moves the objects that fly over the board in an arc, such as the products of a tap. Does not use tweens, because one
/// tap can start dozens of flights.
class ParabolaFlyMgr : public Component {
public:
    static ParabolaFlyMgr* Instance() { return instance.Get(); }

    static void AddFlyMapObject(ParabolaFlyData data);
    /// Ends the object's flight where it is, without calling `MoveOverCallBack`.
    static void RemoveFlyMapObject(const MapObject& flying);
    static std::vector<ParabolaFlyData>& allParabolaMapObjectList();

    void Created() override { instance = this; }
    void Step(float seconds) override;

private:
    static constinit Ref<ParabolaFlyMgr> instance;

    BOOST_DESCRIBE_CLASS(ParabolaFlyMgr, (Component), (), (), ())
};
