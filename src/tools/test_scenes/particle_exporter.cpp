// The component of the scene "ParticleExport".

#include <algorithm>
#include <filesystem>
#include <string>

#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/draw/camera.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/motion/particles.h"
#include "engine/scene/register.h"

/// Saves each frame of a particle effect as a picture with transparency, in a folder named after the effect. In the
/// scene "ParticleExport", the left half of the screen shows the effect over black, the right half over white.
class ParticleExporter : public Component {
public:
    void FirstStep() override {
        ClockControl::UseFixedStep(1.0 / frameRate, WallClock::Utc());
        particleName = particle->Object().Name();
        std::filesystem::create_directories(particleName);
        particle->Play();
        if (GameWindow::Width() % 2 != 0) Debug::LogErrorFormat("屏幕宽度不是偶数{0}", GameWindow::Width());
        finalLifeTime = manualSetLifeTime ? lifeTime : particle->duration;
    }

    void LateStep(float) override {
        currentTime += 1.f / static_cast<float>(frameRate);
        if (currentTime <= finalLifeTime) return Capture();
        if (!std::exchange(isFinished, true)) Debug::LogFormat("导出{0}成功，共{1}张图片", particleName, currentIndex);
    }

    int frameRate = 25;
    Ref<ParticleEmitter> particle;
    Ref<Camera> blackCamera, whiteCamera;
    bool manualSetLifeTime = false;
    float lifeTime = 0;  ///< seconds to record; used only if `manualSetLifeTime`

private:
    /// Saves a frame. The more a pixel's brightness differs between the white and the black background, the more
    /// transparent it is.
    void Capture() {
        Renderer::Draw();
        const Pixels screen = Renderer::ReadScreen();
        const int halfWidth = screen.width / 2;
        Pixels frame = screen.Part(0, 0, halfWidth, screen.height);
        for (int y = 0; y < frame.height; ++y) {
            for (int x = 0; x < halfWidth; ++x) {
                const int through = screen.At(x + halfWidth, y).r - screen.At(x, y).r;
                frame.At(x, y).a = static_cast<std::uint8_t>(std::clamp(255 - through, 0, 255));
            }
        }
        WriteFile(Format("{0}/{1:D4}.png", particleName, ++currentIndex), EncodePng(frame));
    }

    std::string particleName;
    float currentTime = 0, finalLifeTime = 0;
    int currentIndex = 0;
    bool isFinished = false;

    BOOST_DESCRIBE_CLASS(ParticleExporter, (Component),
                         (frameRate, particle, blackCamera, whiteCamera, manualSetLifeTime, lifeTime), (), ())
};

template class RegisterClass<ParticleExporter>;
