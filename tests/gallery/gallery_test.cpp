#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/layers.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/clock.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"

namespace {

const std::string kGallery = SOURCE_DIR "/tests/gallery";

/// Everything that layouts can show, page by page. A page that looks right to a person becomes its own reference: take
/// the ".actual.png" that a failing test leaves beside it. To look at a page in full size:
///     ./play --content tests/gallery --scene texts
class Gallery : public testing::TestWithParam<const char*> {};

TEST_P(Gallery, LooksAsBefore) {
    Folders::content = kGallery;
    SeedRandom(1);
    ClockControl::UseFixedStep(1.0 / 60, 0);
    SortingLayers().Set({"ObjectBG", "Object", "ObjectEffect", "Floating", "MapEffect", "UI", "UIEffect"});
    RenderLayers().Set({"Default", "UI", "Cloud"});
    const bool isLarge = std::getenv("GALLERY_FOLDER") != nullptr;  // for looking at the pages in full size
    GameWindow::Open({isLarge ? 1334 : 667, isLarge ? 750 : 375, true, ""});
    Scene::Load(GetParam());
    for (int frame = 0; frame < 70; ++frame) RunFrame();
    const Pixels page = Renderer::ReadScreen();
    if (isLarge) WriteFile(std::string(std::getenv("GALLERY_FOLDER")) + "/" + GetParam() + ".png", EncodePng(page));
    if (!isLarge) EXPECT_EQ(CompareWithFile(page, kGallery + "/expected/" + GetParam() + ".png", 24, 0.0004f), "");
    EXPECT_EQ(TakeLoggedFailures().size(), 0u);
}

INSTANTIATE_TEST_SUITE_P(Pages, Gallery, testing::Values("texts", "elements", "eases", "layers", "materials", "motion"),
                         [](const auto& page) { return page.param; });

}  // namespace
