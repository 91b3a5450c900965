#pragma once

#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Rectangle;

/// A particle's destination and speed.
struct ParticleData {
    Vec2 EndPosition;
    float Speed = 0;  ///< canvas units per second
};

/// Keeps the unused particles of all emitters.
class ParticleSystem_2DMgr {
public:
    /// Takes a copy of the template from its pool. The caller must activate it.
    static Ref<Rectangle> GetOneUIRect(Rectangle& templateObject);
    static void RecycleOneUIRect(const Ref<Rectangle>& element);
    static std::shared_ptr<ParticleData> GetOneUIRectData();
    static void RecycleOneUIRectData(const std::shared_ptr<ParticleData>& data);
};

/// Not used at present. Emits particles in a window: copies of an element fly outwards from a ring around the emitter.
class ParticleSystem_2D : public Component {
public:
    enum class TimeType : int { Scaled = 0, Unscaled = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(TimeType, Scaled, Unscaled)

    float Duration = 1;  ///< length of an emission round in seconds, including `StartDelay`
    bool Looping = false;
    float StartDelay = 0;
    float StartSpeed = 5;  ///< canvas units per second; each particle adds a random value of up to 10
    /// The clock that decides when particles start.
    TimeType DeltaTime = TimeType::Scaled;
    bool PlayOnAwake = false;
    float Radius = 4000;
    int RateOverTime = 30;  ///< particles per second, but at most one per frame
    Ref<Rectangle> templateObject;

    // Layouts can set these fields, but nothing reads them.
    Vec2 StartSize{1, 1};
    Vec3 startRotation;
    Color satrtColor;
    float MaxParticles = 1000;
    int Shape = 0;

    void Play();

    void TurnedOn() override;
    void TurnedOff() override;
    void Step(float seconds) override;

private:
    struct Particle {
        Ref<Rectangle> element;
        std::shared_ptr<ParticleData> data;
    };
    void Begin();
    void Emit();
    void Move(float seconds);
    static void Recycle(const Particle& particle);

    std::vector<Particle> particles;
    float timer = 0;
    int currentParticleCount = 0;  ///< number of particles emitted in the current round
    bool isPlaying = false;

    BOOST_DESCRIBE_CLASS(ParticleSystem_2D, (Component),
                         (Duration, Looping, StartDelay, StartSpeed, DeltaTime, PlayOnAwake, Radius, RateOverTime,
                          templateObject, StartSize, startRotation, satrtColor, MaxParticles, Shape),
                         (), ())
};
