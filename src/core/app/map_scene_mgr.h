#pragma once

#include <memory>

#include "engine/scene/component.h"

class Image;
class Label;
class Template;

/// The overlay of the board: a mask that blocks all touches during transitions, and the board's tip text.
class MapSceneMgr : public Component {
public:
    /// Creates the overlay if there is none yet.
    static void Init();
    static void ShowFullSceneMask();
    /// The mask stays while the player has to wait for the server (see `PlayerWait`).
    static void CloseFullSceneMask();
    static void RefreshFullSceneMask();  ///< called when a `PlayerWait` begins or ends
    static MapSceneMgr* Instance() { return instance.Get(); }

    static constexpr bool kOptionalRefs = true;

    std::shared_ptr<Template> overlayTemplate;
    Ref<SceneObject> panter;  ///< parent of the overlay
    Ref<Label> tipText;
    Ref<Image> tipBackGround;
    Ref<SceneObject> fullSceneMask;
    Ref<Image> tipImage, tip1Image;

    void Created() override { instance = this; }

private:
    void MakeOverlay();
    static void SetMaskWanted(bool isWanted);

    bool isMaskWanted = false;
    static constinit Ref<MapSceneMgr> instance;

    BOOST_DESCRIBE_CLASS(MapSceneMgr, (Component),
                         (overlayTemplate, panter, tipText, tipBackGround, fullSceneMask, tipImage, tip1Image), (), ())
};
