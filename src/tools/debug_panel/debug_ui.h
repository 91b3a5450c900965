#pragma once

#include "engine/scene/component.h"

class Button;
class DeviceConsoleUICtrl;

/// The developers' drawer, which only debug builds make: weather, recording, adding objects, the console.
class DebugUI : public Component {
public:
    static DebugUI* Instance() { return instance.Get(); }
    static constinit inline bool MSReplace = false;  ///< the island's buttons show their other look
    // Switches without an effect at present.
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
