/*
 * Presents a list of texts as pages and types each one out piece by piece. OnShow picks the row,
 * and every page change then goes through SetMessageIndex, which cancels what the previous page
 * left running, fills in the picture and dots and starts Typewriter. Step records a press in
 * isSkip, which either makes Typewriter show the full text or lets OnMaskClick turn the page.
 * Presses count only after RevealButtons has set isCanSkip. End closes the window and raises the
 * static event.
 */
#include "features/chapters/scene/ancient_god_guide_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/text.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<AncientGodGuideUICtrl>;

constinit Event<void()> AncientGodGuideUICtrl::Event_AncientGodGuideUIHide;

namespace {

constexpr Color kMaskColor{0.09803922f, 0.1254902f, 0.16862746f, 0.7019608f};
constexpr int kLastReportedPage = 4;
constexpr Vec2 kLargestPicture{240, 240};

}  // namespace

void AncientGodGuideUICtrl::OnCreate() {
    maskButton->clicked.Add(this, &AncientGodGuideUICtrl::OnMaskClick);
    leftButton->clicked.Add(this, &AncientGodGuideUICtrl::Previous);
    rightButton->clicked.Add(this, &AncientGodGuideUICtrl::Next);
    endButton->clicked.Add(this, &AncientGodGuideUICtrl::End);
}

void AncientGodGuideUICtrl::OnShow() {
    UIBase::OnShow();
    TDGAModel::ChapterAutoGuideEvent("GUIDE_Chapter_{0}_God_Guide_1");
    TransformExpansion::PlayUIAnimation(*dialogueSceneObject, UIAnimationEnum::Appear)
        .SetMaskColor(kMaskColor)
        .SetMaskAlphaIntervalValue(0, kMaskColor.a)
        .SetMaskCallBack([this] { OnMaskClick(); });
    // The row must be set before SetMessageIndex, because PageCount and the page itself read from
    // it.
    data = ChapterModel::CurChapterTips();
    // a chapter without its own tips shows the general ones
    if (!data) data = ChapterModel::TipsTableDataList().at(0);
    SetMessageIndex(0);
    titleText->SetText(L10NMgr::GetText(data->title));
}

void AncientGodGuideUICtrl::Step(float) {
    if (isCanSkip && PrimaryPointer::WasPressed()) isSkip = true;
}

// --- a page

int AncientGodGuideUICtrl::PageCount() const {
    return static_cast<int>(data->desList.size());
}

void AncientGodGuideUICtrl::SetMessageIndex(int page) {
    // Also removes the reveal timer of the previous page, which could otherwise bring the buttons
    // back too early on this one.
    HideAllButton();
    typing.Stop();
    messageIndex = page;
    megText->SetText("");
    // With an empty list, page 0 is already past the end (0 >= 0). IsLastPage is then true as well
    // (0 >= -1), so RevealButtons offers the end button alone.
    if (page >= PageCount()) {
        Debug::LogError("致命错误：文本列表为空~！！ 需要进行补全！！！");
        RevealButtons();  // lets the player close the window
        return SetButtonsInteractable(true);
    }
    const auto index = static_cast<std::size_t>(page);
    // The icon list may be shorter than the text list; pages beyond its end have no picture.
    const std::string_view picture = index < data->icon.size() ? std::string_view(data->icon[index]) : "";
    icon->SetEnabled(!picture.empty());
    if (!picture.empty()) {
        UIUtil::SetSpritePreserveAspectAndSize(*icon, UISpriteAtlasMgr::LoadSprite(picture, ""), kLargestPicture);
    }
    leftImage->SetColor({1, 1, 1, page == 0 ? 0.5f : 1});
    ShowDots();
    std::string text = L10NMgr::GetText(data->desList[index]);
    if (text.find("{0}") != text.npos) text = Format(text, PlayerModel::Data().UserName());
    typing = StartTask(*this, Typewriter(std::move(text)));
}

void AncientGodGuideUICtrl::ShowDots() {
    for (int page = 0; page < std::ssize(progressImageList); ++page) {
        const auto index = static_cast<std::size_t>(page);
        // With 3 pages the first 3 backgrounds are shown, but only the current page's mark. The
        // background list needs at least as many entries as the mark list.
        progressBgImageList.at(index)->Object().SetActive(page < PageCount());
        SceneObject& mark = progressImageList[index]->Object();
        mark.SetActive(page == messageIndex);
        if (page == messageIndex)
            Sequence::Start().Append(TweenScale(mark, 1.1f, 0.1f)).Append(TweenScale(mark, 1, 0.1f));
    }
}

// The text is passed by value so that it lives in the coroutine's frame across the waits; a
// reference to the caller's string would dangle.
Task AncientGodGuideUICtrl::Typewriter(std::string text) {
    reveal = Timer::AddDelayFunc(0.2f, {this, &AncientGodGuideUICtrl::RevealButtons});
    for (std::size_t typed = 0; typed < text.size() && !std::exchange(isSkip, false);) {
        typed = EndOfNextPiece(text, typed);
        megText->SetText(std::string_view(text).substr(0, typed));
        co_await WaitSeconds(0.05f);
    }
    megText->SetText(text);
    SetButtonsInteractable(true);
}

// --- the buttons

void AncientGodGuideUICtrl::RevealButtons() {
    isCanSkip = true;
    // The left button is missing only on a single page: page 0 of 3 shows it dimmed, page 0 of 1
    // does not show it.
    leftButton->Object().SetActive(!IsLastPage() || messageIndex > 0);
    rightButton->Object().SetActive(!IsLastPage());
    endButton->Object().SetActive(IsLastPage());
}

void AncientGodGuideUICtrl::SetButtonsInteractable(bool interactable) {
    for (const Ref<Button>& button : {leftButton, rightButton, endButton}) button->SetInteractable(interactable);
}

void AncientGodGuideUICtrl::HideAllButton() {
    Timer::Remove(reveal);
    isCanSkip = isSkip = false;
    SetButtonsInteractable(false);
    for (const Ref<Button>& button : {leftButton, rightButton, endButton}) button->Object().SetActive(false);
}

void AncientGodGuideUICtrl::OnMaskClick() {
    if (!isSkip || typing.IsRunning()) return;
    if (IsLastPage()) return End();
    Next();
}

void AncientGodGuideUICtrl::Next() {
    // OnShow has reported page 1, so leaving index 0 reports 2 and leaving index 4 reports 6;
    // later pages are not reported.
    if (messageIndex <= kLastReportedPage) {
        TDGAModel::ChapterAutoGuideEvent("GUIDE_Chapter_{0}_God_Guide_" + TextOf(messageIndex + 2));
    }
    SetMessageIndex(messageIndex + 1);
}

void AncientGodGuideUICtrl::Previous() {
    if (messageIndex > 0) SetMessageIndex(messageIndex - 1);
}

void AncientGodGuideUICtrl::End() {
    TDGAModel::ChapterAutoGuideEvent("GUIDE_Chapter_{0}_God_Guide_End");
    HideAllButton();
    Hide();
    Event_AncientGodGuideUIHide();
}
