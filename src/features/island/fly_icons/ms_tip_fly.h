#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class MapObject;

/// The flight of one icon. Places are on the layer of the icons, for one of the world in the world.
struct MSTipFlyMessage {
    Vec3 startPos, endPos;
    int iconId = 0;      ///< an item, or 0
    std::string flyStr;  ///< a picture, for an icon without an item
    std::function<void(MSTipFlyMessage&)> callback;
    int count = 0;  ///< the more, the wider they burst
    bool IsBurstEffect = false;
    Ref<MapObject> mapObject;  ///< where it comes from, for the caller
};

/// An icon on its way to where it is counted. At the end it goes back to its pool by itself.
class MSTipFly : public Component {
public:
    virtual void MoveToTagert(float /*delay*/) {}
    virtual void ClearAnimation() { tween.Kill(); }
    virtual void SetData(std::shared_ptr<MSTipFlyMessage> message, float /*scale*/) { data = std::move(message); }

    std::function<void(MSTipFly&)> Event_AnimationOver;  ///< it has arrived, and fades
    std::shared_ptr<MSTipFlyMessage> data;
    bool isUI = false;
    bool DelayForSamePoint = false;  ///< it waits behind others from the same place

    BOOST_DESCRIBE_CLASS(MSTipFly, (Component), (isUI, DelayForSamePoint), (), ())

protected:
    float Seconds(float slowness) const;
    /// Puts it at its start, and gives the beginning of its flight.
    Sequence TakeOff(float delay);
    void Land(Sequence flight, Tween fade);
    virtual void Appear() {}

    Tween tween;
};
