/*
 * Passes the events of a map object on to the static handlers of MapMgr, with a switch per object.
 * Listen subscribes the handlers once and turns the switch on; StopListening only turns it off, so
 * an object can leave the board and return without gaining a second set of handlers.
 */
#include "map/board/board_listener.h"

#include "engine/scene/register.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

template class RegisterClass<BoardListener>;

namespace {
template <class... Args>
void PassOn(Event<void(Args...)>& event, void (*handler)(Args...), const bool& listens) {
    // Capturing a pointer to the flag is safe: event and flag belong to the same scene object.
    event.Add([handler, listens = &listens](Args... args) {
        // Read at each event, so a change of the flag affects handlers that were added long
        // before.
        if (*listens) handler(args...);
    });
}
}  // namespace

void BoardListener::Listen(MapObject& item) {
    auto& listener = item.Object().GetOrAdd<BoardListener>();
    if (!std::exchange(listener.hasSubscribed, true)) listener.Subscribe(item);
    listener.listens = true;
}

void BoardListener::StopListening(MapObject& item) {
    if (auto* listener = item.Object().Get<BoardListener>()) listener->listens = false;
}

void BoardListener::Subscribe(MapObject& item) {
    PassOn(item.Event_SelfDeadBeforAnimation, &MapMgr::Reposne_ItemDead, listens);
    PassOn(item.Event_CollectSuccess, &MapMgr::Response_CollectSuccess, listens);
    PassOn(item.Event_PlaceMonsterOnCollectableMapObject, &MapMgr::Resposne_PlaceMonsterOnCollectableMapObject,
           listens);
    PassOn(item.Event_ValidClick, &MapMgr::Response_Click, listens);
    PassOn(item.Event_NaturalDeath, &MapMgr::Response_NaturalDeath, listens);
    // Decided once, at the first Listen; later calls do not run Subscribe again.
    if (!item.IsMonster()) return;
    PassOn(item.Event_EnterSleepBuilding, &MapMgr::Response_EnterSleepBuilding, listens);
    PassOn(item.Event_QuitSleepBuilding, &MapMgr::Response_QuitSleepBuilding, listens);
}
