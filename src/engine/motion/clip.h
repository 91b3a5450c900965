#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/motion/keyed.h"

/// Key-framed animations of scene objects, one for each named state, and the rules for changing from one state to
/// another. content/clips/README.md describes the file.
class Clip : public Asset {
public:
    /// Enters `state` when the trigger `signal` is fired, or when the flag `signal` has this `value`.
    struct Change {
        std::string signal;
        bool isFlag = false, value = true;
        int state = 0;
    };
    struct State {
        KeyedAnimation animation;
        bool loops = false;
        int next = -1;  ///< index of the state that follows when this one ends; -1: none
        std::vector<Change> changes;
    };

    /// Throws BadJson.
    static std::shared_ptr<Clip> Read(std::string_view text);

    const std::vector<State>& States() const { return states; }     ///< a `ClipPlayer` starts with the first
    int FindState(std::string_view name) const;                     ///< -1 when there is none
    const std::vector<Change>& Changes() const { return changes; }  ///< changes that apply in every state
    const std::vector<std::string>& Targets() const { return targets; }
    const PictureList& Pictures() const { return pictures; }

private:
    std::vector<State> states;
    std::vector<Change> changes;
    std::vector<std::string> targets;  ///< names or paths of the animated objects
    PictureList pictures;
};
