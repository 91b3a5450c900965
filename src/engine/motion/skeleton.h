#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/draw/drawable.h"
#include "engine/motion/skeleton_plan.h"

/// Draws a skeleton and plays its animations on tracks. If several tracks animate the same value of a part, the track
/// with the highest number wins. One pixel in the skeleton's file is one canvas unit in windows, and a hundredth of a
/// world unit on the board.
class Skeleton : public Drawable {
public:
    /// Raised at the end of each round of an animation, but not if the animation is replaced or cleared.
    Event<void(const std::string& animation)> completed;
    /// Raised for each timed event of a playing animation.
    Event<void(const std::string& event)> happened;

    const std::shared_ptr<SkeletonPlan>& Plan() const { return plan; }
    /// Starts again with another plan. Setting the same plan changes nothing.
    void SetPlan(std::shared_ptr<SkeletonPlan> plan);
    /// Starts again from the set-up pose, with the animation that the layout names.
    void Initialize();

    /// Replaces the animation on the track. An unknown name is logged and changes nothing.
    void Play(int track, std::string_view animation, bool loop);
    void ClearTracks();  ///< keeps the current pose
    void ClearTrack(int track);
    void SetToSetupPose();

    /// Name of the animation on the track, even if it has reached its end; empty if there is none.
    const std::string& PlayingOn(int track) const;
    bool IsLooping(int track) const { return At(track).Loops(); }
    /// seconds since the start, including earlier rounds
    float TrackTime(int track) const { return At(track).Time(); }
    void SetTrackTime(int track, float seconds);
    float TrackEnd(int track) const;  ///< length of the animation

    float Speed() const { return speed; }
    void SetSpeed(float factor) { speed = factor; }
    /// Sets how many seconds it takes to blend from one animation into the next.
    void SetMixTime(float seconds) { mixTime = seconds; }

    /// Returns position, angle and scale of a part in the object's local space; the identity for an unknown part.
    Affine PlaceOf(std::string_view part) const;

    void Build(Geometry& out, const Affine& place) override;
    Rect LocalBounds() const override;
    void Created() override;
    void TurnedOn() override;
    void TurnedOff() override;
    void Advance(float seconds);

    static constexpr const char* kMainField = "plan";

private:
    const Playhead& At(int track) const;
    void Changed();
    void StepTrack(std::size_t track, float seconds);
    void UpdatePose() const;
    void Apply(const KeyedAnimation& animation, float time) const;
    Rect BoxOf(std::size_t part) const;
    float Unit() const;

    std::shared_ptr<SkeletonPlan> plan;
    std::string animation;
    bool loop = true;
    float speed = 1;
    float mixTime = 0;

    std::deque<Playhead> tracks;  ///< a deque, because adding a track in a handler must not move the others in memory
    float mixed = 0, mixLength = 0;  ///< blend from `mixFrom`: elapsed seconds, and total seconds (0: no blend)
    std::vector<BonePose> mixFrom;

    mutable std::vector<BonePose> pose;
    mutable std::vector<Affine> places;  ///< placements of the parts in the skeleton, in pixels
    mutable bool poseIsOld = true;

    BOOST_DESCRIBE_CLASS(Skeleton, (Drawable), (plan, animation, loop, speed, mixTime), (), ())
};
