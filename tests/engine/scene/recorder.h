#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/object.h"

/// All hooks that the components below have received, in order, such as "name:Created".
inline std::vector<std::string> heard;
inline std::vector<std::string> TakeHeard() {
    return std::exchange(heard, {});
}

/// Records each hook, and then calls `action`, which a test can set.
class Recorder : public Component {
public:
    void Created() override { Note("Created"); }
    void TurnedOn() override { Note("On"); }
    void TurnedOff() override { Note("Off"); }
    void FirstStep() override { Note("First"); }
    void Step(float) override { Note("Step"); }
    void LateStep(float) override { Note("Late"); }
    void Destroyed() override { Note("Destroyed"); }
    void AppQuits() override { Note("Quits"); }

    /// Called for every hook of every recorder.
    inline static std::function<void(Recorder&, const std::string& hook)> action;

    Ref<SceneObject> friendObject;
    Ref<Recorder> friendRecorder;
    std::vector<Ref<Recorder>> others;
    std::string text;
    int number = 0;
    bool flag = false;
    std::function<void()> callback;

private:
    void Note(const std::string& hook) {
        heard.push_back(Object().Name() + ":" + hook);
        if (action) action(*this, hook);
    }
    Ref<Recorder> previous;

    friend class RecorderTest;
    BOOST_DESCRIBE_CLASS(Recorder, (Component), (friendObject, friendRecorder, others, text, number, flag, callback),
                         (), (previous))
};

/// When several recorders receive the same hook together, this one receives it first.
class EarlyRecorder : public Recorder {
public:
    static constexpr int kOrder = -1;
    BOOST_DESCRIBE_CLASS(EarlyRecorder, (Recorder), (), (), ())
};
