#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/layers.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/scene.h"
#include "frames.h"

namespace {

const std::string kGallery = SOURCE_DIR "/tests/gallery";

/// Compares pages with their reference pictures. Together, the pages show everything that layouts can contain. If a
/// changed page looks right, replace its reference by the ".actual.png" that the failing test has saved beside it. To
/// see a page in full size:
///     ./play --content tests/gallery --scene texts
class Gallery : public testing::TestWithParam<const char*> {};

TEST_P(Gallery, LooksLikeItsReferencePicture) {
    Folders::content = kGallery;
    SeedRandom(1);
    ClockControl::UseFixedStep(1.0 / 60, 0);
    SortingLayers().Set({"Default", "ObjectBG", "Object", "ObjectEffect", "Floating", "MapEffect", "UI", "UIEffect"});
    RenderLayers().Set({"Default", "UI", "Cloud"});
    GameWindow::Open({.width = 667, .height = 375, .offscreen = true});
    Scene::Load(GetParam());
    RunFrames(70);
    const std::string expected = kGallery + "/expected/" + GetParam() + ".png";
    EXPECT_EQ(CompareWithFile(Renderer::ReadScreen(), expected, 24, 0.0004f), "");
    EXPECT_EQ(TakeLoggedFailures().size(), 0u);
}

INSTANTIATE_TEST_SUITE_P(Pages, Gallery, testing::Values("texts", "elements", "eases", "layers", "materials", "motion"),
                         [](const auto& page) { return page.param; });

}  // namespace
