/*
 * Tests the effects that VFXMgr shows: that they can be seen, end on time, are reused, stay within
 * their limits, lie on the right layers and belong to their owners. SetUp builds a scene with the
 * two managers, a seeded random generator and a clock of 0.05 seconds per frame, so that runs can
 * be repeated. Most tests start effects, let time pass with Run and then compare LiveCount. The
 * last test needs none of this and tries the particles of windows in a WindowKit.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <map>

#include "core/app/game_info.h"
#include "core/resources/res_mgr.h"
#include "core/scene/tag.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/motion/particles.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "map/objects/map_object.h"
#include "ui/effects/particle_system_2d.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/window_kit.h"

namespace {

class Effects : public testing::Test {
protected:
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";
        SeedRandom(1);
        ClockControl::UseFixedStep(0.05, 1'748'736'000'000);
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        SceneObject& managers = SceneObject::Create("managers");
        managers.Add<TimerMgr>();
        managers.Add<VFXMgr>();
        // Drops what was logged during the setup, so that a test sees only its own failures.
        TakeLoggedFailures();
    }
    static void Run(double seconds) {
        // There are 20 frames a second. Adding 0.5 rounds to the nearest frame, so 0.7 seconds
        // give 14 frames even if the product falls just below 14.
        for (int frames = static_cast<int>(seconds * 20 + 0.5); frames > 0; --frames) RunFrame();
    }
    static std::vector<std::string> AllNames() {
        std::vector<std::string> names;
        for (const auto& file : ListFiles(SOURCE_DIR "/content/effects", "*.json")) {
            names.push_back(std::filesystem::path(file).stem());
        }
        return names;
    }
    static std::string Sorting(const Drawable& part) {
        // Joins layer and order into one text, such as "MapEffect 7", so that a failed comparison
        // shows both.
        return std::string(SortingLayers().Name(part.SortingLayer())) + " " + std::to_string(part.SortingOrder());
    }
};

}  // namespace

/// Checks that each effect can be seen. Also saves pictures of all effects for you to look at: effects-*.png in the
/// build's folder "windows".
TEST_F(Effects, AllAreVisible) {
    constexpr int kColumns = 9, kCell = 200;
    constexpr float kUnits = 4;  // world units per cell
    const auto names = AllNames();
    // Rounds up, so that a last row that is only partly filled still counts: 49 effects make 57 /
    // 9 = 6 rows.
    const int rows = static_cast<int>(names.size() + kColumns - 1) / kColumns;
    ASSERT_GT(names.size(), 48u);
    GameWindow::Open({.width = kColumns * kCell, .height = rows * kCell, .offscreen = true});
    auto& camera = SceneObject::Create("camera").Add<Camera>();
    // Puts the world's origin at the lower left corner of the picture. Each cell of 4 units then
    // covers exactly 200 pixels, which the cutting below relies on.
    camera.Object().SetLocalPosition({kColumns * kUnits / 2, rows * kUnits / 2, -10});
    camera.SetHalfHeight(rows * kUnits / 2);
    camera.SetBackground({0.4f, 0.6f, 0.5f, 1});
    camera.SetLayers({"Default", "UIInGame", "UI", "UIParticle"});
    // Fills the grid from the top row down, while y grows upwards. With 6 rows, effect 10 goes to
    // column 1 and y = 4.
    const auto cellOf = [&](int i) { return Point(i % kColumns, rows - 1 - i / kColumns); };

    std::vector<bool> seen(names.size());
    std::map<double, Pixels> pictures;
    // Some effects fly into the next cells. So neighbours are shown one after the other, each time a quarter of all.
    for (int round = 0; round < 4; ++round) {
        std::vector<int> shown;
        for (int i = 0; i < static_cast<int>(names.size()); ++i) {
            const Point cell = cellOf(i);
            // Columns and rows are each split into even and odd, which gives the numbers 0 to 3.
            // Cell (1, 4) belongs to round 1 and cell (1, 5) to round 3, so no two neighbours
            // share a round, not even diagonally.
            if (cell.x % 2 + cell.y % 2 * 2 != round) continue;
            VFXMgr::KeepAt(names[i], {(cell.x + 0.5f) * kUnits, (cell.y + 0.35f) * kUnits});
            shown.push_back(i);
        }
        // The waits add up: the effects are looked at 0.2, 0.8 and 1.6 seconds after their start.
        for (const double moment : {0.2, 0.6, 0.8}) {
            Run(moment);
            const Pixels screen = Renderer::ReadScreen();
            // The first round stores its whole screen. Later rounds get that stored picture back
            // and replace only their own cells in it.
            Pixels& picture = pictures.try_emplace(moment, screen).first->second;
            for (const int i : shown) {
                const int left = cellOf(i).x * kCell, bottom = cellOf(i).y * kCell;
                const Pixels part = screen.Part(left, bottom, kCell, kCell);
                // The corner pixel of the same screen serves as the background colour. One moment
                // with more than 20 differing pixels is enough, so an effect may be invisible at
                // the other moments.
                if (ComparePixels(part, Pixels(kCell, kCell, screen.At(0, rows * kCell - 1)), 12).differing > 20)
                    seen[i] = true;
                // Copies row by row, because a row of the whole picture is longer than a row of
                // the cell.
                for (int y = 0; y < kCell; ++y) std::copy_n(&part.At(0, y), kCell, &picture.At(left, bottom + y));
            }
        }
        // Effects of this round must not show up in the cells of the next one.
        VFXMgr::Clear();
    }
    for (std::size_t i = 0; i < names.size(); ++i) EXPECT_TRUE(seen[i]) << names[i];
    for (const auto& [moment, picture] : pictures) {
        WriteFile(Format(PICTURE_DIR "/effects-{0}.png", moment), EncodePng(picture));
    }
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}

TEST_F(Effects, EndAfterTheirLifetime) {
    const std::pair<std::string_view, double> lifeTimes[] = {
        {VFXMgr::VFX_LightColumn, 10}, {VFXMgr::VFX_SuccessfulDonation, 5}, {VFXMgr::VFX_Synthesis, 0.8}};
    for (const auto& [name, seconds] : lifeTimes) {
        ASSERT_TRUE(VFXMgr::ShowAt(name, {}));
        // Looks shortly before and shortly after the end. For 0.8 seconds, the effect must live
        // after 14 frames and be gone after 19.
        Run(seconds - 0.1);
        EXPECT_EQ(VFXMgr::LiveCount(), 1) << name;
        Run(0.25);
        EXPECT_EQ(VFXMgr::LiveCount(), 0) << name;
    }
}

TEST_F(Effects, AReusedEffectRunsForItsFullTime) {
    SceneObject* first = VFXMgr::ShowAt(VFXMgr::VFX_Synthesis, {});
    Run(0.5);
    VFXMgr::RecycleVFXInstance(first);
    // Recycling the same effect twice must do no harm.
    VFXMgr::RecycleVFXInstance(first);
    ASSERT_EQ(VFXMgr::ShowAt(VFXMgr::VFX_Synthesis, {}), first);
    // Both runs together last 1 second, longer than the 0.8 seconds of this effect. An end still
    // pending from the first run would stop the second one too early.
    Run(0.5);
    EXPECT_EQ(VFXMgr::LiveCount(), 1);
}

TEST_F(Effects, LimitTheNumberOfFrequentEffects) {
    for (int i = 0; i < 5; ++i) VFXMgr::PlayPurificationPowerToScoreVFX({});
    EXPECT_EQ(VFXMgr::LiveCount(), 3);
    // These effects have a limit of their own: 5 of the 7 start, beside the 3 from above.
    for (int i = 0; i < 7; ++i) VFXMgr::PlayGetResourceVFX({}, "UIEffect");
    EXPECT_EQ(VFXMgr::LiveCount(), 8);
    // After 2 seconds all have ended and given their places back, so the next one can start.
    Run(2);
    VFXMgr::PlayPurificationPowerToScoreVFX({});
    EXPECT_EQ(VFXMgr::LiveCount(), 1);
    VFXMgr::Clear();
    // One effect was still running at Clear. If it were still counted, only two of these three
    // would start.
    for (int i = 0; i < 3; ++i) VFXMgr::PlayPurificationPowerToScoreVFX({});
    EXPECT_EQ(VFXMgr::LiveCount(), 3) << "the count starts anew";
}

TEST_F(Effects, AreDrawnOnTheirLayers) {
    const std::pair<const char*, const char*> layers[] = {
        {"MapEffect", "UIInGame"}, {"ObjectEffect", "Default"}, {"UIEffect", "UIParticle"}, {"UI", "UI"}};
    for (const auto& [sorting, render] : layers) {
        // The sorting layer passed here also decides the render layer, and all emitters of the
        // effect must follow it.
        const SceneObject* effect = VFXMgr::GetVFXInstance(VFXMgr::VFX_Synthesis, false, sorting, 7);
        for (const ParticleEmitter* emitter : effect->GetAllBelow<ParticleEmitter>()) {
            EXPECT_EQ(RenderLayers().Name(emitter->Object().Layer()), render);
            EXPECT_EQ(Sorting(*emitter), std::string(sorting) + " 7");
        }
    }
    // The light column is shown without a layer, and its parts lie on different ones.
    const SceneObject* column = VFXMgr::ShowAt(VFXMgr::VFX_LightColumn, {});
    EXPECT_EQ(Sorting(*column->Child("Lightcolumn")->Get<ParticleEmitter>()), "Object -50");
    EXPECT_EQ(Sorting(*column->Child("lights")->Get<ParticleEmitter>()), "MapEffect 1");
}

TEST_F(Effects, AnOwnerLosesOnlyItsOwnEffect) {
    auto& owner = SceneObject::Create("object").Add<MapObject>();
    owner.entityNode = &SceneObject::Create("picture", &owner.Object());
    VFXMgr::PlayMapChestUnlockedVFX(owner);
    // Asking twice for the same owner must not add a second light.
    VFXMgr::PlayMapChestUnlockedVFX(owner);
    EXPECT_EQ(VFXMgr::LiveCount(), 1);
    VFXMgr::PlayTrailVFX(owner.Object(), "MapEffect");
    EXPECT_EQ(VFXMgr::LiveCount(), 2);
    VFXMgr::RemoveTrailVFX(&owner.Object());
    EXPECT_EQ(VFXMgr::LiveCount(), 1) << "only the trail ends, not the chest's light";
    // Removing from nothing, or removing an effect that was never played, must leave the chest's
    // light alone.
    VFXMgr::RemoveTrailVFX(nullptr);
    VFXMgr::RemoveMonsterSleepingVFX(owner);
    VFXMgr::PlayShowObject({}, 5);
    VFXMgr::RemoveShowObject();
    EXPECT_EQ(VFXMgr::LiveCount(), 1);
    VFXMgr::RemoveMapChestUnlockedVFX(owner);
    EXPECT_EQ(VFXMgr::LiveCount(), 0);
    VFXMgr::PlayMapChestUnlockedVFX(owner);
    VFXMgr::Clear();
    EXPECT_EQ(VFXMgr::LiveCount(), 0);
}

TEST_F(Effects, AnEffectWithoutALayoutIsLoggedAndLeftOut) {
    VFXMgr::PlayBulletHitEffect("no_such_hit", {}, true, "UI", 2);
    EXPECT_EQ(VFXMgr::LiveCount(), 0);
    EXPECT_FALSE(TakeLoggedFailures().empty());
}

TEST(WindowParticles, FlyOutwardsAndReturn) {
    WindowKit kit;
    SceneObject& place = kit.Place(R"({"ParticleSystem_2D": {"PlayOnAwake": true, "Radius": 100, "StartSpeed": 200,
        "templateObject": "dot"}, "children": [{"name": "dot", "size": [10, 10], "active": false, "Image": {}}]})");
    auto& emitter = *place.Get<ParticleSystem_2D>();
    const auto flying = [&] {
        // The template "dot" is a child too, but it is inactive and so is not counted.
        return std::ranges::count_if(place.Children(), [](const SceneObject* child) { return child->IsActive(); });
    };
    kit.Run(0.3);
    EXPECT_NEAR(flying(), 10, 1) << "30 a second";
    kit.Run(1.2);
    EXPECT_EQ(flying(), 0) << "one round is over, and all particles have arrived";
    EXPECT_NEAR(static_cast<int>(place.ChildCount()), 12, 3) << "they are used again";

    emitter.RateOverTime = 0;
    emitter.Looping = true;
    // Turns the object off and on with the new settings. At the earlier rate, 0.5 seconds would
    // bring 15 particles.
    place.SetActive(false);
    place.SetActive(true);
    kit.Run(0.5);
    EXPECT_EQ(flying(), 0);
}
