/*
 * Maps each state of a board object to the functions that run when the state is entered, updated
 * in a frame and left. The functions are methods of `MapObject`, wrapped so that plain function
 * pointers can stand in a table built at compile time. An `IStatus` holds just an owner and a
 * name, finds its row through the name's numeric value and calls the matching step on the owner.
 * The order of the rows is therefore part of the logic, and a static assertion guards it.
 */
#include "map/objects/i_status.h"

#include <algorithm>
#include <array>
#include <boost/describe/enum.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/tilemap/tile_scene_object_renderer.h"

// `TextOf` takes its texts from this list, so a new state has to be added here as well as in the
// enum and the table.
BOOST_DESCRIBE_ENUM(StatusName, Idle, MoveToAttack, AttackFront, AttackAnimation, ShootWait, AttackRear, MoveToPollute,
                    Polluting, MoveToCollect, Collecting, Select, Drag, MoveToBuild, Build, MoveToSleep,
                    EnterHomeAnimation, Sleeping, QuitHomeAnimation, WanderStatus, Transport, MergeAnimationStatus,
                    FreezeStatus, DeadAnimationStatus, DeadStatus, Frame_AttackingStatus, Frame_AttackWaitStatus,
                    Frame_DelayStatus)

namespace {

using Step = void (*)(MapObject&);

// For a method that `MapObject` inherits, `&MapObject::Method` has the type of a pointer to a
// member of the base class. `std::type_identity_t` keeps the first argument out of the deduction,
// so `Facet` comes from the method alone and the owner converts to that base. Without it the two
// deductions would conflict and the call would not compile.
template <class Facet>
void CallOn(std::type_identity_t<Facet>& facet, void (Facet::*method)()) {
    (facet.*method)();
}

// Passing the method as a template argument gives each method its own ordinary function, whose
// address fits into `Step`. No object has to be stored for it.
template <auto method>
void Do(MapObject& owner) {
    CallOn(owner, method);
}

/// Starts a drag. If the object stands on cells, it is then drawn in front of the whole board.
void EnterDrag(MapObject& owner) {
    owner.DragStatusEnter();
    if (owner.IsFloatingObject()) return;
    if (MapMgr::entityRenderer) MapMgr::entityRenderer->ReOrder(-1, -1, owner.Object());
    owner.UpdateMapObjectItemLayer();
}

// A null step means that the state does nothing at that moment. `MergeAnimationStatus`, for
// example, has no steps at all.
struct State {
    StatusName name;
    Step enter = nullptr, update = nullptr, quit = nullptr;
};

using enum StatusName;
using O = MapObject;

// clang-format off
constexpr auto kStates = std::to_array<State>({
    {Idle,                   Do<&O::IdleStatusEnter>,               Do<&O::IdleStatusUpdate>,             Do<&O::IdleStatusQuit>},
    {MoveToAttack,           Do<&O::MoveToAttackStatusEnter>,       Do<&O::MoveToAttackStatusUpdate>,     Do<&O::MoveToAttackStatusQuit>},
    {AttackFront,            Do<&O::AttackFrontStatusEnter>,        Do<&O::AttackFrontStatusUpdate>,      Do<&O::AttackFrontStatusQuit>},
    {AttackAnimation,        Do<&O::AttackAnimationStatusEnter>,    nullptr,                              Do<&O::AttackAnimationStatusQuit>},
    {ShootWait,              Do<&O::ShootWaitStatusEnter>,          Do<&O::ShootWaitStatusUpdate>,        Do<&O::ShootWaitStatusQuit>},
    {AttackRear,             Do<&O::AttackRearStatusEnter>,         Do<&O::AttackRearStatusUpdate>,       Do<&O::AttackRearStatusQuit>},
    {MoveToPollute,          Do<&O::MoveToPolluteStatusEnter>,      Do<&O::MoveToPolluteStatusUpdate>,    Do<&O::MoveToPolluteStatusQuit>},
    {Polluting,              Do<&O::PolluteStatusEnter>,            Do<&O::PolluteStatusUpdate>,          Do<&O::PolluteStatusQuit>},
    {MoveToCollect,          Do<&O::MoveToCollectStatusEnter>,      Do<&O::MoveToCollectStatusUpdate>,    Do<&O::MoveToCollectStatusQuit>},
    {Collecting,             Do<&O::CollectingStatusEnter>,         nullptr,                              Do<&O::CollectingStatusQuit>},
    {Select,                 Do<&O::SelectStatusEnter>,             nullptr,                              Do<&O::SelectStatusQuit>},
    {Drag,                   EnterDrag,                             nullptr,                              Do<&O::DragStatusEnd>},
    {MoveToBuild,            Do<&O::MoveToBuildStatusEnter>,        Do<&O::MoveToBuildStatusUpdate>,      Do<&O::MoveToBuildStatusQuit>},
    {Build,                  Do<&O::BuildStatusEnter>,              nullptr,                              Do<&O::BuildStatusQuit>},
    {MoveToSleep,            Do<&O::MoveToSleepStatusEnter>,        Do<&O::MoveToSleepStatusUpdate>,      Do<&O::MoveToSleepStatusQuit>},
    {EnterHomeAnimation,     Do<&O::EnterHomeAnimationStatusEnter>, nullptr,                              Do<&O::EnterHomeAnimationStatusQuit>},
    {Sleeping,               Do<&O::SleepingStatusEnter>,           nullptr,                              Do<&O::SleepingStatusQuit>},
    {QuitHomeAnimation,      Do<&O::QuitHomeAnimationStatusEnter>,  nullptr,                              Do<&O::QuitHomeAnimationStatusQuit>},
    {WanderStatus,           Do<&O::PlayIdleAnimation>,             Do<&O::WanderStatusUpdate>},
    {Transport,              nullptr,                               Do<&O::TransportStatusUpdate>},
    {MergeAnimationStatus},
    {FreezeStatus,           Do<&O::PlayIdleAnimation>},
    {DeadAnimationStatus,    Do<&O::DeadAnimationStatusEnter>},
    {DeadStatus,             Do<&O::DeadStatusEnter>},
    {Frame_AttackingStatus,  Do<&O::Frame_AttackingStatusEnter>,    Do<&O::Frame_AttackingStatusUpdate>,  Do<&O::Frame_AttackingStatusQuit>},
    {Frame_AttackWaitStatus, Do<&O::Frame_AttackWaitStatusEnter>,   Do<&O::Frame_AttackWaitStatusUpdate>, Do<&O::Frame_AttackWaitStatusQuit>},
    {Frame_DelayStatus,      Do<&O::Frame_DelayStatusEnter>,        Do<&O::Frame_DelayStatusUpdate>,      Do<&O::Frame_DelayStatusQuit>},
});
// clang-format on

constexpr const State& RowOf(StatusName name) {
    // There is no range check here, so the name must be one that `IsRegistered` accepts.
    return kStates[static_cast<std::size_t>(name)];
}
// Each row's index must equal the value of its name: `Idle` is 0 and stands first, `MoveToAttack`
// is 1 and stands second. Two swapped rows, or a row left out in the middle, stop the build.
// Otherwise a state would silently run the steps of another one.
static_assert(std::ranges::all_of(kStates, [](const State& row) { return &RowOf(row.name) == &row; }),
              "the rows stand in the order of their names");

}  // namespace

bool IStatus::IsRegistered(StatusName name) {
    // The table has 27 rows, so the values 0 to 26 pass. A negative value becomes a huge number in
    // the cast and fails the same comparison.
    return static_cast<std::size_t>(name) < kStates.size();
}

std::string_view IStatus::TextOf(StatusName name) {
    // The second argument is the text returned for a value that the description above does not
    // list.
    return boost::describe::enum_to_string(name, "");
}

void IStatus::StatusEnter() const {
    // States without an enter step, such as `Transport`, are entered without any effect.
    if (const Step step = RowOf(name).enter) step(*owner);
}
void IStatus::StatusUpdate() const {
    if (const Step step = RowOf(name).update) step(*owner);
}
void IStatus::StatusQuit() const {
    if (const Step step = RowOf(name).quit) step(*owner);
}

bool IStatus::HasUpdate() const {
    // `Idle` has an update step in the table, but only monsters and zombies are reported as
    // needing it. For other states the table decides: `Transport` gives true and `Drag` gives
    // false. This only answers the question, as `StatusUpdate` does not check it.
    return name == Idle ? owner->IsMonster() || owner->IsZombies() : RowOf(name).update != nullptr;
}
