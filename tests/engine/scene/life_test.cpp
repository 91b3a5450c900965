/*
 * Checks which hooks components receive, and in which order, when objects are activated, stepped,
 * destroyed or replaced by another scene. Recorders append "name:hook" to a shared list, and
 * TakeHeard returns and empties it, so a test calls it once after its setup to drop the hooks that
 * the setup caused. Tests that need something to happen in the middle of a hook set
 * Recorder::action, which runs after the hook has been noted.
 */
#include "engine/scene/life.h"

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/recorder.h"
#include "engine/scene/scene.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// On an active object the recorder hears Created and On right away, before any frame runs.
SceneObject& Make(const char* name, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create(name, parent);
    object.Add<Recorder>();
    return object;
}
/// An inactive parent with two children. `Created` is not called before the parent is activated.
struct Family {
    // The order of these members matters: the parent must exist before the children are created
    // under it.
    SceneObject& parent = MakeParent();
    SceneObject& a = Make("a", &parent);
    SceneObject& b = Make("b", &parent);

    static SceneObject& MakeParent() {
        SceneObject& parent = SceneObject::Create("parent");
        // This comes before Add, because a recorder added to an active object would hear Created
        // and On at once.
        parent.SetActive(false);
        parent.Add<Recorder>();
        return parent;
    }
};
}  // namespace

TEST(Life, AnActivationCreatesAllComponentsBeforeTurningThemOn) {
    Family family;
    EXPECT_THAT(TakeHeard(), IsEmpty());
    family.parent.SetActive(true);
    EXPECT_THAT(TakeHeard(), ElementsAre("parent:Created", "a:Created", "b:Created", "parent:On", "a:On", "b:On"));
    // Created is not repeated when the tree is activated again; only Off and On are.
    family.parent.SetActive(false);
    family.parent.SetActive(true);
    EXPECT_THAT(TakeHeard(), ElementsAre("parent:Off", "a:Off", "b:Off", "parent:On", "a:On", "b:On"));
}

TEST(Life, ComponentsRunInTheOrderOfTheirNumbers) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    // "late" is created first, so the expected order can only come from kOrder, not from the order
    // of creation.
    Make("late", &parent);
    SceneObject::Create("early", &parent).Add<EarlyRecorder>();
    parent.SetActive(true);
    EXPECT_THAT(TakeHeard(), ElementsAre("early:Created", "late:Created", "early:On", "late:On"));
    RunFrame();
    EXPECT_THAT(TakeHeard(),
                ElementsAre("early:First", "late:First", "early:Step", "late:Step", "early:Late", "late:Late"));
    parent.SetActive(false);
    parent.SetActive(true);
    TakeHeard();
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("early:Step", "late:Step", "early:Late", "late:Late"))
        << "the first step is taken only once";
}

TEST(Life, ObjectsDeactivatedByACreatedHookAreSkipped) {
    Family family;
    // The parent's Created hook runs before a has been created, so a misses both Created and On in
    // this activation. It gets them later, when it is activated itself.
    Recorder::action = [&](Recorder& self, const std::string& hook) {
        if (self.Object().Name() == "parent" && hook == "Created") family.a.SetActive(false);
    };
    family.parent.SetActive(true);
    EXPECT_THAT(TakeHeard(), ElementsAre("parent:Created", "b:Created", "parent:On", "b:On"));
    family.a.SetActive(true);
    EXPECT_THAT(TakeHeard(), ElementsAre("a:Created", "a:On"));
}

TEST(Life, OnAndOffAlternateEvenWhenNested) {
    Family family;
    // The tree is switched off while it is still being switched on. At that moment b has not been
    // turned on, so it must hear neither On nor Off, whereas the parent and a get one Off for
    // their one On.
    Recorder::action = [&](Recorder& self, const std::string& hook) {
        if (self.Object().Name() == "a" && hook == "On") family.parent.SetActive(false);
    };
    family.parent.SetActive(true);
    EXPECT_THAT(TakeHeard(),
                ElementsAre("parent:Created", "a:Created", "b:Created", "parent:On", "a:On", "parent:Off", "a:Off"));
}

TEST(Life, AComponentIsOnOnlyIfItAndItsObjectAreEnabled) {
    SceneObject& object = Make("x");
    TakeHeard();
    Recorder& recorder = *object.Get<Recorder>();
    recorder.SetEnabled(false);
    object.SetActive(false);
    // The component is enabled again while its object is inactive, so nothing is heard until the
    // object is activated too.
    recorder.SetEnabled(true);
    EXPECT_FALSE(recorder.IsOn());
    object.SetActive(true);
    EXPECT_THAT(TakeHeard(), ElementsAre("x:Off", "x:On"));
}

TEST(Life, ObjectsCreatedDuringAStepTakeTheirFirstStepInTheNextFrame) {
    SceneObject& parent = Make("old");
    SceneObject* added = nullptr;
    Recorder::action = [&](Recorder&, const std::string& hook) {
        // The check of `added` limits this to one new object, although the action is called in
        // later steps as well. The new object hears Created and On at once, but no Late in this
        // frame, because it has not taken its first step.
        if (hook == "Step" && !added) added = &Make("new", &parent);
    };
    RunFrame();
    EXPECT_THAT(TakeHeard(),
                ElementsAre("old:Created", "old:On", "old:First", "old:Step", "new:Created", "new:On", "old:Late"));
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("new:First", "old:Step", "new:Step", "old:Late", "new:Late"));
}

TEST(Life, AnObjectDestroyedDuringItsStepFinishesTheStep) {
    SceneObject& object = Make("x");
    Make("y");
    bool finished = false;
    Recorder::action = [&](Recorder& self, const std::string& hook) {
        if (hook != "Step" || &self.Object() != &object) return;
        // Off and Destroyed are heard inside the step, before the call returns. Afterwards y still
        // takes its step, and x gets no Late.
        object.DestroyNow();
        self.number = 1;  // allowed, because the component's memory stays valid until the end of the frame
        finished = true;
    };
    TakeHeard();
    RunFrame();
    EXPECT_TRUE(finished);
    EXPECT_THAT(TakeHeard(), ElementsAre("x:First", "y:First", "x:Step", "x:Off", "x:Destroyed", "y:Step", "y:Late"));
}

TEST(Life, AnErrorEndsOnlyOneCall) {
    Make("x");
    Make("y");
    TakeHeard();
    // Drops failures logged earlier, so that the check below sees only the one from this frame.
    TakeLoggedFailures();
    Recorder::action = [&](Recorder& self, const std::string& hook) {
        // The hook is noted before the action throws, so "x:Step" is still heard. The error costs
        // neither y its step nor x its later hooks.
        if (self.Object().Name() == "x" && hook == "Step") throw std::runtime_error("broken");
    };
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("x:First", "y:First", "x:Step", "y:Step", "x:Late", "y:Late"));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre("std::runtime_error: broken"));
}

TEST(Life, DestroyWaitsForTheEndOfTheFrame) {
    SceneObject& parent = Make("x");
    Make("y", &parent);
    // Deactivated before its recorder is added, so that recorder never hears Created and must not
    // hear Destroyed either.
    SceneObject::Create("never", &parent).SetActive(false);
    parent.Child("never")->Add<Recorder>();
    const Ref<SceneObject> child = parent.Child("y");
    const auto living = Life::CountObjects();
    TakeHeard();
    parent.Destroy();
    EXPECT_TRUE(parent.IsActiveInTree());
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("x:First", "y:First", "x:Step", "y:Step", "x:Late", "y:Late", "x:Off", "y:Off",
                                         "x:Destroyed", "y:Destroyed"));
    EXPECT_FALSE(child);
    EXPECT_THROW(child->Name(), EmptyRefError);
    // The three are the parent, "y" and "never".
    EXPECT_EQ(Life::CountObjects(), living - 3);
    EXPECT_THAT(Scene::Roots(), IsEmpty());
}

TEST(Life, AHookCanDestroyAnActiveChild) {
    SceneObject& parent = Make("x");
    Make("y", &parent);
    Recorder::action = [&](Recorder& self, const std::string& hook) {
        // The child goes while its parent is being turned off. The outer DestroyNow must cope with
        // that and not send y a second Off or Destroyed.
        if (&self.Object() == &parent && hook == "Off") parent.Child("y")->DestroyNow();
    };
    TakeHeard();
    parent.DestroyNow();
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("x:Off", "y:Off", "y:Destroyed", "x:Destroyed"));
}

TEST(Life, AnotherSceneReplacesTheOldOneAtTheEndOfTheFrame) {
    const Ref<SceneObject> old = &Make("old"), lasting = &Make("lasting");
    Scene::KeepForever(*lasting);
    // The name is copied into a string because Make needs a null-terminated one, which a
    // string_view does not promise.
    Scene::SetLoader([](std::string_view name) { Make(std::string(name).c_str()); });
    TakeHeard();
    // Load only notes the request: the old object and the old scene name stay until the frame has
    // run.
    Scene::Load("Main");
    EXPECT_TRUE(old);
    EXPECT_EQ(Scene::Name(), "");
    RunFrame();
    EXPECT_FALSE(old);
    EXPECT_TRUE(lasting);
    EXPECT_EQ(Scene::Name(), "Main");
    EXPECT_TRUE(Scene::FindObject("Main")->IsActiveInTree());
}

TEST(Life, QuitHooksRunBeforeAnythingIsDestroyed) {
    SceneObject& object = Make("x");
    // This recorder was created and turned on before its object was hidden, yet it does not hear
    // Quits.
    Make("hidden", &object).SetActive(false);
    TakeHeard();
    Life::AppQuits();
    EXPECT_THAT(TakeHeard(), ElementsAre("x:Quits"));
}

namespace {
class Unregistered : public Component {};
}  // namespace

TEST(Life, AClassWithoutRegistrationNamesTheMissingLine) {
    SceneObject& object = SceneObject::Create("x");
    try {
        object.Add<Unregistered>();
        // Reached only if Add does not throw.
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("template class RegisterClass<Unregistered>;"));
    }
}
