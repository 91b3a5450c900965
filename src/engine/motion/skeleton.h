#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/draw/drawable.h"
#include "engine/motion/skeleton_plan.h"

/// Draws a skeleton and plays its animations on tracks; a higher track covers the lower ones where both move a part.
/// It works in windows, where a pixel of the plan is a canvas unit, and on the board, where 100 are a world unit.
/// What is changed shows in the same frame.
class Skeleton : public Drawable {
public:
    /// Ends one round of an animation; raised for each round, never for an animation that was replaced or cleared.
    Event<void(const std::string& animation)> completed;
    /// A timed event of an animation that plays.
    Event<void(const std::string& event)> happened;

    const std::shared_ptr<SkeletonPlan>& Plan() const { return plan; }
    /// Starts anew with other data; the same data again change nothing.
    void SetPlan(std::shared_ptr<SkeletonPlan> plan);
    /// Starts anew from the set-up pose, with the animation of its layout.
    void Initialize();

    /// Replaces what plays on the track. An unknown name is logged and changes nothing.
    void Play(int track, std::string_view animation, bool loop);
    void ClearTracks();  ///< the figure stays as it is
    void ClearTrack(int track);
    void SetToSetupPose();

    /// Name of what plays or stands at its end; empty when the track is free.
    const std::string& PlayingOn(int track) const;
    bool IsLooping(int track) const { return At(track).Loops(); }
    float TrackTime(int track) const { return At(track).Time(); }  ///< since its start, all rounds
    void SetTrackTime(int track, float seconds);
    float TrackEnd(int track) const;  ///< length of the animation

    float Speed() const { return speed; }
    void SetSpeed(float factor) { speed = factor; }
    /// Seconds in which one animation passes over into the next.
    void SetMixTime(float seconds) { mixTime = seconds; }

    /// Where a part is, in the space of this object; an unknown one is where the object is.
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

    std::deque<Playhead> tracks;     ///< they stay in place while a handler starts another
    float mixed = 0, mixLength = 0;  ///< how far the old pose has passed over
    std::vector<BonePose> mixFrom;

    mutable std::vector<BonePose> pose;
    mutable std::vector<Affine> places;  ///< of the parts, in pixels
    mutable bool poseIsOld = true;

    BOOST_DESCRIBE_CLASS(Skeleton, (Drawable), (plan, animation, loop, speed, mixTime), (), ())
};
