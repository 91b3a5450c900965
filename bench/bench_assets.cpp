/*
 * Times three kinds of asset work against simpler code: finding a sprite by its name, advancing
 * and drawing particle effects, and comparing files with a server's list. The sprite and particle
 * benchmarks come in pairs that do the same amount of work, so that main can divide their times.
 * The file comparison spreads over many frames and therefore reports counters, namely the number
 * of frames and the longest one. main looks up results by the name of the benchmark function, so
 * renaming a function means changing its string there too.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>

#include "account/update/res_update_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/basics/hash_util.h"
#include "core/resources/res_mgr.h"
#include "core/text/text_map.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/device/web.h"
#include "engine/draw/geometry.h"
#include "engine/draw/picture.h"
#include "engine/motion/particles.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "promises.h"

namespace {

std::vector<std::string> PictureNames() {
    std::vector<std::string> names;
    for (const auto& file : ListFiles(SOURCE_DIR "/content/pictures/ui", "*.svg")) {
        names.push_back(std::filesystem::path(file).stem());
    }
    return names;
}

void HashTable(benchmark::State& state) {
    TextMap<std::shared_ptr<Picture>> table;
    const auto names = PictureNames();
    for (const auto& name : names) table[name] = std::make_shared<Picture>(Pixels(1, 1));
    for (auto _ : state) {
        // The copy raises and lowers the reference count, so the baseline includes the cost of
        // handing out shared ownership. The result of find needs no check, because the table was
        // filled from the same names.
        for (const auto& name : names) benchmark::DoNotOptimize(std::shared_ptr(table.find(name)->second));
    }
}
BENCHMARK(HashTable);

void SpriteByName(benchmark::State& state) {
    Folders::content = SOURCE_DIR "/content";
    ResMgr::Init();
    const auto names = PictureNames();
    for (const auto& name : names) {
        // This first call for each name stays outside the timed loop, so work that is done once
        // per picture is not measured.
        if (!UISpriteAtlasMgr::LoadSprite(name, "")) return state.SkipWithError("a picture is missing");
    }
    for (auto _ : state) {
        for (const auto& name : names) benchmark::DoNotOptimize(UISpriteAtlasMgr::LoadSprite(name, ""));
    }
}
BENCHMARK(SpriteByName);

constexpr int kEffects = 200, kParticles = 30;

struct FlatParticle {
    Vec2 position, speed, gravity;
    float age = 0, life = 1e6f, width = 0.2f, angle = 0, spin = 1;
};

void FlatParticles(benchmark::State& state) {
    std::vector<FlatParticle> particles(kEffects * kParticles);
    Geometry out;
    for (auto _ : state) {
        out.vertices.clear();
        out.indices.clear();
        for (FlatParticle& p : particles) {
            p.age += 1 / 60.0f;
            p.speed += p.gravity * (1 / 60.0f);
            p.position += p.speed * (1 / 60.0f);
            p.angle += p.spin * (1 / 60.0f);
            // The first axis is the turned unit vector times the width, and the second is the
            // first one turned by 90 degrees. With angle 0 and width 0.2 they are (0.2, 0) and (0,
            // 0.2), so the unit square around 0 becomes a square of side 0.2 around the position.
            const Vec2 right =
                Vec2(std::cos(p.angle * kDegreesToRadians), std::sin(p.angle * kDegreesToRadians)) * p.width;
            out.AddRectangle({-0.5f, -0.5f, 1, 1}, {right.x, right.y, -right.y, right.x, Vec3(p.position)},
                             Picture::White(), Color());
        }
        benchmark::ClobberMemory();
    }
}
BENCHMARK(FlatParticles);

void ParticlesOfEffects(benchmark::State& state) {
    std::vector<ParticleEmitter*> emitters;
    for (int i = 0; i < kEffects; ++i) {
        auto& emitter = SceneObject::Create("effect").Add<ParticleEmitter>();
        // Without a rate and a loop, the single burst at time 0 is the only source of particles.
        // Their lifetime of a million seconds keeps the number constant while the benchmark runs.
        emitter.rate = 0;
        emitter.looping = false;
        emitter.lifetime = {1e6f, 1e6f};
        emitter.spin = {1, 90};
        emitter.bursts = {{0, kParticles}};
        emitter.Play();
        // Lets the burst happen before the timing starts.
        emitter.Advance(0.01f);
        emitters.push_back(&emitter);
    }
    Geometry out;
    for (auto _ : state) {
        out.vertices.clear();
        out.indices.clear();
        for (ParticleEmitter* emitter : emitters) {
            emitter->Advance(1 / 60.0f);
            emitter->Build(out, emitter->Object().Placement());
        }
        benchmark::ClobberMemory();
    }
    // Each particle has four corners, so the last frame must hold 4 * 200 * 30 = 24,000 vertices.
    // Otherwise the ratio to the flat loop would compare unequal work.
    if (out.vertices.size() != 4 * kEffects * kParticles) state.SkipWithError("not as many as in the flat loop");
    // The library may call this function several times. Without this line, the effects of earlier
    // calls would pile up and also take part in the frames that ComparingFiles runs.
    for (ParticleEmitter* emitter : emitters) emitter->Object().DestroyNow();
}
BENCHMARK(ParticlesOfEffects);

/// Compares 500 files of 40 kB each with the server's list, at 60 frames a second. Uses the real clock, because the
/// main thread could wait for a worker thread.
void ComparingFiles(benchmark::State& state) {
    Debug::Enabled = false;
    const std::string folder = std::filesystem::temp_directory_path() / ("bench_assets" + std::to_string(getpid()));
    Folders::persistent = folder;
    for (int i = 0; i < 500; ++i) {
        // Each file repeats one byte, which wraps after 256 files: files 44 and 300 have equal
        // contents and differ only in their names.
        WriteFile(ResMgr::GetAssetPackFullName(std::to_string(i) + ".zip"), std::string(40'000, static_cast<char>(i)));
    }
    std::string list;
    // This time for hashing everything in one call is the divisor of longestFrame below. The list
    // that it yields is also the server's answer, so it describes the files just written.
    const double atOnce = RealMicroseconds([&] {
        list = HashUtil::ComputeVersionAndHash(ResMgr::GetAssetPackFullName(""), "versionInfo.txt",
                                               HashUtil::HashType::MD5);
    });
    WebRequest::AnswerWith([&](const WebCall&) { return WebAnswer{200, list}; });
    SceneObject& managers = SceneObject::Create("managers");
    managers.Add<ResUpdateMgr>();
    bool finished = false;
    ResUpdateMgr::Event_DownloadFinish.Add([&] { finished = true; });
    std::vector<double> frames, longest;
    for (auto _ : state) {
        finished = false;
        frames.push_back(0);
        longest.push_back(0);
        ResUpdateMgr::Init("http://localhost/");
        while (!finished) {
            // The deadline is taken before the frame runs, so the sleep fills only the rest: a
            // frame of 4,000 microseconds is followed by a sleep of about 12,667. After a frame
            // that is longer than the limit, sleep_until returns at once.
            const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(16'667);
            longest.back() = std::max(longest.back(), RealMicroseconds(&RunFrame));
            ++frames.back();
            std::this_thread::sleep_until(next);
        }
    }
    state.counters["frames"] = Median(frames);
    // Other programs can only make a frame longer, so the shortest of these times is the truest.
    state.counters["longestFrame"] = std::ranges::min(longest) / atOnce;
    std::filesystem::remove_all(folder);
}
// With a fixed number of iterations the library needs no trial runs, so the files and the handler
// are set up once for all five comparisons.
BENCHMARK(ComparingFiles)->Iterations(5)->Repetitions(1)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a sprite by its name, against a plain hash table", results.Ratio("SpriteByName", "HashTable"), 2, "x");
    Promise("particles of 200 effects, against a flat loop that moves and writes them",
            results.Ratio("ParticlesOfEffects", "FlatParticles"), 3, "x");
    Promise("frames until 500 files are compared with the server's list", results.Counter("ComparingFiles", "frames"),
            60);
    Promise("longest of these frames, against hashing all files in one frame",
            results.Counter("ComparingFiles", "longestFrame"), 0.1, "x");
}
