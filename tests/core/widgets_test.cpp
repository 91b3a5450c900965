/*
 * Checks components that act on scene objects: binding fields to children, the mask over the map,
 * conversion between board and canvas positions, and music that fades from one title to the next.
 * All of them share a canvas object and a TimerMgr, and run on a fixed step, so that fades can be
 * examined at exact times. Content comes from the source folder or is built in the test.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "core/app/map_scene_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/audio_player.h"
#include "core/scene/animation_hooks.h"
#include "core/scene/bindable_component.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/audio/silent_wave.h"
#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"

namespace {
/// A frame lasts 0.1 seconds.
class Widgets : public testing::Test {
protected:
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";
        ClockControl::UseFixedStep(0.1, 0);
        SortingLayers().Set({"Default", "UI"});
        SceneObject::Create("managers").Add<TimerMgr>();
    }
    static void Run(float seconds) {
        // Rounds, because the product of a float such as 0.3 may lie just below a whole number,
        // and cutting it off would lose a frame.
        for (int i = 0; i < static_cast<int>(std::lround(seconds * 10)); ++i) RunFrame();
    }
    SceneObject& canvas = SceneObject::Create("canvas");
};

enum class Mood : int { Calm };

// Has one field for each case of binding: a component, an object, a button that will be missing,
// an enum and a plain number. The description below makes the fields known by name, so a new field
// must be added there too.
struct Panel : BindableComponent {
    Ref<Label> title;
    Ref<SceneObject> frame;
    Ref<Button> close;
    Mood mood{};
    float speed = 0;
    BOOST_DESCRIBE_CLASS(Panel, (BindableComponent), (title, frame, close, mood, speed), (), ())
};
}  // namespace

template class RegisterClass<Panel>;

TEST_F(Widgets, BindFindsChildrenByNameAndLogsTheMissingOnes) {
    Panel& panel = canvas.Add<Panel>();
    // "TITLE" differs from the field in case and must be found all the same. The child "close"
    // gets no Button, so that binding has something to report.
    for (const char* name : {"TITLE", "frame", "close", "mood", "speed"}) SceneObject::Create(name, &canvas);
    Label& title = canvas.Child("TITLE")->Add<Label>();
    canvas.Child("frame")->SetActive(false);
    std::string log;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { log += text; });
    panel.BindProperty();
    EXPECT_EQ(panel.title, &title);
    EXPECT_FALSE(panel.frame) << "hidden";
    EXPECT_THAT(log, testing::HasSubstr("想要的组件：Button"));
    EXPECT_THAT(log, testing::HasSubstr("[mood]"));
    // The enum without a match is reported, the number is not.
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("speed")));
    // The first pass skipped the inactive frame; this one also looks at hidden children.
    panel.BindPropertyIncludeInActive();
    SetLogCallback(nullptr);
    EXPECT_EQ(panel.frame, canvas.Child("frame"));
}

TEST_F(Widgets, TheMapMaskIsCreatedOnFirstUse) {
    MapSceneMgr::ShowFullSceneMask();  // does nothing, because there is no map scene yet
    auto& scene = canvas.Add<MapSceneMgr>();
    scene.panter = &canvas;
    // The names in this template are what the scene searches for, such as TipText for tipText and
    // tip1 for tip1Image.
    scene.overlayTemplate = std::make_shared<Template>(std::make_shared<const boost::json::value>(ParseJson(R"({
        "name": "overlay", "children": [
            {"name": "MapTipInterface", "Image": {}, "children": [
                {"name": "TipText", "Label": "a tip"}, {"name": "tip", "Image": {}}, {"name": "tip1", "Image": {}}]},
            {"name": "FullScreenMask"}]})")));
    MapSceneMgr::ShowFullSceneMask();
    ASSERT_TRUE(scene.fullSceneMask);
    EXPECT_TRUE(scene.fullSceneMask->IsActive());
    // The tip starts out transparent, although the mask itself is shown.
    EXPECT_EQ(scene.tipText->Alpha(), 0);
    EXPECT_TRUE(scene.tip1Image);
    MapSceneMgr::CloseFullSceneMask();
    EXPECT_FALSE(scene.fullSceneMask->IsActive());
    // Closing only hides the overlay; it stays the canvas's single child and can be shown again.
    EXPECT_EQ(canvas.ChildCount(), 1u);
}

TEST_F(Widgets, BoardAndCanvasPositionsConvertBothWays) {
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
    // The camera looks at (3, 1), so that point of the board must land on the canvas's centre,
    // which is (0, 0).
    camera.Object().SetPosition({3, 1, -10});
    canvas.Add<Canvas>();
    const Rectangle& area = *canvas.GetRectangle();
    EXPECT_EQ(ComUtil::WorldToCanvasPosition(area, camera, {3, 1, 0}), Vec2());
    // Half the camera's height above the centre is the upper edge of the view, hence half the
    // canvas's height.
    const Vec2 above = ComUtil::WorldToCanvasPosition(area, camera, {3, 1 + camera.HalfHeight(), 0});
    EXPECT_NEAR(above.y, area.Height() / 2, 0.01f);
    const Vec3 back = ComUtil::CanvasToWorldPosition(area, camera, above);
    EXPECT_NEAR(back.x, 3, 0.01f);
    EXPECT_NEAR(back.y, 1 + camera.HalfHeight(), 0.01f);
}

TEST_F(Widgets, MusicFadesToTheNextTitle) {
    auto& player = canvas.Add<BGMPlayer>();
    SoundSource& source = *player.audioSource;
    const auto first = std::make_shared<SoundClip>(SilentWave(10));
    const auto second = std::make_shared<SoundClip>(SilentWave(10));
    player.SetVolume(0.2f);
    player.Play(first, true);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_TRUE(source.Loops());
    EXPECT_FLOAT_EQ(source.Volume(), 0.2f);
    // Asking for the title that is already playing changes nothing, not even the looping.
    player.Play(first, false);
    EXPECT_TRUE(source.Loops()) << "it plays already";
    player.Play(second, true);
    // The old title fades out first: it is still there after 0.3 seconds, the new one has taken
    // over after 0.6, and the fade in is over by 1.2.
    Run(0.3f);
    EXPECT_EQ(source.Clip(), first);
    Run(0.3f);
    EXPECT_EQ(source.Clip(), second);
    Run(0.6f);
    EXPECT_FLOAT_EQ(source.Volume(), 1);
    EXPECT_FLOAT_EQ(player.Volume(), 0.2f);
    player.Play(first, true);
    // Only 0.2 seconds into the change, `second` is still the clip that plays. Asking for it again
    // must cancel the change to `first` and bring the volume back up.
    Run(0.2f);
    player.Play(second, true);
    Run(1.2f);
    EXPECT_EQ(source.Clip(), second) << "the last call decides, also during a change";
    EXPECT_FLOAT_EQ(source.Volume(), 1);
    player.Play(first, false);
    // The looping of the new title applies at once, before any frame of the fade has run.
    EXPECT_FALSE(source.Loops());
}
