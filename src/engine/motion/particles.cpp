/*
 * Simulates the particles of emitters and turns them into rectangles to draw. In each frame,
 * `Advance` moves and removes the existing particles, then creates those that fell due in the
 * elapsed time. Bursts and the steady rate both end in `Throw`, which applies the emitter's
 * placement once, at creation, so that later moves of the emitter leave the particle alone.
 * `Build` and `LocalBounds` read the same list.
 */
#include "engine/motion/particles.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/motion/running_list.h"
#include "engine/scene/register.h"

template class RegisterClass<ParticleEmitter>;

namespace {
const FrameSystem particles{Phase::Motion, &AdvanceRunning<ParticleEmitter>, 3};

/// The limit for one burst, and for the particles per second: a typo in a layout must not freeze the game.
constexpr int kMost = 10'000;

float Draw(Vec2 range) {
    return range.x == range.y ? range.x : RandomFloat(range.x, range.y);
}

Vec2 Direction(float degrees) {
    return {std::cos(degrees * kDegreesToRadians), std::sin(degrees * kDegreesToRadians)};
}

// With three colours and a life of 0.75, `at` is 1.5, half way between the second and the third.
// At a life of 1, both indices are held at the last colour.
Color ColorAt(const std::vector<Color>& colors, float life) {
    if (colors.empty()) return {};
    const float at = life * static_cast<float>(colors.size() - 1);
    const auto first = std::min(static_cast<std::size_t>(at), colors.size() - 1);
    return Lerp(colors[first], colors[std::min(first + 1, colors.size() - 1)], at - static_cast<float>(first));
}
}  // namespace

void ParticleEmitter::TurnedOn() {
    Drawable::TurnedOn();
    Running<ParticleEmitter>().Add(this);
    if (playsByItself) Play();
}

void ParticleEmitter::TurnedOff() {
    Drawable::TurnedOff();
    Running<ParticleEmitter>().Remove(this);
    Stop();
    particles.clear();
}

void ParticleEmitter::Play() {
    playing = true;
    time = thrown = 0;
}

void ParticleEmitter::Advance(float seconds) {
    if (!IsAlive()) return;
    for (Particle& p : particles) {
        p.age += seconds;
        p.speed += p.gravity * seconds;
        p.position += p.speed * seconds;
        p.angle += p.spin * seconds;
    }
    std::erase_if(particles, [](const Particle& p) { return p.age >= p.life; });
    // A long frame can cross the end of a round. With a looping duration of 5, a time of 4.5 and
    // 0.75 seconds to go, the first step covers 0.5 and the next round gets 0.25.
    while (playing && seconds > 0) {
        const float step = std::min(seconds, std::max(duration - time, 0.0f));
        ThrowBetween(time, time + step);
        time += step, seconds -= step;
        if (time < duration) break;
        // A duration of 0 must end here even if the emitter loops: its steps are 0, so `seconds`
        // would not shrink and the loop would not end.
        if (looping && duration > 0) {
            time = thrown = 0;
        } else {
            playing = false;
        }
    }
    MarkChanged();
}

/// Creates the particles that are due between two times of the current round.
void ParticleEmitter::ThrowBetween(float from, float to) {
    for (const ParticleBurst& burst : bursts) {
        // `to` is excluded, so a burst on the border of two steps fires only in the later one. A
        // round's end has no later step, so a burst at exactly `duration` is let in.
        const bool isDue = burst.time >= from && (burst.time < to || (burst.time == to && to == duration));
        for (int i = 0; isDue && i < std::min(burst.count, kMost); ++i) Throw(to - burst.time);
    }
    const float pace = std::min(rate, static_cast<float>(kMost));
    // Particle n is due at n / pace. At 10 per second, a first step up to 0.25 creates three, with
    // ages 0.25, 0.15 and 0.05.
    for (; pace > 0 && thrown / pace < to; ++thrown) Throw(to - thrown / pace);
}

void ParticleEmitter::Throw(float age) {
    const Affine& place = Object().Placement();
    const float life = HasLifetimeCurve() ? lifetimeCurve.At(time) : Draw(lifetime);
    // Stored particles thus have a life above their age, and so above 0, by which `Build` can
    // divide.
    if (age >= life) return;
    const Vec2 start = RandomInDisc() * area;
    // Choose the speed in a statement of its own. In one expression with the direction, the compiler would decide which
    // comes first, and the same seed could give different particles.
    const float pace = Draw(speed);
    const Vec2 way = Direction(Draw(direction)) * pace;
    const float scale = std::sqrt(std::abs(place.Determinant()));
    const float turn = std::atan2(place.b, place.a) / kDegreesToRadians;
    Particle p{place.Apply(start),
               place.ApplyDirection(way),
               place.ApplyDirection(gravity),
               age,
               life,
               Draw(size) * scale,
               Draw(angle) + turn,
               Draw(spin)};
    p.position += p.speed * age;
    particles.push_back(p);
}

void ParticleEmitter::Build(Geometry& out, const Affine& place) {
    const Picture& shown = picture ? *picture : Picture::White();
    // offset from particle positions to vertex positions; see `Drawable::Build`
    const Vec2 shift = (place.t - Object().Placement().t).XY();
    const float aspect = shown.Size().y / shown.Size().x;
    for (const Particle& p : particles) {
        const float life = p.age / p.life;
        const float width = p.width * (sizeOverLife.keys.empty() ? 1 : sizeOverLife.At(life));
        const Vec2 right = Direction(p.angle) * width;
        // The second axis is `right` turned by 90 degrees, times the aspect: a 100 by 50 picture
        // with a width of 2 becomes 1 high.
        const Affine own{right.x, right.y, -right.y * aspect, right.x * aspect, p.position + shift};
        out.AddRectangle({-0.5f, -0.5f, 1, 1}, own, shown, ColorAt(colors, life) * GetColor());
    }
}

Rect ParticleEmitter::LocalBounds() const {
    const Affine toHere = Inverse(Object().Placement());
    Geometry shape;
    for (const Particle& p : particles) shape.vertices.push_back({toHere.Apply(p.position), {}, 0});
    const Rect around = shape.Bounds();
    return {around.x - size.y / 2, around.y - size.y / 2, around.width + size.y, around.height + size.y};
}
