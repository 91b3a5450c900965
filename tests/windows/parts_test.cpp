/*
 * Draws the basic parts of windows into one picture, and checks separately that signs over the
 * board do not swallow its touches. The second test builds the layouts that mention a board layer
 * and examines their touchable parts, climbing from a part towards its canvas to see whether a
 * group on the way lets touches through.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <filesystem>

#include "engine/assets/template.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/touchable.h"
#include "ui/lists/qel_wrap_content.h"
#include "windows/window_scene.h"

/// Saves the picture "parts.png", which shows all basic parts of windows on one page.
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

/// True if this part of a sign catches touches that are meant for the board, although the sign has no button.
static bool KeepsTouchFromBoard(const Touchable& part) {
    const SceneObject* object = &part.Object();
    // The condition looks at the part, not at the climbing object, so it stays the same during the
    // climb. A part that catches no touches skips the loop and yields false.
    for (; part.CatchesTouch(); object = object->Parent()) {
        const auto* group = object->Get<AlphaGroup>();
        if (group && !group->BlocksTouches()) return false;
        // The climb ends at the nearest canvas or at the root. A button found below that point
        // means that the sign is there to be touched, so the part is not reported.
        if (!object->Parent() || object->Get<Canvas>()) return !object->GetBelow<Button>(true);
    }
    return false;
}

TEST(WindowParts, SignsOverTheBoardLetTouchesThrough) {
    const WindowScene scene;
    std::vector<std::string> found;
    for (const char* folder : {"/widgets", "/windows"}) {
        for (const std::string& file : ListFiles(Folders::content + folder, "*.json", true)) {
            const std::string text = ReadFile(file), name = std::filesystem::path(file).stem();
            // The quotes belong to the search, so a longer name that merely contains one of these
            // does not count.
            if (text.find("\"UIInGame\"") == text.npos && text.find("\"BoardSheet\"") == text.npos) continue;
            SceneObject& sign = LoadResource<Template>(name)->Create();
            for (const Touchable* part : sign.GetAllBelow<Touchable>(true)) {
                if (KeepsTouchFromBoard(*part)) found.push_back(name + "/" + part->Object().Name());
            }
            sign.Destroy();
        }
    }
    EXPECT_THAT(found, testing::IsEmpty());
}
