#pragma once

#include <memory>

#include "engine/scene/component.h"

class Image;
class Label;
class Template;

/// The overlay of the board: a mask that blocks all touches during transitions, and the board's own tip.
class MapSceneMgr : public Component {
public:
    /// Makes the overlay; further calls do nothing. The mask's calls do so, too.
    static void Init();
    static void ShowFullSceneMask();
    static void CloseFullSceneMask();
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
    static void SetMaskActive(bool active);
    static constinit Ref<MapSceneMgr> instance;

    BOOST_DESCRIBE_CLASS(MapSceneMgr, (Component),
                         (overlayTemplate, panter, tipText, tipBackGround, fullSceneMask, tipImage, tip1Image), (), ())
};
