#pragma once

#include <vector>

#include "core/time/owned_timer.h"
#include "engine/scene/task.h"
#include "ui/notices/link_server_data.h"
#include "ui/windows/ui_base.h"

class Label;

/// Blocks all touches while the game waits for the server. The parameter is a `LinkServerData`. If several waits
/// overlap, shows the latest one. The code that shows this window must also end its wait.
class LinkServerUI : public UIBase {
public:
    using UIBase::OnShow;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    /// Goes on with the previous wait, or hides the window if there is none.
    void EndWait(LinkServerEnum type);

    Ref<SceneObject> panel, waitImage;
    Ref<Label> linkServerText;
    Ref<SceneObject> sword, leftSword, rightSword, buyObject;

private:
    LinkServerData Current() const;
    void ShowLatest();
    void ShowPanel();
    Task AnimateText();
    Task CrossSwords();

    std::vector<LinkServerData> waits;  ///< one for each type; the latest comes last
    OwnedTimer delayTimer;
    TaskHandle textTask, swordTask;

    BOOST_DESCRIBE_CLASS(LinkServerUI, (UIBase),
                         (panel, waitImage, linkServerText, sword, leftSword, rightSword, buyObject), (), ())
};
