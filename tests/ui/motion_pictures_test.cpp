/*
 * Plays the game's animations one by one and saves each as a strip of pictures, failing if nothing
 * changes between the pictures. A test places the needed objects, starts an animation and calls
 * Film, which moves time on, reads the screen and then clears the canvas. So references to objects
 * on the canvas are dead after Film, and the next animation needs new ones. The board and sky
 * tests look through the board's camera instead, and what they create outside the canvas stays.
 */
#include <gtest/gtest.h>

#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "core/time/timer.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_in/daily_check_item.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_item.h"
#include "features/handbook/cards/handbook_group_item.h"
#include "features/handbook/cards/handbook_id_item.h"
#include "features/main/profile/avatar_item.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_item.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/sky_effect.h"
#include "ui/motion_scene.h"
#include "ui/popup_scene.h"

namespace {

/// Saves each animation as a strip of pictures in the build's folder "windows", and checks that something moves. Look
/// at the strips: the animations should feel lively and soft.
class MotionPictures : public testing::Test {
protected:
    MotionPictures() { canvas.SetActive(true); }

    /// Takes a picture of the middle of the screen at each of these times, and saves the pictures side by side.
    void Film(const std::string& name, std::initializer_list<double> seconds, int width = 260, int height = 300) {
        Pixels strip(width * static_cast<int>(seconds.size()), height);
        int column = 0;
        double now = 0;
        Pixels first;
        bool moves = false;
        for (const double second : seconds) {
            // The times count from the start of the film, so only the difference is waited for:
            // 0.05 and 0.1 mean two waits of 0.05. The lower limit keeps time moving before each
            // picture.
            scene.Wait(std::max(0.01, second - now));
            now = second;
            const Pixels screen = Renderer::ReadScreen();
            const Pixels part = screen.Part((screen.width - width) / 2, (screen.height - height) / 2, width, height);
            for (int y = 0; y < height; ++y) {
                std::copy_n(&part.data[static_cast<std::size_t>(y) * width], width, &strip.At(column * width, y));
            }
            // All later pictures are compared with the first one, so the animation must still be
            // moving after the first time in the list.
            if (column++ == 0) first = part;
            moves |= part.data != first.data;
        }
        // A film of a single picture cannot show movement, so it is only saved.
        EXPECT_TRUE(moves || column == 1) << name;
        WriteFile(PICTURE_DIR "/motion_" + name + ".png", EncodePng(strip));
        // Tweens may still be running on the objects that are destroyed next, so they are ended
        // first.
        KillAllTweens();
        // Goes through a copy, because destroying a child changes the list of children.
        for (SceneObject* child : std::vector(canvas.Children().begin(), canvas.Children().end())) child->DestroyNow();
    }

    // Declared before the scene, because members are built in this order and the window has to be
    // open when the scene is built.
    struct Window {
        Window() { GameWindow::Open({.offscreen = true}); }
    } window;
    MotionScene scene;
    SceneObject& canvas = scene.canvas;
};

constexpr auto kCoin = R"({"size": [110, 110], "Image": "icon_gold_big"})";
constexpr auto kToast = R"({"AlphaGroup": {}, "size": [240, 60], "Image": {"picture": "soft_band", "shape": "Sliced"},
    "children": [{"name": "text", "size": [230, 50], "style": "bright", "Label": "金币不足"}]})";

TEST_F(MotionPictures, Widgets) {
    AnimMgr::PlayNewbornAnimation(scene.Place(kCoin));
    Film("newborn", {0.05, 0.1, 0.18, 0.26, 0.38, 0.48, 0.7, 1.1});
    AnimMgr::PlayBounceAnimation(*scene.Place(kCoin).GetRectangle(), -40, 60);
    Film("bounce", {0.03, 0.08, 0.15, 0.22, 0.3, 0.35, 0.4, 0.46});
    AnimMgr::PlayCanReceiveTipAnimation(*scene.Place(kCoin).GetRectangle());
    // The film begins 1.5 seconds after the start, and the pictures then follow closely to catch
    // the quick hop.
    Film("hop", {1.5, 1.54, 1.6, 1.62, 1.66, 1.7, 1.73, 1.8});
    AnimMgr::PlayDisappearAnimation(scene.Place(kCoin), 0.5f);
    Film("disappear", {0.05, 0.12, 0.2, 0.28, 0.36, 0.42, 0.46, 0.5});
}

TEST_F(MotionPictures, Tips) {
    Label& rising = *scene.Place(R"({"size": [200, 60], "style": "bright", "Label": {"text": "+13", "fontSize": 50}})")
                         .Get<Label>();
    rising.SetColor(HexColor(0xAAE768));
    AnimMgr::FirstLevelTipAnimation(rising, true, nullptr);
    Film("tip_first", {0.02, 0.1, 0.2, 0.35, 0.7, 1.0, 1.3, 1.6});
    AnimMgr::ThirdLevelTipAnimation(*scene.Place(kToast).Get<AlphaGroup>(), nullptr);
    // The long step from 0.3 to 1.5 skips the time between coming and going.
    Film("tip_toast", {0.02, 0.06, 0.12, 0.2, 0.25, 0.3, 1.5, 1.7});
}

TEST_F(MotionPictures, Chapters) {
    ChapterItem& card =
        *scene.Place(R"({"use": "ChapterItem", "anchor": [0.5, 0.5], "scale": 0.7})").Get<ChapterItem>();
    // The table data and the cached data must speak of the same chapter, here 3.
    card.SetTableData(ChapterModel::FindLevelData(3));
    card.SetCacheData({.index = 3});
    AnimMgr::PlayUnlockChapterAnimation(card, nullptr);
    // Ten pictures instead of the usual eight, closer together towards the end.
    Film("chapter_unlock", {0.25, 0.55, 0.85, 0.95, 1.1, 1.2, 1.28, 1.42, 1.54, 1.7});
    AnimMgr::PlayChapterStartCountdown(
        *scene.Place(R"({"size": [200, 120], "style": "bright", "Label": {"text": "3", "fontSize": 110}})")
             .Get<Label>(),
        nullptr);
    Film("chapter_countdown", {0.02, 0.05, 0.1, 0.17, 0.3, 0.36, 0.42, 0.48});
}

TEST_F(MotionPictures, Rewards) {
    // The card starts as a day that can be received: the two "received" parts are there but
    // inactive. The stamp is a separate image, also inactive at first.
    DailyCheckItem& day =
        *scene
             .Place(
                 R"({"size": [150, 170], "Image": {"picture": "card", "shape": "Sliced"}, "DailyCheckItem": {}, "children": [
        {"size": [90, 90], "Image": "icon_diamond"}, {"name": "canReceiveImage", "size": [150, 170], "Image": {"picture": "tab_on", "shape": "Sliced", "color": "#ffffff80"}},
        {"name": "receivedBG", "active": false, "size": [150, 170], "Image": {"picture": "card", "shape": "Sliced", "color": "#e9bd8090"}},
        {"name": "receivedIcon", "active": false, "size": [70, 70], "Image": {"picture": "tick", "color": "#A6DB53"}}]})")
             .Get<DailyCheckItem>();
    Image& stamp = *scene.Place(R"({"size": [70, 70], "active": false, "Image": "tick"})").Get<Image>();
    AnimMgr::PlayDailyCheckAnimation(day, stamp, nullptr);
    Film("stamp", {0.01, 0.03, 0.05, 0.07, 0.09, 0.11, 0.14, 0.2});
}

TEST_F(MotionPictures, Tasks) {
    // The popup scene is loaded and gets two frames before the task card is built.
    PopupScene::Load();
    scene.Run(2);
    TaskItem& card = *scene.Place(R"({"use": "TaskItem", "scale": 0.5})").Get<TaskItem>();
    Image& star = *scene.Place(R"({"size": [44, 44], "at": [100, 122], "Image": "score_icon"})").Get<Image>();
    const auto task = std::make_shared<TaskGameData>(1001);
    AnimMgr::PlayRefreshTaskAnimation(card, task, 0, star, nullptr);
    Film("task_refresh", {0.02, 0.12, 0.2, 0.3, 0.45, 0.55, 0.75, 2.5});

    // The card and the star went away with the first film, so the tip starts on an empty canvas.
    SceneObject& tip = scene.Place(kToast);
    // The toast has one label below it, whose text about missing coins is replaced by the
    // progress.
    Label& progress = *tip.GetBelow<Label>();
    progress.SetText("3 / 5");
    AnimMgr::PlayTaskTipAnimation(*tip.Get<AlphaGroup>(), progress, nullptr);
    Film("task_tip", {0.02, 0.06, 0.1, 0.2, 0.45, 0.6, 1.62, 1.72});
}

TEST_F(MotionPictures, Unlocks) {
    // Builds a locked handbook cell. The kind is a piece of JSON without outer braces that is put
    // in front of the children, so it can carry the component and also a position, as the entry
    // below does.
    const auto cell = [&](const std::string& kind) -> SceneObject& {
        return scene.Place("{" + kind + R"(, "children": [
        {"name": "canClickContent", "size": [130, 160], "Image": {"picture": "tab_on", "shape": "Sliced"}},
        {"name": "unlockContent", "active": false, "size": [130, 160], "Image": {"picture": "card", "shape": "Sliced"},
         "children": [{"size": [90, 90], "Image": "icon_diamond"}]},
        {"name": "unlockTip", "AlphaGroup": {}, "at": [50, 64], "children": [{"name": "unlockIcon", "size": [40, 40], "Image": "tip_icon"}]},
        {"name": "newUnlockVFX"}]})");
    };
    AnimMgr::PlayHandbookGroupItemUnlockAnim(*cell(R"("Handbook_GroupItem": {})").Get<Handbook_GroupItem>());
    Film("handbook_cell", {0.02, 0.08, 0.13, 0.2, 0.24, 0.28, 0.35, 0.42});

    // The shade starts fully transparent and covers the whole filmed part, which is 260 by 300.
    Image& shade = *scene.Place(R"({"size": [400, 400], "Image": {"color": "#00000000"}})").Get<Image>();
    SceneObject& entry = cell(R"("at": [50, -50], "Handbook_IdItem": {})");
    // The shade is passed twice, as an object and as an image, and an empty object fills the place
    // between them.
    AnimMgr::PlayHandbookIdItemUnlockAnim(*entry.Get<Handbook_IdItem>(), shade.Object(), scene.Place("{}"), shade);
    Film("handbook_entry", {0.02, 0.12, 0.2, 0.3, 0.53, 0.75, 0.9, 2.6});

    // The locked icon is visible and the unlocked one inactive, which is the state before the
    // unlocking.
    AvatarItem& avatar = *scene
                              .Place(R"({"AvatarItem": {}, "children": [
        {"size": [130, 130], "Image": "spirit_portrait"},
        {"name": "selectedBg", "size": [150, 150], "Image": {"picture": "card", "shape": "Sliced", "color": "#ffffffa0"}},
        {"name": "iconLocked", "size": [70, 70], "Image": "tip_icon"},
        {"name": "iconUnlocked", "active": false, "size": [200, 200], "Image": {"picture": "score_icon"}}]})")
                              .Get<AvatarItem>();
    AnimMgr::PlayAvatarUnlockAnimation(avatar, nullptr);
    Film("avatar", {0.1, 0.18, 0.24, 0.3, 0.5, 0.67, 0.8, 0.95});
}

TEST_F(MotionPictures, Splash) {
    for (const std::string name : {"SplashScreen", "SplashScreen_Festival"}) {
        scene.Place(R"({"use": ")" + name + R"("})");
        // Films an area of 1334 by 750 at two moments, so the strip is 2668 wide. The two pictures
        // must differ.
        Film(name, {0.1, 1.2}, 1334, 750);
    }
}

TEST_F(MotionPictures, Board) {
    Camera& camera = scene.board;
    // The objects of this test are sprites in the world, not on the canvas, so the camera has to
    // show their layer.
    camera.SetLayers({"Default", "Cloud"});
    camera.SetHalfHeight(6.5f);
    camera.Object().SetPosition({0, 8, -10});
    std::vector<MapObject*> objects;
    for (int i = 0; i < 5; ++i) {
        SceneObject& node = SceneObject::Create("object");
        // Spreads five objects around the meeting point (0, 8). The first stands at (-2.4, 8.6),
        // the second at (-1.2, 7), the last at (2.4, 8.6).
        node.SetPosition({static_cast<float>(i - 2) * 1.2f, i % 2 ? 7.0f : 8.6f});
        auto& sprite = node.Add<Sprite>();
        sprite.SetPicture(LoadResource<Picture>("icon_diamond"));
        sprite.SetSize({1, 1});
        objects.push_back(&node.Add<MapObject>());
    }
    for (const MapObject* object : objects)
        AnimMgr::InSituMovement(object->Object(), {0, 8}, 0.3f, 0.4f, Ease::InOutQuad);
    // Film ends the preparing tweens but leaves the objects alone, because they are not on the
    // canvas. The merge below continues with them.
    Film("merge_prepare", {0.05, 0.2, 0.4, 0.6, 0.8});
    // The callback holds references to local variables, which is fine because the film below runs
    // it before the test returns. It hides the five old objects and lets the new one pop up in
    // their place.
    AnimMgr::PlayMergeAnimation({0, 8}, objects, 0.5f, [&] {
        for (const MapObject* object : objects) object->Object().SetActive(false);
        SceneObject& better = SceneObject::Create("better");
        better.SetPosition({0, 8});
        auto& sprite = better.Add<Sprite>();
        sprite.SetPicture(LoadResource<Picture>("icon_coin"));
        sprite.SetSize({1.3f, 1.3f});
        AnimMgr::PlayNewbornAnimation(better);
    });
    Film("merge", {0.05, 0.15, 0.3, 0.45, 0.56, 0.62, 0.75, 1.2});
}

TEST_F(MotionPictures, Sky) {
    Camera& camera = scene.board;
    camera.SetLayers({"Cloud"});
    camera.SetHalfHeight(6.5f);
    // Sets up the gestures before the sky is created and before the map is reported as loaded.
    CameraGestureMgr::Instance()->Init(4, {-52, 0, 104, 52});
    auto& sky = *LoadResource<Template>("Sky")->Create().Get<SkyEffect>();
    scene.Run(2);
    // The size is set before the event, so that whoever listens to the event already finds it.
    MapMgr::MapGrids() = {35, 35};
    MapMgr::Event_MapInitialzeLoadFinish();
    camera.Object().SetPosition({0, 8, -10});
    for (const auto& [name, weather] :
         {std::pair{"sky_day", WeatherEnum::SunnyDay}, std::pair{"sky_night", WeatherEnum::Night}}) {
        sky.WeatherChange(weather);
        // One moment is enough here: the picture is for looking at, and movement is not checked.
        Film(name, {0.1}, 1334, 750);
    }
}

}  // namespace
