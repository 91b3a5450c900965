#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class MapObject;

/// Describes the flight of one icon. `startPos` and `endPos` are canvas positions if the icon flies over the windows,
/// and world positions if it flies over the map.
struct MSTipFlyMessage {
    Vec3 startPos, endPos;
    int iconId = 0;      ///< id of an item, or 0 to show the picture `flyStr`
    std::string flyStr;  ///< name of a picture, for icons that are not items
    std::function<void(MSTipFlyMessage&)> callback;
    int count = 0;  ///< for a burst, the number of its icons; more icons spread wider
    bool IsBurstEffect = false;
    Ref<MapObject> mapObject;  ///< the object that the gain comes from; for use in `callback`
};

/// An icon that flies to a counter when the player gains something, and then returns to its pool.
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
    /// Shows the icon after the delay. The caller adds the flight to the returned sequence.
    Sequence TakeOff(float delay);
    void Land(Sequence flight, Tween fade);
    virtual void Appear() {}

    Tween tween;
};
