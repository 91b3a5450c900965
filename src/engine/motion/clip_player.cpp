/*
 * Runs a clip as a state machine on one object and writes the animated values to that object and
 * those below it. Enter starts a state, writes its first pose and raises the event; Advance moves
 * the playhead, calls the methods named by timed events, writes the pose, and then follows "then"
 * or a pending signal. Event handlers and called methods may switch the state, replace the clip or
 * destroy the player, so the code holds its own pointer to the clip and checks for such changes
 * before it goes on.
 */
#include "engine/motion/clip_player.h"

#include <algorithm>

#include "engine/assets/layout_values.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/motion/running_list.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/method_call.h"
#include "engine/ui/rectangle.h"

namespace {

const FrameSystem clips{Phase::Motion, &AdvanceRunning<ClipPlayer>, 2};

bool Contains(const std::vector<std::string>& names, std::string_view name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace

template class RegisterClass<ClipPlayer>;

void ClipPlayer::SetClip(std::shared_ptr<Clip> newClip) {
    if (clip == newClip) return;
    clip = std::move(newClip);
    // The cached objects and the playhead belong to the old clip. Clearing the list makes the next
    // Write look the objects up again.
    targets.clear();
    head.Stop();
    current = -1;
    if (IsOn() && clip) Enter(0);
}

void ClipPlayer::TurnedOn() {
    Running<ClipPlayer>().Add(this);
    // Triggers left from before are dropped, while flags keep their values over an off and on.
    triggers.clear();
    if (clip) Enter(0);
}

void ClipPlayer::TurnedOff() {
    Running<ClipPlayer>().Remove(this);
}

// --- states

void ClipPlayer::Play(std::string_view state) {
    const int number = clip ? clip->FindState(state) : -1;
    if (number < 0)
        return LogWarning("No state \"" + std::string(state) + "\" in " + (clip ? clip->Name() : "no clip"), this);
    Enter(number);
}

const std::string& ClipPlayer::State() const {
    static const std::string none;
    return current < 0 ? none : clip->States()[static_cast<std::size_t>(current)].animation.name;
}

void ClipPlayer::Enter(int state) {
    current = state;
    const auto data = clip;  // keeps the clip alive if code called below replaces it
    const Clip::State& entering = data->States()[static_cast<std::size_t>(state)];
    head.Start(entering.animation, entering.loops);
    // While the player is off, a state is only recorded. TurnedOn later begins with state 0
    // regardless.
    if (!IsOn()) return;
    Write();
    Guarded([&] { entered(entering.animation.name); }, this);
}

void ClipPlayer::SetTrigger(std::string_view trigger) {
    // A trigger waits at most once, however often it is fired before a state uses it.
    if (!Contains(triggers, trigger)) triggers.emplace_back(trigger);
    React();
}

void ClipPlayer::SetFlag(std::string_view flag, bool value) {
    if (Flag(flag) == value) return;
    if (value) {
        flags.emplace_back(flag);
    } else {
        std::erase(flags, flag);
    }
    React();
}

bool ClipPlayer::Flag(std::string_view flag) const {
    return Contains(flags, flag);
}

void ClipPlayer::React() {
    if (!IsOn() || current < 0) return;
    const auto data = clip;
    // The current state's own changes come before those of the whole clip, and at most one change
    // is followed per call. The local pointer keeps the lists alive while Enter runs handlers.
    if (!Follow(data->States()[static_cast<std::size_t>(current)].changes)) Follow(data->Changes());
}

bool ClipPlayer::Follow(const std::vector<Clip::Change>& changes) {
    for (const Clip::Change& change : changes) {
        // A flag change into the current state is skipped, as it would otherwise restart that
        // state on every frame while the flag holds. A trigger may restart the current state,
        // because it is used up.
        if (change.isFlag ? Flag(change.signal) != change.value || change.state == current
                          : !Contains(triggers, change.signal)) {
            continue;
        }
        // Removed before Enter, so that a handler that leads back to React does not find the same
        // trigger again.
        if (!change.isFlag) std::erase(triggers, change.signal);
        Enter(change.state);
        return true;
    }
    return false;
}

void ClipPlayer::Advance(float seconds) {
    seconds *= speed;
    if (seconds <= 0 || !head.Animation() || head.IsDone()) return;
    const auto data = clip;  // keeps the clip alive if a handler replaces it
    const Ref<ClipPlayer> self = this;
    // The serial differs after each start, so it also reveals that a handler restarted the same
    // state, which the animation pointer alone would not show.
    const unsigned serial = head.Serial();
    // Tests self first, because the other members must not be read once the player is gone.
    const auto goesOn = [&] { return self && head.Animation() && head.Serial() == serial; };
    head.Advance(seconds, [&](const TimedEvent* event) {
        if (event) Guarded([&] { Call(event->name); }, this);
        return goesOn();
    });
    if (!goesOn() || !IsOn()) return;
    // The last pose is written before the next state begins, so objects that the next state does
    // not animate stay at their final values. Time left over after the end is not carried into the
    // next state.
    Write();
    const int next = data->States()[static_cast<std::size_t>(current)].next;
    if (head.IsDone() && next >= 0) Enter(next);
    if (self) React();
}

/// Calls the method that a timed event names: "Method", "Method(argument)" or "Component.Method". If no component is
/// named, takes the first one on this object that has the method.
void ClipPlayer::Call(const std::string& event) const {
    MethodCall call{&Object(), {}, event, {}};
    // The argument is cut off first, so that a dot inside it is not taken for the separator.
    // "Door.Open(a.b)" gives the argument "a.b", then the component "Door" and the method "Open".
    const auto bracket = call.method.find('(');
    if (bracket != call.method.npos && call.method.ends_with(')')) {
        call.argument = call.method.substr(bracket + 1, call.method.size() - bracket - 2);
        call.method.resize(bracket);
    }
    const auto dot = call.method.find('.');
    if (dot != call.method.npos) {
        call.component = call.method.substr(0, dot);
        call.method.erase(0, dot + 1);
    }
    call.Run();
}

// --- moving the objects

void ClipPlayer::Write() {
    if (targets.empty()) {
        for (const std::string& name : clip->Targets()) {
            SceneObject* found = name == "." ? &Object() : FindBelow(Object(), name);
            if (!found) LogWarning("Clip " + clip->Name() + " finds no object \"" + name + "\"", this);
            // A missing object is stored too, because tracks refer to targets by their index in
            // Clip::Targets.
            targets.push_back(found);
        }
    }
    const auto data = clip;  // keeps the clip alive if code called below replaces it
    for (const KeyTrack& track : head.Animation()->tracks) {
        SceneObject* target = targets[static_cast<std::size_t>(track.target)].Get();
        if (target) Write(*target, track.kind, track.At(head.Place()));
    }
}

void ClipPlayer::Write(SceneObject& target, KeyedValue kind, const std::array<float, 4>& value) const {
    Rectangle* rectangle = target.GetRectangle();
    Drawable* drawable = target.Get<Drawable>();
    switch (kind) {
        case KeyedValue::Position:
            // An object with a rectangle is moved by its anchored position, others by their local
            // position with z unchanged.
            if (rectangle) return rectangle->SetAnchoredPosition({value[0], value[1]});
            return target.SetLocalPosition({value[0], value[1], target.LocalPosition().z});
        case KeyedValue::Angle:
            return target.SetLocalAngles({target.LocalAngles().x, target.LocalAngles().y, value[0]});
        case KeyedValue::Scale:
            return target.SetLocalScale({value[0], value[1], target.LocalScale().z});
        case KeyedValue::Color:
            if (drawable) drawable->SetColor({value[0], value[1], value[2], value[3]});
            return;
        case KeyedValue::Alpha:
            // An alpha group takes precedence over the object's own drawable.
            if (AlphaGroup* group = target.Get<AlphaGroup>()) return group->SetAlpha(value[0]);
            if (drawable) drawable->SetAlpha(value[0]);
            return;
        case KeyedValue::Active:
            return target.SetActive(value[0] != 0);
        case KeyedValue::Picture: {
            // The value is an index into the clip's pictures. Picture tracks are not interpolated,
            // so it is a whole number.
            const auto& picture = clip->Pictures().Get(static_cast<int>(value[0]));
            if (auto* image = dynamic_cast<Image*>(drawable)) image->SetPicture(picture);
            if (auto* sprite = dynamic_cast<Sprite*>(drawable)) sprite->SetPicture(picture);
            return;
        }
    }
}
