#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class MapObject;

/// The flight of one icon. Icons over the windows use positions on their canvas, those over the map use world
/// positions.
struct MSTipFlyMessage {
    Vec3 startPos, endPos;
    int iconId = 0;      ///< id of an item, or 0 to show the picture `flyStr`
    std::string flyStr;  ///< name of a picture, for icons that are not items
    std::function<void(MSTipFlyMessage&)> callback;
    int count = 0;  ///< the larger the count, the wider the icons burst apart
    bool IsBurstEffect = false;
    Ref<MapObject> mapObject;  ///< the object that the gain comes from; only for the caller's use
};

/// An icon that flies from a gain to its counter, and then returns to its pool.
class MSTipFly : public Component {
public:
    virtual void MoveToTagert(float /*delay*/) {}
    virtual void ClearAnimation() { tween.Kill(); }
    virtual void SetData(std::shared_ptr<MSTipFlyMessage> message, float /*scale*/) { data = std::move(message); }

    std::function<void(MSTipFly&)> Event_AnimationOver;  ///< called when the icon has arrived and begins to fade
    std::shared_ptr<MSTipFlyMessage> data;
    bool isUI = false;
    bool DelayForSamePoint = false;  ///< true to start after other icons from the same position

    BOOST_DESCRIBE_CLASS(MSTipFly, (Component), (isUI, DelayForSamePoint), (), ())

protected:
    float Seconds(float slowness) const;
    /// Shows the icon after the delay. Returns the sequence, to which the caller adds the flight.
    Sequence TakeOff(float delay);
    void Land(Sequence flight, Tween fade);
    virtual void Appear() {}

    Tween tween;
};
