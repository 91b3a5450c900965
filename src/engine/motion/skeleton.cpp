/*
 * Plays animations on numbered tracks and draws the resulting pose of a skeleton. `Advance` moves
 * the playheads and only marks the pose as old; `UpdatePose` computes it when drawing, bounds, a
 * part's placement or a change of tracks needs it. It starts from the plan's set-up pose, applies
 * the tracks in order, blends with the pose saved by `Play`, and then places the parts from the
 * root outwards. Event handlers run in the middle of `Advance` and may start or clear tracks,
 * replace the plan or destroy the skeleton, so the stepping code checks its state after each call.
 */
#include "engine/motion/skeleton.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/draw/picture.h"
#include "engine/motion/running_list.h"
#include "engine/scene/register.h"

namespace {

const FrameSystem skeletons{Phase::Motion, &AdvanceRunning<Skeleton>, 1};

Affine PlaceOf(const BonePose& pose) {
    const float angle = pose.angle * kDegreesToRadians;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * pose.scale.x, sine * pose.scale.x, -sine * pose.scale.y, cosine * pose.scale.y, pose.at};
}

BonePose Blend(const BonePose& from, const BonePose& to, float part) {
    BonePose pose = to;
    pose.at = Lerp(from.at, to.at, part);
    // `remainder` gives the shorter way round, between -180 and 180 degrees. From 350 to 10 the
    // difference is 20 and not -340, so the blend starts at -10, passes 0 half way and ends at 10.
    pose.angle = to.angle - std::remainder(to.angle - from.angle, 360.0f) * (1 - part);
    pose.scale = Lerp(from.scale, to.scale, part);
    pose.color = Lerp(from.color, to.color, part);
    return pose;
}

}  // namespace

template class RegisterClass<Skeleton>;

// --- tracks

void Skeleton::SetPlan(std::shared_ptr<SkeletonPlan> newPlan) {
    if (plan == newPlan) return;
    tracks.clear();  // the tracks point into the old plan, which may be destroyed next
    plan = std::move(newPlan);
    Initialize();
}

void Skeleton::Initialize() {
    // With the tracks cleared first, `Play` finds track 0 empty and starts the animation without a
    // blend, whatever the mix time.
    ClearTracks();
    SetToSetupPose();
    if (plan && !animation.empty()) Play(0, animation, loop);
}

void Skeleton::Created() {
    if (plan && !animation.empty() && !At(0).Animation()) Play(0, animation, loop);
}

void Skeleton::Play(int track, std::string_view name, bool loops) {
    const KeyedAnimation* found = plan ? plan->FindAnimation(name) : nullptr;
    if (!found || track < 0) {
        return LogWarning("No animation \"" + std::string(name) + "\" in " + (plan ? plan->Name() : "no skeleton"),
                          this);
    }
    if (At(track).Animation() && mixTime > 0) {
        // The pose may be out of date, and it must be computed while the old animation is still on
        // the track. If a blend is already under way, its current state is included, so the new
        // blend starts from there without a jump.
        UpdatePose();
        mixFrom = pose;
        mixLength = mixTime;
        mixed = 0;
    }
    const auto index = static_cast<std::size_t>(track);
    if (tracks.size() <= index) tracks.resize(index + 1);
    tracks[index].Start(*found, loops);
    Changed();
}

void Skeleton::ClearTracks() {
    // Computes the pose while the tracks can still contribute. Afterwards nothing plays, so
    // `UpdatePose` leaves these values as they are.
    UpdatePose();
    tracks.clear();
    mixLength = 0;
}

void Skeleton::ClearTrack(int track) {
    if (!At(track).Animation()) return;
    UpdatePose();
    tracks[static_cast<std::size_t>(track)].Stop();
}

void Skeleton::SetToSetupPose() {
    // An empty pose does not match the number of parts, which makes `UpdatePose` fill it from the
    // plan again. Running tracks go on and are applied on top.
    pose.clear();
    mixLength = 0;
    Changed();
}

// A number out of range gives a shared playhead without an animation. So callers that find an
// animation here may index `tracks` with the same number.
const Playhead& Skeleton::At(int track) const {
    static const Playhead none;
    return track >= 0 && static_cast<std::size_t>(track) < tracks.size() ? tracks[static_cast<std::size_t>(track)]
                                                                         : none;
}

const std::string& Skeleton::PlayingOn(int track) const {
    static const std::string none;
    const KeyedAnimation* playing = At(track).Animation();
    return playing ? playing->name : none;
}

void Skeleton::SetTrackTime(int track, float seconds) {
    if (!At(track).Animation()) return;
    tracks[static_cast<std::size_t>(track)].SetTime(seconds);
    Changed();
}

float Skeleton::TrackEnd(int track) const {
    const KeyedAnimation* playing = At(track).Animation();
    return playing ? playing->length : 0;
}

void Skeleton::Changed() {
    poseIsOld = true;
    MarkChanged();
}

void Skeleton::TurnedOn() {
    Drawable::TurnedOn();
    Running<Skeleton>().Add(this);
}

void Skeleton::TurnedOff() {
    Running<Skeleton>().Remove(this);
    Drawable::TurnedOff();
}

void Skeleton::Advance(float seconds) {
    seconds *= speed;
    const bool moves = std::any_of(tracks.begin(), tracks.end(),
                                   [](const Playhead& track) { return track.Animation() && !track.IsDone(); });
    // A skeleton at rest is not marked as changed. A blend still has to run to its end when the
    // animations themselves are done.
    if (seconds <= 0 || (!moves && mixLength <= 0)) return;
    poseIsOld = true;
    MarkChanged();
    // This comes before the tracks move, so a blend that a handler starts with `Play` begins at 0
    // in this frame.
    mixed += seconds;
    if (mixed >= mixLength) mixLength = 0;
    const Ref<Skeleton> self = this;
    // A handler may destroy the skeleton or clear its tracks, so `self` is tested before `tracks`
    // is touched, and the size is read anew for each step.
    for (std::size_t i = 0; self && i < tracks.size(); ++i) StepTrack(i, seconds);
}

void Skeleton::StepTrack(std::size_t track, float seconds) {
    const auto data = plan;  // keeps the plan alive if a handler replaces it
    const Ref<Skeleton> self = this;
    // The serial reveals a restart by a handler even if the same animation was started again, when
    // the animation pointer would look unchanged.
    const unsigned serial = tracks[track].Serial();
    const auto tell = [&](const TimedEvent* event) {
        const std::string& name = event ? event->name : tracks[track].Animation()->name;
        Guarded([&] { event ? happened(name) : completed(name); }, this);
        return self && track < tracks.size() && tracks[track].Animation() && tracks[track].Serial() == serial;
    };
    // passed as a reference, because std::function would allocate memory to copy the lambda
    tracks[track].Advance(seconds, std::cref(tell));
}

// --- pose

/// Computes the pose if it is out of date. Called only when the pose is needed, so that invisible skeletons cost
/// little.
void Skeleton::UpdatePose() const {
    if (!poseIsOld || !plan) return;
    poseIsOld = false;
    const std::vector<SkeletonPlan::Part>& parts = plan->Parts();
    const bool plays =
        std::any_of(tracks.begin(), tracks.end(), [](const Playhead& track) { return track.Animation(); });
    // Animations write only the values they have tracks for, so the others must return to the
    // set-up pose first. If nothing plays, the pose is kept, as `ClearTracks` promises.
    if (plays || pose.size() != parts.size()) {
        pose.resize(parts.size());
        for (std::size_t i = 0; i < parts.size(); ++i) pose[i] = parts[i].pose;
    }
    for (const Playhead& track : tracks) {
        if (track.Animation()) Apply(*track.Animation(), track.Place());
    }
    // Without `plays`, a kept pose would not have been reset above, and each update would blend it
    // with `mixFrom` once more.
    if (plays && mixLength > 0 && mixFrom.size() == pose.size()) {
        for (std::size_t i = 0; i < pose.size(); ++i) pose[i] = Blend(mixFrom[i], pose[i], mixed / mixLength);
    }
    places.resize(parts.size());
    for (const int number : plan->FromTheRoot()) {
        const auto i = static_cast<std::size_t>(number);
        places[i] = ::PlaceOf(pose[i]);
        if (parts[i].parent < 0) continue;
        const auto parent = static_cast<std::size_t>(parts[i].parent);
        // The parent's placement is already complete, thanks to the order of `FromTheRoot`.
        // Placements and the active flag pass on to children; colours do not.
        places[i] = places[parent] * places[i];
        pose[i].active &= pose[parent].active;
    }
}

/// Applies an animation to the pose. Positions and angles are added to the set-up pose, scales are multiplied with it,
/// and all other animated values are used as they are.
void Skeleton::Apply(const KeyedAnimation& playing, float time) const {
    for (const KeyTrack& track : playing.tracks) {
        const auto part = static_cast<std::size_t>(track.target);
        const BonePose& setup = plan->Parts()[part].pose;
        BonePose& now = pose[part];
        const std::array<float, 4> value = track.At(time);
        switch (track.kind) {
            case KeyedValue::Position:
                now.at = setup.at + Vec2{value[0], value[1]};
                break;
            case KeyedValue::Angle:
                // Added to the set-up value and not to `now`, so tracks replace each other instead
                // of adding up: with a set-up angle of 10, values of 40 and then 5 give 15.
                now.angle = setup.angle + value[0];
                break;
            case KeyedValue::Scale:
                now.scale = setup.scale * Vec2{value[0], value[1]};
                break;
            case KeyedValue::Color:
                now.color = {value[0], value[1], value[2], value[3]};
                break;
            case KeyedValue::Alpha:
                now.color.a = value[0];
                break;
            case KeyedValue::Active:
                now.active = value[0] != 0;
                break;
            case KeyedValue::Picture:
                now.picture = static_cast<int>(value[0]);
                break;
        }
    }
}

Affine Skeleton::PlaceOf(std::string_view part) const {
    const int number = plan ? plan->FindPart(part) : -1;
    if (number < 0) return {};
    UpdatePose();
    Affine place = places[static_cast<std::size_t>(number)];
    // Only the offset is a length in pixels. On the board, 150 pixels become 1.5, while the
    // rotation and scale stay as they are.
    place.t = place.t * Unit();
    return place;
}

float Skeleton::Unit() const {
    return Object().GetRectangle() ? 1 : 0.01f;
}

Rect Skeleton::BoxOf(std::size_t part) const {
    const auto& picture = plan->Pictures().Get(pose[part].picture);
    if (!picture) return {};
    const Vec2 size = picture->Size();
    const Vec2 joint = plan->Parts()[part].joint;
    // The joint becomes the origin: a 40 by 20 picture with the joint (0.5, 0) reaches from -20 to
    // 20 across and from 0 to 20 upwards.
    return {-size.x * joint.x, -size.y * joint.y, size.x, size.y};
}

void Skeleton::Build(Geometry& out, const Affine& place) {
    UpdatePose();
    if (!plan) return;
    const float unit = Unit();
    const Affine toPlace = place * Affine{unit, 0, 0, unit, {}};
    // Goes by index, which is the drawing order, and not from the root, so a child can be drawn
    // before its parent.
    for (std::size_t i = 0; i < pose.size(); ++i) {
        const auto& picture = plan->Pictures().Get(pose[i].picture);
        const Color shown = color * pose[i].color;
        if (!picture || !pose[i].active || shown.a <= 0) continue;
        out.AddRectangle(BoxOf(i), toPlace * places[i], *picture, shown);
    }
}

Rect Skeleton::LocalBounds() const {
    UpdatePose();
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (std::size_t i = 0; plan && i < pose.size(); ++i) {
        const Rect box = BoxOf(i);
        if (!pose[i].active || box.width <= 0) continue;
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
            const Vec2 point = places[i].Apply(box.Min() + box.Size() * corner);
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    }
    // The limits start out crossed and stay so if no active part has a picture.
    if (low.x > high.x) return {};
    const float unit = Unit();
    return {low.x * unit, low.y * unit, (high.x - low.x) * unit, (high.y - low.y) * unit};
}
