#pragma once

#include <string>
#include <vector>

#include "config/row.h"
#include "core/time/timer.h"
#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
struct TipsData;

/// The ancient god explains the current chapter, page by page. A press shows the rest of the text that is being typed;
/// another press turns the page.
class AncientGodGuideUICtrl : public UIBase {
public:
    /// Raised when the guides on the board may begin, for example after the explanation.
    static constinit Event<void()> Event_AncientGodGuideUIHide;

    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    int MessageIndex() const { return messageIndex; }
    void SetMessageIndex(int page);

    Ref<SceneObject> dialogueSceneObject;
    Ref<Button> maskButton, leftButton, rightButton, endButton;
    Ref<Label> titleText, megText;
    Ref<Image> icon, leftImage;
    std::vector<Ref<Image>> progressBgImageList, progressImageList;

private:
    int PageCount() const;
    bool IsLastPage() const { return messageIndex >= PageCount() - 1; }
    void ShowDots();
    Task Typewriter(std::string text);
    void RevealButtons();
    void SetButtonsInteractable(bool interactable);
    void HideAllButton();
    void OnMaskClick();
    void Next();
    void Previous();
    void End();

    RowPtr<TipsData> data;
    int messageIndex = 0;
    bool isSkip = false, isCanSkip = false;
    TaskHandle typing;
    DelayAction reveal;

    BOOST_DESCRIBE_CLASS(AncientGodGuideUICtrl, (UIBase),
                         (dialogueSceneObject, maskButton, leftButton, rightButton, endButton, titleText, megText, icon,
                          leftImage, progressBgImageList, progressImageList),
                         (), ())
};
