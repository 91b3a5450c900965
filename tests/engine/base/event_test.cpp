/*
 * Checks events, the delegates they call and the references that tell whether an owner still
 * lives. Handlers write numbers to a shared list, and TakeCalls empties it, so an expectation sees
 * only what was raised since the last one. Some tests also compare the count of subscriptions with
 * a baseline, which shows whether removed handlers are really gone.
 */
#include "engine/base/event.h"

#include <gmock/gmock.h>

#include <map>
#include <thread>
#include <unordered_map>

#include "engine/scene/object.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
/// Returns how many more subscriptions there are now than at the first call.
std::int64_t NewSubscriptions() {
    // Set once in a program run, so a test calls this before it subscribes. Subscriptions that one
    // test left behind would be counted in later tests.
    static const std::int64_t before = CountSubscriptions();
    return CountSubscriptions() - before;
}
std::vector<int> calls;
std::vector<int> TakeCalls() {
    return std::exchange(calls, {});
}

// The recorded number tells who heard what: 13 is Hear of listener 1 with the value 3, and 103 is
// its HearToo.
struct Listener {
    int id;
    void Hear(int value) { calls.push_back(id * 10 + value); }
    void HearToo(const int& value) { calls.push_back(id * 100 + value); }
};
}  // namespace

TEST(Event, RemovesSubscriptionsByOwnerAndMethod) {
    NewSubscriptions();
    Event<void(int)> event;
    Listener a{1}, b{2};
    event(1);
    EXPECT_FALSE(event.HasHandlers());
    event.Add(&a, &Listener::Hear);
    event.Add(&b, &Listener::Hear);
    event.Add(&a, &Listener::HearToo);
    event.Add(&a, &Listener::Hear);
    event(3);
    EXPECT_THAT(TakeCalls(), ElementsAre(13, 23, 103, 13));
    event.Remove(&a, &Listener::Hear);  // removes only the later of two equal subscriptions
    // This pair was never added, so nothing may change.
    event.Remove(&b, &Listener::HearToo);
    event(3);
    EXPECT_THAT(TakeCalls(), ElementsAre(13, 23, 103));
    event.RemoveOwner(&a);
    event(3);
    EXPECT_THAT(TakeCalls(), ElementsAre(23));
    // A lambda without an owner can be removed only by its token, or together with all others.
    const Subscription token = event.Add([](int) { calls.push_back(7); });
    event(3);
    event.Remove(token);
    event(4);
    EXPECT_THAT(TakeCalls(), ElementsAre(23, 7, 24));
    event.Set({&a, &Listener::Hear});
    event(1);
    EXPECT_THAT(TakeCalls(), ElementsAre(11));
    event.Set(nullptr);  // removes all handlers
    // An empty delegate is not added, so the event still counts as having no handlers.
    event.Add(Delegate<void(int)>());
    event(1);
    EXPECT_FALSE(event.HasHandlers());
    EXPECT_EQ(NewSubscriptions(), 0);
}

TEST(Event, TheTokenOfALambdaRemovesNoOtherHandler) {
    struct Virtual {
        virtual ~Virtual() = default;
        virtual void Hear(int) { calls.push_back(1); }
    } listener;
    Event<void(int)> event;
    event.Add(&listener, &Virtual::Hear);
    // A pointer to a virtual method can be stored as a small number. Tokens that are counted up
    // must not be mistaken for it, so a hundred of them are tried.
    for (int i = 0; i < 100; ++i) event.Remove(event.Add([](int) {}));
    event(0);
    EXPECT_THAT(TakeCalls(), ElementsAre(1));
}

TEST(Event, AClassOfSeveralPartsIsOneOwner) {
    struct Left {
        virtual ~Left() = default;
    };
    struct Right {
        virtual ~Right() = default;
        void Hear(int) const { calls.push_back(1); }
        // Here "this" is the address of the Right part, which differs from that of the whole
        // object. Removal with &whole must find the subscription all the same.
        void Subscribe(Event<void(int)>& event) { event.Add(this, &Right::Hear); }
    };
    struct Whole : Left, Right {
    } whole;
    Event<void(int)> event;
    whole.Subscribe(event);
    whole.Subscribe(event);
    event.Remove(&whole, &Whole::Hear);
    event(0);
    EXPECT_THAT(TakeCalls(), ElementsAre(1));
    event.RemoveOwner(&whole);
    EXPECT_FALSE(event.HasHandlers());
}

TEST(Event, ARaiseIgnoresHandlersThatAreAddedMeanwhile) {
    Event<void(int)> event;
    Listener late{1}, removed{2};
    event.Add([&](int depth) {
        event.Add(&late, &Listener::Hear);
        event.Remove(&removed, &Listener::Hear);
        if (depth == 0) event(5);
    });
    event.Add(&removed, &Listener::Hear);
    event(0);
    // The inner raise calls late with 5, which gives 15. The outer raise began before the changes,
    // so it skips late but still calls the removed listener with 0, which gives 20.
    EXPECT_THAT(TakeCalls(), ElementsAre(15, 20));
}

TEST(Event, DestroyedOwnersAreSkippedAndDropped) {
    NewSubscriptions();
    Event<void(int)> event;
    // Through RefTarget the event can tell that the owner is gone, without the owner having to
    // unsubscribe.
    struct Mortal : RefTarget, Listener {
        Mortal() : Listener{1} {}
    };
    auto mortal = std::make_unique<Mortal>();
    event.Add(mortal.get(), &Mortal::Hear);
    // The lambda does not use its owner, but is dropped together with it.
    event.Add({mortal.get(), [](int) { calls.push_back(1); }});
    event(2);
    EXPECT_THAT(TakeCalls(), ElementsAre(12, 1));
    mortal.reset();
    // Asked before the next raise, because dead handlers must not count even if no raise has met
    // them.
    EXPECT_FALSE(event.HasHandlers());
    event(2);
    EXPECT_THAT(TakeCalls(), IsEmpty());
    EXPECT_EQ(NewSubscriptions(), 0);
}

TEST(Event, AnErrorReachesTheCallerAfterAllOtherHandlersRan) {
    Event<int()> event;
    event.Add([]() -> int { throw std::runtime_error("broken"); });
    event.Add([] {
        calls.push_back(1);
        return 2;
    });
    // The error is held back until the second handler has recorded its 1.
    EXPECT_THROW(event(), std::runtime_error);
    EXPECT_THAT(TakeCalls(), ElementsAre(1));
}

TEST(Event, ReturnsTheResultOfTheLastHandler) {
    Event<bool(int)> event;
    EXPECT_EQ(event(1), std::nullopt);
    event.Add([](int value) { return value > 0; });
    event.Add([](int value) { return value > 5; });
    // The first handler answers true to 1, so the false comes from the last.
    EXPECT_EQ(event(1), false);
    EXPECT_EQ(event(6), true);
}

TEST(Event, ThreadsCanRaiseAndSubscribeAtTheSameTime) {
    NewSubscriptions();
    Event<void(int)> event;
    std::atomic<int> heardCount{0};
    event.Add([&](int) { ++heardCount; });
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&] {
            for (int round = 0; round < 1000; ++round) {
                const Subscription token = event.Add([](int) {});
                event(round);
                event.Remove(token);
            }
        });
    }
    for (auto& thread : threads) thread.join();
    // Each of the 4 × 1000 raises must reach the permanent handler exactly once, whatever the
    // other threads add or remove.
    EXPECT_EQ(heardCount, 4000);
    EXPECT_EQ(NewSubscriptions(), 1);
}

TEST(Event, ObjectsOwnedByAHandlerCanUseOtherEvents) {
    // A handler's copy constructor and destructor may use other events.
    std::vector<Event<void()>> others(1000);
    struct Owned {
        std::vector<Event<void()>>* events;
        explicit Owned(std::vector<Event<void()>>& events) : events(&events) {}
        Owned(const Owned& other) : events(other.events) { Touch(); }
        ~Owned() { Touch(); }
        void Touch() const {
            // If an event copied or destroyed handlers while holding a lock that it shares with
            // one of these 1000 events, this could block forever.
            for (auto& event : *events) event.Clear();
        }
    };
    // Declared after the others and so destroyed before them, because the destructor of a handler
    // still uses them.
    Event<void()> event;
    const Subscription token = event.Add([owned = Owned(others)] {});
    event.Add([] {});
    event.Remove(token);
    event.Clear();
    EXPECT_FALSE(event.HasHandlers());
}

TEST(Delegate, AreEqualIfOwnerAndMethodAre) {
    Listener a{1}, b{2};
    using Slot = Delegate<void(int)>;
    Slot slot(&a, &Listener::Hear);
    EXPECT_EQ(slot, Slot(&a, &Listener::Hear));
    EXPECT_FALSE(slot == Slot(&b, &Listener::Hear));
    EXPECT_FALSE(slot == Slot(&a, &Listener::HearToo));
    const Slot lambda([](int) {});
    // Lambdas cannot be compared by content, so only copies of the same delegate are equal.
    EXPECT_EQ(lambda, Slot(lambda));
    EXPECT_FALSE(lambda == Slot([](int) {}));
    slot = nullptr;
    EXPECT_FALSE(slot);
    // Calling an empty delegate does nothing.
    slot(1);
    EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST(Ref, StaysValidAsAKeyAfterItsTargetIsDestroyed) {
    SceneObject& first = SceneObject::Create("first");
    const Ref<SceneObject> key(&first);
    std::map<Ref<SceneObject>, int> ordered{{key, 1}};
    std::unordered_map<Ref<SceneObject>, int> hashed{{key, 1}};
    first.DestroyNow();
    // The new object may get the memory of the destroyed one, yet must not be found under its key.
    // The hash and order of a reference therefore cannot rest on the address alone.
    const Ref<SceneObject> next(&SceneObject::Create("next"));
    EXPECT_FALSE(key);
    EXPECT_EQ(ordered.at(key), 1);
    EXPECT_EQ(hashed.at(key), 1);
    EXPECT_FALSE(hashed.contains(next));
    EXPECT_EQ(key, nullptr);
}
