#pragma once

#include "core/time/owned_timer.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class TextDisplayOneByOne;

/// The pages of the island's guide window. The window's parameter is one of them.
enum class MSGuideEnum : int { NpcGuide, WorkerGuide, WorkerIntroduceGuide, EntranceGuide, NpcDialogue };

/// Explains the island, one page at a time. When the player closes a page, the guide that opened the page continues.
class MSGuideUI : public UIBase {
public:
    /// Raised with true when the page `EntranceGuide` opens, and with false when it closes.
    static constinit inline Event<void(bool)> Event_Entrance;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void ClickMaskCallBack();

    MSGuideEnum mSGuideEnum = MSGuideEnum::NpcGuide;
    float waitTime = 2;  ///< seconds until the page can be closed; `EntranceGuide` can be closed at once
    Ref<SceneObject> backGround, commonPanel;
    std::vector<Ref<SceneObject>> pages;  ///< in the order of `MSGuideEnum`
    Ref<Label> titleText, desText, des2Text;
    Ref<TextDisplayOneByOne> npcDialogueText;
    Ref<Button> entranceButton, closeButton;

private:
    void FillPage();
    void OnTap();  ///< handles a tap on the page or beside it
    void OnEntranceButtonClick();

    OwnedTimer timer;

    BOOST_DESCRIBE_CLASS(MSGuideUI, (UIBase),
                         (waitTime, backGround, commonPanel, pages, titleText, desText, des2Text, npcDialogueText,
                          entranceButton, closeButton),
                         (), ())
};
