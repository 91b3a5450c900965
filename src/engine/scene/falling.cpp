#include "engine/scene/falling.h"

#include <algorithm>

#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"

namespace {
template <class T>
std::vector<T*>& AllOn() {
    static auto* list = new std::vector<T*>;
    return *list;
}
}  // namespace

template class RegisterClass<FallingBody>;
template class RegisterClass<FixedShape>;

void FallingBody::TurnedOn() {
    AllOn<FallingBody>().push_back(this);
}
void FallingBody::TurnedOff() {
    std::erase(AllOn<FallingBody>(), this);
    velocity = {};
}
void FallingBody::SetFrozen(bool value) {
    frozen = value;
    velocity = {};
}
void FixedShape::TurnedOn() {
    AllOn<FixedShape>().push_back(this);
}
void FixedShape::TurnedOff() {
    std::erase(AllOn<FixedShape>(), this);
}

/// Moves all bodies through one frame, in short steps so that none passes through a wall.
class FallingStep {
public:
    static void Run() {
        auto& bodies = AllOn<FallingBody>();
        if (bodies.empty()) return;
        for (FallingBody* body : bodies) {
            const Affine& placement = body->Object().Placement();
            body->place = placement.t.XY();
            body->reach = body->radius * Length(Vec2{placement.a, placement.b});
        }
        const float seconds = std::min(FrameClock::Seconds(), kLongestFrame);
        const int steps = static_cast<int>(seconds / kStep) + 1;
        for (int i = 0; i < steps; ++i) Move(seconds / static_cast<float>(steps));
        for (FallingBody* body : bodies) {
            if (body->frozen) continue;
            SceneObject& object = body->Object();
            const Vec3 old = object.Position();
            object.SetPosition({body->place + object.Origin().XY(), old.z});
        }
    }

private:
    static constexpr float kStep = 1.0f / 240;
    static constexpr float kLongestFrame = 0.1f;
    /// Collisions are resolved this many times in each step, because bodies in a heap push each other into new
    /// collisions.
    static constexpr int kRounds = 4;
    /// Bodies that overlap part by at most this fraction of their radius at once. Otherwise, some that were put on top
    /// of each other would push one through a wall.
    static constexpr float kMostPush = 0.1f;

    static void Move(float seconds) {
        auto& bodies = AllOn<FallingBody>();
        for (FallingBody* body : bodies) {
            if (body->frozen) continue;
            body->velocity.y -= body->gravity * seconds;
            body->place += body->velocity * seconds;
        }
        for (int round = 0; round < kRounds; ++round) {
            for (std::size_t i = 0; i < bodies.size(); ++i) {
                for (std::size_t k = i + 1; k < bodies.size(); ++k) Part(*bodies[i], *bodies[k]);
                for (const FixedShape* shape : AllOn<FixedShape>()) Hold(*bodies[i], *shape);
            }
        }
    }

    static bool Meet(const Component& a, const Component& b) {
        return a.Object().Origin() == b.Object().Origin() && a.Object().Layer() == b.Object().Layer();
    }

    /// Moves the body along the normal, out of a collision. If the body was moving against the normal, it bounces off.
    static void Push(FallingBody& body, Vec2 normal, float distance) {
        if (body.frozen) return;
        body.place += normal * distance;
        const float speed = Dot(body.velocity, normal);
        if (speed >= 0) return;
        // A slow body does not bounce. Otherwise it would never come to rest.
        const bool isResting = speed > -body.gravity * kStep * 4;
        body.velocity += normal * (-speed * (isResting ? 1 : 1 + body.bounce));
    }

    static void Part(FallingBody& a, FallingBody& b) {
        if ((a.frozen && b.frozen) || !Meet(a, b)) return;
        const Vec2 between = b.place - a.place;
        const float distance = Length(between), overlap = a.reach + b.reach - distance;
        if (overlap <= 0) return;
        const Vec2 normal = distance > 0 ? between / distance : Vec2{0, 1};
        const float share = a.frozen || b.frozen ? overlap : overlap / 2;
        Push(a, -normal, std::min(share, kMostPush * a.reach));
        Push(b, normal, std::min(share, kMostPush * b.reach));
    }

    static void Hold(FallingBody& body, const FixedShape& shape) {
        if (body.frozen || !Meet(body, shape)) return;
        const Affine& placement = shape.Object().Placement();
        for (std::size_t i = 1; i < shape.points.size(); ++i) {
            const Vec2 from = placement.Apply(shape.points[i - 1]), along = placement.Apply(shape.points[i]) - from;
            const float length = Dot(along, along);
            const float part = length > 0 ? Clamp01(Dot(body.place - from, along) / length) : 0;
            const Vec2 away = body.place - (from + along * part);
            const float distance = Length(away);
            if (distance >= body.reach) continue;
            Push(body, distance > 0 ? away / distance : Vec2{0, 1}, body.reach - distance);
        }
    }
};

namespace {
const FrameSystem falling{Phase::Motion, &FallingStep::Run, -1};
}  // namespace
