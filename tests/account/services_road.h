#pragma once

#include <fstream>

#include "engine/text/label.h"
#include "lifecycle/road.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/windows/common_object_mgr.h"

/// Base of tests that read tips on the screen, or search the written files for secrets.
class ServicesRoad : public Road {
protected:
    explicit ServicesRoad(bool isReview = true) : Road(isReview) {}

    static void SignIn() {
        Scene::Load("Main");
        AgreeAndSignIn();
    }
    static void UntilTip(const std::string& text) {
        Until(text, [&] { return Tip() == text; });
    }
    /// Returns the contents of all files that the client and the server have written, including the log.
    std::string Written() const {
        std::string all;
        for (const std::string& file : ListFiles(folder, "*", true)) {
            // opening the file can fail, because the server may have renamed it since it was listed
            std::ifstream stream(file, std::ios::binary);
            all.append(std::istreambuf_iterator<char>(stream), {});
        }
        return all;
    }
};
