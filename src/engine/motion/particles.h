#pragma once

#include <vector>

#include "engine/draw/drawable.h"
#include "engine/motion/curve.h"

class Picture;

/// So many particles at once, after this time in each round.
struct ParticleBurst {
    float time = 0;
    int count = 10;

    BOOST_DESCRIBE_CLASS(ParticleBurst, (), (time, count), (), ())
};

/// Throws out small pictures that live for a while. They fly on their own, so an emitter that moves leaves a trail.
/// Lengths are in the emitter's own space. A pair of numbers is a range, from which each particle draws its value; a
/// curve runs over the particle's life, from 0 to 1. What is set here acts on particles that come later.
class ParticleEmitter : public Drawable {
public:
    float duration = 5;  ///< of one round, in seconds
    bool looping = true;
    bool playsByItself = true;  ///< at each activation
    Vec2 lifetime{1, 1};
    Curve lifetimeCurve;  ///< over the round; when it has keys it counts instead of the range
    float rate = 10;      ///< particles per second
    std::vector<ParticleBurst> bursts;

    Vec2 area;               ///< half width and half height of the ellipse in which they start
    Vec2 direction{0, 360};  ///< degrees
    Vec2 speed{1, 1};
    Vec2 gravity;               ///< added to the speed each second
    Vec2 size{0.2f, 0.2f};      ///< width; the height follows the picture
    Curve sizeOverLife;         ///< a factor
    Vec2 angle;                 ///< degrees
    Vec2 spin;                  ///< degrees per second
    std::vector<Color> colors;  ///< over life, at equal distances
    std::shared_ptr<Picture> picture;

    /// From the start of a round; particles in flight stay.
    void Play();
    /// Ends throwing; particles in flight live on.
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
    /// In the space of the emitter's tree.
    struct Particle {
        Vec2 position, speed, gravity;
        float age, life;
        float width, angle, spin;
    };
    void Throw(float age);
    void ThrowBetween(float from, float to);

    std::vector<Particle> particles;
    bool playing = false;
    float time = 0;    ///< in this round
    float thrown = 0;  ///< by the rate in this round

    BOOST_DESCRIBE_CLASS(ParticleEmitter, (Drawable),
                         (duration, looping, playsByItself, lifetime, lifetimeCurve, rate, bursts, area, direction,
                          speed, gravity, size, sizeOverLife, angle, spin, colors, picture),
                         (), ())
};
