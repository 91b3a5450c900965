#pragma once

#include <map>
#include <string>

#include "ui/windows/ui_mgr.h"

/// Opens a window with sample data, so that the test `EveryWindow` can save a picture of it. Define the sample beside
/// the tests of the window's feature, in a file whose name ends in "samples.cpp":
///     static const WindowSample confirm{"ConfirmUI", [] {
///         UIMgr::ShowUI<ConfirmUI>("ConfirmUI")->SetContentText("把这座花房卖掉吗？");
///     }};
/// Windows without a sample are opened without data.
class WindowSample {
public:
    WindowSample(std::string window, void (*open)()) { All().emplace(std::move(window), open); }

    static void Open(const std::string& window) {
        const auto found = All().find(window);
        if (found == All().end()) {
            UIMgr::ShowUI(window);
        } else {
            found->second();
        }
    }
    static bool Has(const std::string& window) { return All().contains(window); }

private:
    static std::map<std::string, void (*)()>& All() {
        static std::map<std::string, void (*)()> all;
        return all;
    }
};
