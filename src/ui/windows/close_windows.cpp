/*
 * Hides windows by their depth and by the order in which they were opened, starting with the last
 * one.
 */
#include "ui/windows/close_windows.h"

#include <vector>

#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"

void CloseWhatCovers(UIBase& window) {
    constexpr int kFirstOfOtherMatters = 1205;
    const int depth = UIDef::GetDepth(window.Name());
    std::vector<Ref<UIBase>> later;
    // The windows are collected before the first one is hidden, so the walk along NextUI does not
    // depend on windows that are closing.
    for (Ref<UIBase> each = window.NextUI(); each; each = each->NextUI()) later.push_back(each);
    while (!later.empty()) {
        const Ref<UIBase> top = later.back();
        later.pop_back();
        if (!top || !UIMgr::IsOpen(top->Name())) continue;  // already closed together with another window
        const int over = UIDef::GetDepth(top->Name());
        // A window of the same depth does not count as covering and stays open.
        if (over > depth && over < kFirstOfOtherMatters) top->Hide();
    }
}

void CloseWindows(std::span<const std::string_view> names) {
    for (const std::string_view name : names) {
        UIBase* window = UIMgr::GetUI(name);
        if (!window) continue;
        CloseWhatCovers(*window);
        window->Hide();
    }
}
