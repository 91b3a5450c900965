/*
 * Tests a clip player that moves a small tree of scene objects through the states of a clip
 * written in JSON. The fixture builds the tree, subscribes to state changes and then loads the
 * clip. The tests drive the player with flags, triggers, `Play` and time steps, and compare the
 * resulting poses and the order of entered states. The last test feeds malformed clips to the
 * reader.
 */
#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/tween.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"

namespace {

using testing::ElementsAre;

/// Records the clip's calls of `CustomEvent`.
class Listener : public Component {
public:
    void CustomEvent(std::string_view text) { log.emplace_back(text); }
    std::vector<std::string> log;

    BOOST_DESCRIBE_CLASS(Listener, (Component), (CustomEvent), (), ())
};

// A condition ending in `?` tests a flag, a leading `!` asks for the cleared flag, and plain
// `play` is a trigger. The outer `when` is not tied to one state, so `play` can restart `opening`
// from within itself.
constexpr auto kClip = R"json({
  "states": {
    "rest": {"move": {"lamp": {"at": [[0, 1, 2]], "active": [[0, true]]}}, "when": {"open?": "opening"}},
    "opening": {"length": 1, "events": [[0.5, "CustomEvent(half way)"]], "then": "opened",
                "move": {"lamp": {"at": [[0, 0, 0, "Linear"], [1, 8, 4]], "alpha": [[0, 0, "Linear"], [1, 1]]},
                         ".": {"scale": [[0, 1], [1, 2]]}}},
    "opened": {"length": 1, "loop": true, "move": {"lamp": {"active": [[0, false], [0.5, true]]}},
               "when": {"!open?": "rest"}}
  },
  "when": {"play": "opening"}})json";

class ClipTest : public testing::Test {
protected:
    ClipTest()
        : root(SceneObject::Create("root")),
          lamp(SceneObject::Create("lamp", &SceneObject::Create("arm", &root))),
          listener(root.Add<Listener>()),
          player(root.Add<ClipPlayer>()) {
        lamp.Add<Sprite>();
        // Has to come before `SetClip`, which enters `rest` at once; otherwise `entered` would
        // lack that first state.
        player.entered.Add([this](const std::string& state) { entered.push_back(state); });
        player.SetClip(Clip::Read(kClip));
    }

    // Members are initialised in this order, and `lamp` is created below `root`, so `root` has to
    // stay in front.
    SceneObject &root, &lamp;
    Listener& listener;
    ClipPlayer& player;
    std::vector<std::string> entered;
};

TEST_F(ClipTest, MovesTheTreeAndCallsMethods) {
    EXPECT_EQ(lamp.LocalPosition(), Vec3(1, 2));
    player.SetFlag("open", true);
    player.Advance(0.75f);
    // Three quarters of the linear way from (0, 0) to (8, 4).
    EXPECT_EQ(lamp.LocalPosition(), Vec3(6, 3));
    EXPECT_EQ(lamp.Get<Sprite>()->Alpha(), 0.75f);
    EXPECT_THAT(listener.log, ElementsAre("half way"));
    player.Advance(0.25f);
    EXPECT_EQ(player.State(), "opened");
    EXPECT_EQ(root.LocalScale(), Vec3(2, 2, 1));
    EXPECT_FALSE(lamp.IsActive());
    player.Advance(0.5f);
    EXPECT_TRUE(lamp.IsActive());
    // An unknown state name leaves the current state as it is.
    player.Play("dancing");
    EXPECT_EQ(player.State(), "opened");
}

TEST_F(ClipTest, FollowsTriggersAndFlags) {
    player.SetFlag("open", true);
    EXPECT_EQ(player.State(), "opening");
    player.SetTrigger("play");  // starts `opening` again, but only once
    player.Advance(1);
    player.Advance(1);
    EXPECT_EQ(player.State(), "opened");
    player.SetFlag("open", false);
    // `opened` appears once although it ran for a full loop: looping does not count as entering
    // the state again.
    EXPECT_THAT(entered, ElementsAre("rest", "opening", "opening", "opened", "rest"));
}

TEST_F(ClipTest, RestartsWhenEnabledAndChangesNothingWhileDisabled) {
    player.Play("opening");
    player.SetEnabled(false);
    TweenLocalPosition(lamp, {9, 9}, 0);
    ClockControl::UseFixedStep(0.5, 0);
    RunFrame();  // moves the tween first, then the clip players
    EXPECT_EQ(lamp.LocalPosition(), Vec3(9, 9));
    player.SetFlag("open", true);
    player.SetEnabled(true);
    // Enabling goes back to `rest`, whose key puts the lamp at (1, 2), although `opening` was
    // playing before.
    EXPECT_EQ(lamp.LocalPosition(), Vec3(1, 2));
    player.Advance(0.1f);  // goes on to `opening`, because the flag is still set
    EXPECT_EQ(player.State(), "opening");
}

TEST(Clip, RefusesInvalidStates) {
    for (const char* text : {"{}", R"({"states": {}})", R"({"states": {"a": {"then": "b"}}})",
                             R"({"states": {"a": {"when": {"x": "b"}}}})", R"({"states": {"a": 3}})",
                             R"({"states": {"a": {"when": []}}})"}) {
        EXPECT_THROW(Clip::Read(text), BadJson) << text;
    }
}

}  // namespace

// Stands outside the unnamed namespace because an explicit instantiation must appear in a
// namespace that encloses its template.
template class RegisterClass<Listener>;
