#pragma once

#include <fstream>

#include "account/road.h"
#include "engine/text/label.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/windows/common_object_mgr.h"

/// The road, for tests that read tips and look for secrets.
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
    /// Every file of the client and of the server, the log among them.
    std::string Written() const {
        std::string all;
        for (const std::string& file : ListFiles(folder, "*", true)) {
            std::ifstream stream(file, std::ios::binary);  // the server may have renamed it meanwhile
            all.append(std::istreambuf_iterator<char>(stream), {});
        }
        return all;
    }
};
