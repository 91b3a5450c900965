#pragma once

#include <vector>

#include "engine/draw/drawable.h"
#include "engine/motion/curve.h"

class Picture;

/// Creates `count` particles at once, `time` seconds after the beginning of each round.
struct ParticleBurst {
    float time = 0;
    int count = 10;

    BOOST_DESCRIBE_CLASS(ParticleBurst, (), (time, count), (), ())
};

/// Creates small pictures that fly and disappear after a while. They do not move with the emitter. Lengths are in the
/// emitter's local space. `lifetime`, `direction`, `speed`, `size`, `angle` and `spin` are ranges, from which each
/// particle gets a random value.
class ParticleEmitter : public Drawable {
public:
    float duration = 5;  ///< of one round, in seconds
    bool looping = true;
    bool playsByItself = true;  ///< true to call `Play` each time the component is turned on
    Vec2 lifetime{1, 1};
    /// lifetime of a particle, depending on how many seconds after the beginning of the round it starts; replaces
    /// `lifetime` if it has keys
    Curve lifetimeCurve;
    float rate = 10;  ///< particles per second
    std::vector<ParticleBurst> bursts;

    Vec2 area;               ///< half width and half height of the ellipse in which particles start
    Vec2 direction{0, 360};  ///< degrees
    Vec2 speed{1, 1};
    Vec2 gravity;               ///< added to the velocity in each second
    Vec2 size{0.2f, 0.2f};      ///< range of the width; the height keeps the picture's aspect ratio
    Curve sizeOverLife;         ///< factor for the size; time runs from 0 to 1 over the particle's life
    Vec2 angle;                 ///< degrees
    Vec2 spin;                  ///< degrees per second
    std::vector<Color> colors;  ///< colours over the particle's life, evenly spaced
    std::shared_ptr<Picture> picture;

    /// Begins a new round. Existing particles stay.
    void Play();
    /// Stops creating particles. Existing ones live on.
    void Stop() { playing = false; }
    bool IsPlaying() const { return playing; }
    bool IsAlive() const { return playing || !particles.empty(); }
    std::size_t ParticleCount() const { return particles.size(); }
    bool HasLifetimeCurve() const { return !lifetimeCurve.keys.empty(); }

    void Build(Geometry& out, const Affine& place) override;
    Rect LocalBounds() const override;
    void TurnedOn() override;
    void TurnedOff() override;
    void Advance(float seconds);

private:
    /// `position` is relative to `Object().Origin()`, which is a fixed point and not the emitter's position. So
    /// particles do not move with the emitter.
    struct Particle {
        Vec2 position, speed, gravity;
        float age, life;
        float width, angle, spin;
    };
    void Throw(float age);
    void ThrowBetween(float from, float to);

    std::vector<Particle> particles;
    bool playing = false;
    float time = 0;    ///< seconds since the current round began
    float thrown = 0;  ///< number of particles that `rate` has created in this round

    BOOST_DESCRIBE_CLASS(ParticleEmitter, (Drawable),
                         (duration, looping, playsByItself, lifetime, lifetimeCurve, rate, bursts, area, direction,
                          speed, gravity, size, sizeOverLife, angle, spin, colors, picture),
                         (), ())
};
