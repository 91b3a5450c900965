/*
 * Times two things that the interface does often: scrolling a long list, and showing a window
 * again that was open before. Both hang their objects under one shared root with its own camera,
 * and draw real frames. They time single steps themselves and pass the medians to main as
 * counters, because the library's own time would include the preparation between the steps.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <boost/json.hpp>
#include <filesystem>

#include "core/app/game_info.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/draw/renderer.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "promises.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Writes a content folder with the game's font and one window, which has a grid of fifty buttons with captions.
void WriteContent() {
    Folders::content = std::filesystem::temp_directory_path() / "bench_ui";
    constexpr const char* kFont = "/Font/PingFang Bold.json";
    WriteFile(Folders::content + kFont, ReadFile(std::string(SOURCE_DIR "/content") + kFont));
    std::string buttons;
    // Adds 50 buttons with one caption each, which makes the hundred elements. The comma goes
    // before each button except the first, because JSON allows none after the last.
    for (int i = 0; i < 50; ++i) {
        buttons += Format(R"({1}{"Image": {}, "Button": {}, "children": [{"dock": "fill", "Label": "button {0}"}]})", i,
                          i == 0 ? "" : ",");
    }
    WriteFile(Folders::content + "/GridUI.json",
              R"({"Canvas": {}, "UIBase": {}, "children": [{"size": [1200, 700], "AutoLayout": {"kind": "Grid"},
                  "children": [)" +
                  buttons + "]}]}");
}

// Builds the root at the first call and returns the same object later. The content folder and the
// layer names are set up first, before the objects below use them.
SceneObject& WindowRoot() {
    static SceneObject& root = [&]() -> SceneObject& {
        WriteContent();
        Debug::Enabled = false;
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        SceneObject& made = SceneObject::Create("WindowRoot");
        made.SetOrigin({20000, 0});
        made.SetLayer("UI");
        Camera& camera = SceneObject::Create("camera", &made).Add<Camera>();
        camera.Object().SetLocalPosition({0, 0, -10});
        camera.SetLayers({"UI"});
        made.Add<UIMgr>().UIRoot = &made;
        return made;
    }();
    return root;
}

/// A list of cards with a picture and two texts, which is scrolled by a third of a row in each frame.
class List {
public:
    explicit List(int rows) {
        const auto layout = std::make_shared<const boost::json::value>(ParseJson(R"({
            "Canvas": {}, "children": [{"name": "list", "size": [600, 600], "ScrollView": {"content": "content"},
              "QelWrapContent": {"direction": "TopToBottom", "item": "Row", "spacing": [0, 6]}, "children": [
                {"name": "content", "dock": "fill", "children": [
                  {"name": "Row", "dock": "wide top", "size": [0, 96], "Image": {}, "QelWrapContentItem": {}, "children": [
                    {"dock": "left", "size": [80, 80], "Image": {}},
                    {"name": "name", "size": [300, 40], "Label": ""}, {"size": [300, 30], "Label": "always the same"}]}]}]}]})"));
        window = &Template(layout).Create(&WindowRoot());
        list = window->GetBelow<QelWrapContent>();
        list->Event_OnRefreshWrapContentItem.Add([](SceneObject& row, int index) {
            row.Child("name")->Get<Label>()->SetText(index % 2 == 0 ? "even" : "odd");
        });
        // The handler keeps the address of this List, so the List must not be moved or copied
        // while its window can still create rows.
        list->Event_OnCreateWrapContentItem.Add([this](SceneObject&) { ++madeRows; });
        list->RefreshWrapContent(rows, true);
        // Starts in the middle, which leaves room to scroll both ways.
        list->MoveToTargetPosition(rows / 2, true);
        // These 50 steps go forwards, backwards and forwards again, so the rows that scrolling
        // needs exist before anyone counts new ones.
        for (int i = 0; i < 50; ++i) Scroll();
        // Hidden until Measure shows it, so that two lists do not add to each other's frames.
        window->SetActive(false);
    }
    // The first step after showing the window is not timed, because it also pays for the
    // activation. Only the second one counts.
    double Measure() {
        window->SetActive(true);
        Scroll();
        const double time = RealMicroseconds([this] { Scroll(); });
        window->SetActive(false);
        return time;
    }
    int madeRows = 0;

private:
    // The sign of `way` gives the direction. It rises from 30 to 600 while the content moves by
    // +30 a step, then jumps to -600, and the content moves by -30 until `way` is above 0 again.
    void Scroll() {
        way = way >= 600 ? -600 : way + 30;
        list->ScrollRect()->SetContentPosition(list->ContentOffset() + Vec2{0, way > 0 ? 30.0f : -30.0f});
        RunFrame();
        Renderer::Update();
    }
    // Belongs to the scene below WindowRoot. The List only points to it and does not delete it.
    SceneObject* window;
    QelWrapContent* list;
    float way = 0;
};

void ScrollingListOf10000ToOneOf100(benchmark::State& state) {
    List few(100), many(10'000);
    std::vector<double> fewTimes, manyTimes;
    // Taken after both lists are built, so that only rows created while scrolling are counted.
    const int rowsBefore = few.madeRows + many.madeRows;
    for (auto _ : state) {
        // The lists take turns in each iteration, so that a slow spell of the machine affects
        // both. The medians then ignore single slow frames.
        fewTimes.push_back(few.Measure());
        manyTimes.push_back(many.Measure());
    }
    state.counters["madeRows"] = few.madeRows + many.madeRows - rowsBefore;
    state.counters["100rows_us"] = Median(fewTimes);
    state.counters["10000rows_us"] = Median(manyTimes);
    state.counters["ratio"] = Median(manyTimes) / Median(fewTimes);
}
BENCHMARK(ScrollingListOf10000ToOneOf100)->Iterations(3000);

/// Measures reopening a window of a hundred elements whose captions have changed.
void OpeningACachedWindow(benchmark::State& state) {
    // Called for its effect: it writes the content and creates the UIMgr that ShowUI needs.
    WindowRoot();
    // Loads the window before the timing starts. The labels found here are changed at each later
    // showing, so ShowUI has to bring back the same objects.
    const auto captions = UIMgr::ShowUI("GridUI")->Object().GetAllBelow<Label>();
    RunFrame();
    int shows = 0;
    UIMgr::Event_UIShow.Add([&](UIBase&) {
        ++shows;
        // The two texts alternate, so each showing has to lay out and draw captions that differ
        // from the last ones.
        for (Label* caption : captions) caption->SetText(shows % 2 == 0 ? "Sell it" : "Buy one");
    });
    std::vector<double> times;
    for (auto _ : state) {
        UIMgr::HideUI("GridUI");
        // Draws a frame without the window, so that the timed part starts from a screen where it
        // is gone.
        RunFrame();
        Renderer::Update();
        times.push_back(RealMicroseconds([] {
            UIMgr::ShowUI("GridUI");
            RunFrame();
            Renderer::Update();
        }));
    }
    // The handler refers to local variables, so it must be removed before the function returns.
    UIMgr::Event_UIShow.Clear();
    state.counters["open_us"] = Median(times);
}
BENCHMARK(OpeningACachedWindow)->Iterations(2000);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a frame of scrolling 10,000 rows, against 100", results.Counter("ScrollingListOf10000ToOneOf100", "ratio"),
            1.1, "x");
    Promise("rows that are created while those lists scroll",
            results.Counter("ScrollingListOf10000ToOneOf100", "madeRows"), 0);
    // The counter is in microseconds, so 850 becomes 0.85 ms.
    Promise("a window of 100 elements opens again, with layout and first frame",
            results.Counter("OpeningACachedWindow", "open_us") / 1000, 1, "ms");
}
