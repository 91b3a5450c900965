// Reads skeletons and animation clips with arbitrary content. Errors must throw `BadJson`, and valid animations must
// play.
// To run: tests/fuzz/run skeletons

#include <cstddef>
#include <cstdint>

#include "engine/base/json.h"
#include "engine/motion/clip.h"
#include "engine/motion/skeleton_plan.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    // Plays an animation in a short, a long and a huge step, and reads each track after every
    // step.
    const auto play = [](const KeyedAnimation& animation) {
        Playhead head;
        head.Start(animation, true);
        int reports = 0;
        for (const float seconds : {0.01f, 3.0f, 1e4f}) {
            // The 1000th event returns false. The count runs on across the three steps, so a tiny
            // looping clip cannot report events without end during the 10,000 seconds.
            head.Advance(seconds, [&](const TimedEvent*) { return ++reports < 1000; });
            for (const KeyTrack& track : animation.tracks) track.At(head.Place());
        }
    };
    try {
        const auto plan = SkeletonPlan::Read(text);
        for (const KeyedAnimation& animation : plan->Animations()) play(animation);
    } catch (const BadJson&) {
    }
    // A separate attempt, so that text refused as a skeleton is still tried as a clip.
    try {
        const auto clip = Clip::Read(text);
        for (const Clip::State& state : clip->States()) play(state.animation);
    } catch (const BadJson&) {
    }
    return 0;
}
