#pragma once

#include "account/login/link_server_data.h"
#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Label;

/// Blocks all touches while the game waits for the server. The parameter is a `LinkServerData`. The code that shows
/// this window must also hide it.
class LinkServerUI : public UIBase {
public:
    using UIBase::OnShow;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    Ref<SceneObject> panel, waitImage;
    Ref<Label> linkServerText;
    Ref<SceneObject> sword, leftSword, rightSword, buyObject;

private:
    void ShowPanel();
    Task AnimateText();
    Task CrossSwords();

    LinkServerData data;
    int delayTimer = -1;
    TaskHandle textTask, swordTask;

    BOOST_DESCRIBE_CLASS(LinkServerUI, (UIBase),
                         (panel, waitImage, linkServerText, sword, leftSword, rightSword, buyObject), (), ())
};
