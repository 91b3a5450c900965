#pragma once

#include "engine/scene/component.h"
#include "map/objects/widgets/board_canvas.h"

class Button;
class DeviceConsoleUICtrl;

/// The drawer with the developers' tools: weather, recording, adding objects, and the console. Exists only in debug
/// builds.
class DebugUI : public Component, public ButtonLook {
public:
    static DebugUI* Instance() { return instance.Get(); }
    // These switches have no effect at present.
    static constinit inline bool UseRemoteAssetServer = false, UseGMAttack = false, SkipUrgentAnnouncement = false,
                                 SkipRealNameAuthentication = false, BreakNetwork = false;

    void Created() override;

    Ref<SceneObject> drawer;
    Ref<Button> drawerButton, consoleButton, testChapterButton;
    Ref<DeviceConsoleUICtrl> console;

private:
    void SwitchDrawer();
    void PlayTestChapter();

    static constinit inline Ref<DebugUI> instance;

    BOOST_DESCRIBE_CLASS(DebugUI, (Component), (drawer, drawerButton, consoleButton, testChapterButton, console), (),
                         ())
};
