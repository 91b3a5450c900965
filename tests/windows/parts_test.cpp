#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "engine/assets/template.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "ui/lists/qel_wrap_content.h"
#include "windows/window_scene.h"

/// The picture "parts.png" shows what windows are made of, all on one page.
TEST(WindowParts, AreShownOnOnePage) {
    GameWindow::Open({.offscreen = true});
    const WindowScene scene;
    const auto page =
        std::make_shared<const boost::json::value>(ParseJson(ReadFile(SOURCE_DIR "/tests/windows/parts.json")));
    auto& list = *Template(page).Create().GetBelow<QelWrapContent>();
    list.RefreshWrapContent(40, true);
    list.MoveToTargetPosition(3, true);
    scene.Settle();
    WriteFile(PICTURE_DIR "/parts.png", EncodePng(Renderer::ReadScreen()));
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}
