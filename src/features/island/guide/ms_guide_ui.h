#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class TextDisplayOneByOne;

/// What the island's guide window explains; its parameter.
enum class MSGuideEnum : int { NpcGuide, WorkerGuide, WorkerIntroduceGuide, EntranceGuide, NpcDialogue };

/// Explains the island, a page at a time. A page can be closed only after a moment, and its guide goes on then.
class MSGuideUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void ClickMaskCallBack();

    MSGuideEnum mSGuideEnum = MSGuideEnum::NpcGuide;
    float waitTime = 2;  ///< seconds
    Ref<SceneObject> backGround, commonPanel;
    std::vector<Ref<SceneObject>> pages;  ///< one for each kind
    Ref<Label> titleText, desText, des2Text;
    Ref<TextDisplayOneByOne> npcDialogueText;
    Ref<Button> entranceButton, closeButton;

private:
    void FillPage();
    void OnTap();  ///< on the page or beside it
    void OnEntranceButtonClick();

    int timer = -1;

    BOOST_DESCRIBE_CLASS(MSGuideUI, (UIBase),
                         (waitTime, backGround, commonPanel, pages, titleText, desText, des2Text, npcDialogueText,
                          entranceButton, closeButton),
                         (), ())
};
