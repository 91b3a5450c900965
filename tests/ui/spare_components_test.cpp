/*
 * Builds small layouts from JSON text in a WindowKit, lets the kit run for a given time and then
 * reads the state of the placed objects. The kit belongs to the fixture, so each test begins with
 * a new one. What is read differs: recorded addresses, the active flag, a single instance, or
 * positions and angles.
 */
#include <gmock/gmock.h>

#include "assets/scenery/cloud_camera_mgr.h"
#include "core/build_settings.h"
#include "engine/device/device.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/window_kit.h"

// Tests components that no layout uses at present.

class SpareComponents : public testing::Test {
protected:
    WindowKit kit;
};

TEST_F(SpareComponents, ALinkButtonOpensTheFilingPageAtEachClick) {
    std::vector<std::string> opened;
    Device::OpenAddressesWith([&](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    SceneObject& link = kit.Place(R"({"Image": {}, "Button": {}, "ClickToLinkButton": {"linkButtton": "."}})");
    kit.Run(0.05);
    // The click event is raised directly at the button, without touch input or a hit test.
    link.Get<Button>()->clicked();
    link.Get<Button>()->clicked();
    EXPECT_THAT(opened, testing::ElementsAre(BuildSettings::filingPage, BuildSettings::filingPage));
}

TEST_F(SpareComponents, OrnamentsShowOnlyInTheirSeason) {
    const std::pair<const char*, bool> cases[] = {{R"({"FestivalDecoration": {"show": true}})", true},
                                                  {R"({"FestivalDecoration": {}})", false},
                                                  {R"({"NewYearDecorate": {}})", false}};
    for (const auto& [layout, isShown] : cases) {
        const SceneObject& ornament = kit.Place(layout);
        kit.Run(0.05);
        EXPECT_EQ(ornament.IsActive(), isShown) << layout;
    }
}

TEST_F(SpareComponents, TheCloudCameraKnowsItsBackground) {
    SceneObject& camera = kit.Place(R"({"CloudCameraMgr": {}, "children": [{"name": "bgImage", "Image": {}}]})");
    ASSERT_TRUE(CloudCameraMgr::Instance());
    // The layout gives the component no reference to the image, so it has to find the child by its
    // name, bgImage.
    EXPECT_EQ(CloudCameraMgr::Instance()->bgImage.Get(), camera.GetBelow<Image>());
    camera.DestroyNow();
    EXPECT_FALSE(CloudCameraMgr::Instance());
}

TEST_F(SpareComponents, MoveTheirObjects) {
    const SceneObject& slid = kit.Place(R"({"UITweenPosition": {"start": [0, 0], "end": [100, 0], "isLocal": true}})");
    const SceneObject& placed = kit.Place(R"({"RandomPosition": {"rangeMin": [10, 20], "rangeMax": [11, 21]}})");
    const SceneObject& turned = kit.Place(R"({"Rotate": {}})");
    const SceneObject& spun = kit.Place(R"({"Image": {}, "Illustration2": {"target": ".", "lifeTime": 1}})");
    // After 0.5 s the slide from 0 to 100 is halfway, at 50, and the turn has reached 50 degrees.
    // The random y lies between 20 and 21, which is what 20.5 with a tolerance of 0.5 accepts.
    kit.Run(0.5);
    EXPECT_NEAR(slid.LocalPosition().x, 50, 2);
    EXPECT_NEAR(placed.LocalPosition().y, 20.5, 0.5);
    EXPECT_NEAR(turned.LocalAngles().y, 50, 2);
    EXPECT_TRUE(spun.IsActive());
    kit.Run(3);
    EXPECT_FALSE(spun.IsActive());
}
