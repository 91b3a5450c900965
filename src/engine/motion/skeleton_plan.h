#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/motion/keyed.h"

/// The values of a skeleton's part that animations can change, relative to the part's parent.
struct BonePose {
    Vec2 at;
    float angle = 0;
    Vec2 scale{1, 1};
    Color color;
    int picture = PictureList::kNone;
    bool active = true;
};

/// A jointed figure and its animations (content/skeletons/README.md describes the file). Lengths are in pixels.
class SkeletonPlan : public Asset {
public:
    /// A bone, which may show a picture.
    struct Part {
        std::string name;
        int parent = -1;
        BonePose pose;  ///< set-up pose
        Vec2 joint;     ///< the bone's origin in the picture: (0, 0) is the bottom left corner, (1, 1) the top right
    };

    /// Throws BadJson.
    static std::shared_ptr<SkeletonPlan> Read(std::string_view text);

    const std::vector<Part>& Parts() const { return parts; }       ///< in drawing order
    const std::vector<int>& FromTheRoot() const { return order; }  ///< indices of all parts, parents before children
    int FindPart(std::string_view name) const;                     ///< -1 when there is none
    const PictureList& Pictures() const { return pictures; }

    const std::vector<KeyedAnimation>& Animations() const { return animations; }
    /// Returns the first animation with this name, or null.
    const KeyedAnimation* FindAnimation(std::string_view name) const;
    float LengthOf(std::string_view animation) const;  ///< 0 for an unknown name

    // Call these only on a copy, because skeletons share a plan. SetUpPose throws if there is no such part.
    BonePose& SetUpPose(std::string_view part) { return parts.at(static_cast<std::size_t>(FindPart(part))).pose; }
    PictureList& Pictures() { return pictures; }

private:
    void Sort();

    std::vector<Part> parts;
    std::vector<int> order;
    PictureList pictures;
    std::vector<KeyedAnimation> animations;
};
