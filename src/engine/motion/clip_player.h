#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/motion/clip.h"
#include "engine/scene/component.h"

/// Animates its object and the objects below it with a clip. Starts with the clip's first state each time the component
/// is turned on.
class ClipPlayer : public Component {
public:
    /// Raised when a state begins, even if the same state begins again.
    Event<void(const std::string& state)> entered;

    const std::shared_ptr<Clip>& GetClip() const { return clip; }
    void SetClip(std::shared_ptr<Clip> clip);

    /// Plays a state from its start. An unknown state is logged and changes nothing.
    void Play(std::string_view state);
    const std::string& State() const;  ///< empty before the first state
    /// Fires a trigger. If the current state does not react to it, the trigger waits for a state that does.
    void SetTrigger(std::string_view trigger);
    void SetFlag(std::string_view flag, bool value);
    bool Flag(std::string_view flag) const;

    float Speed() const { return speed; }

    void TurnedOn() override;
    void TurnedOff() override;
    void Advance(float seconds);

    static constexpr const char* kMainField = "clip";

private:
    void Enter(int state);
    bool Follow(const std::vector<Clip::Change>& changes);
    void React();
    void Write();
    void Write(SceneObject& target, KeyedValue kind, const std::array<float, 4>& value) const;
    void Call(const std::string& event) const;

    std::shared_ptr<Clip> clip;
    float speed = 1;

    int current = -1;
    Playhead head;
    std::vector<Ref<SceneObject>> targets;  ///< in the order of Clip::Targets
    std::vector<std::string> triggers, flags;

    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (clip, speed), (), ())
};
