/*
 * Collects the names of windows in one shared set, from two sources. The handler added by `Listen`
 * records a shown window only while `gamesTurns` is above zero, which frames and `GamesTurn`
 * objects bring about. `LookAround` walks the scene for pages without a `UIBase`, and `Write`
 * saves the set.
 */
#include "game/opened_windows.h"

#include <gtest/gtest.h>

#include <limits>
#include <set>

#include "engine/base/files.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "ui/windows/ui_mgr.h"

namespace {

std::set<std::string> opened;
// A count, not a flag, so that the end of an inner turn does not end the outer one.
int gamesTurns = 0;
bool isLeftToChance = false;

const FrameSystem frameBegins{Phase::Input, [] { ++gamesTurns; }, std::numeric_limits<int>::min()};
const FrameSystem frameEnds{Phase::Show, [] { --gamesTurns; }, std::numeric_limits<int>::max()};

void NotePagesBelow(const SceneObject& object) {
    // An inactive object hides its descendants too, so the walk stops here.
    if (!object.IsActive()) return;
    if (object.Name().ends_with("UI") && !object.Get<UIBase>()) {
        std::string layout = object.Name();
        // The object of a page is named like its layout file, but may begin with a small letter.
        layout[0] = static_cast<char>(std::toupper(layout[0]));
        opened.insert(layout);
    }
    for (const SceneObject* child : object.Children()) NotePagesBelow(*child);
}

}  // namespace

OpenedWindows::GamesTurn::GamesTurn() {
    ++gamesTurns;
}

OpenedWindows::GamesTurn::~GamesTurn() {
    --gamesTurns;
}

void OpenedWindows::Listen() {
    UIMgr::Event_UIShow.Add([](UIBase& window) {
        if (gamesTurns > 0) opened.insert(window.Name());
    });
}

void OpenedWindows::LookAround() {
    if (isLeftToChance) return;
    for (const SceneObject* root : Scene::Roots()) NotePagesBelow(*root);
}

void OpenedWindows::LeaveToChance() {
    isLeftToChance = true;
}

void OpenedWindows::Write() {
    if (isLeftToChance) opened.clear();
    const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
    std::string name = std::string(test->test_suite_name()) + "." + test->name(), list;
    // Names of parameterized tests contain slashes, which would act as folders in the path:
    // "Shop.Opens/2" becomes "Shop.Opens_2".
    std::ranges::replace(name, '/', '_');
    for (const std::string& window : opened) list += window + "\n";
    WriteFile(BUILD_DIR "/windows/opened/" + name + ".txt", list);
}
