/*
 * Runs one yes/no dialog that can be shown again and again. OnShow brings back the neutral state,
 * then the caller sets texts, options and callback; a press of either button ends in Answer, which
 * hides the dialog if allowed and passes the choice on. Whatever a setter changes must therefore
 * be undone in OnShow or it carries over to the next question.
 */
#include "ui/dialogs/confirm_ui.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<ConfirmUI>;

void ConfirmUI::OnCreate() {
    UIBase::OnCreate();
    yesButton->clicked.Add(this, &ConfirmUI::YesButtonOnClick);
    noButton->clicked.Add(this, &ConfirmUI::NoButtonOnClick);
    // The layout's position is saved here, before SetNoButtonVisible can move the button, so that
    // OnShow can restore it.
    defaultYesButtonPosition = yesButton->Object().GetRectangle()->AnchoredPosition();
}

void ConfirmUI::OnShow() {
    UIBase::OnShow();
    callback = nullptr;
    // Swapping a second time restores the original faces and sets recommendsNo back to false.
    if (recommendsNo) SwapFaces();
    SetTitleText("");
    for (Label* label : {content.Get(), yesText.Get(), noText.Get()}) label->SetText("");
    autoHideAfterPressButton = true;
    noButton->Object().SetActive(true);
    yesButton->Object().GetRectangle()->SetAnchoredPosition(defaultYesButtonPosition);
}

void ConfirmUI::SetTitleText(std::string_view titleText) {
    title->SetText(titleText);
    title->Object().Parent()->SetActive(!titleText.empty());  // the parent is the plate behind the title
}
void ConfirmUI::SetContentText(std::string_view contentText) {
    content->SetText(contentText);
}
void ConfirmUI::SetYesButtonText(std::string_view yesButtonText) {
    yesText->SetText(yesButtonText);
}
void ConfirmUI::SetNoButtonText(std::string_view noButtonText) {
    noText->SetText(noButtonText);
}

void ConfirmUI::SetNoButtonVisible(bool visible, YesButtonSize yesButtonSize) {
    noButton->Object().SetActive(visible);
    Rectangle& button = *yesButton->Object().GetRectangle();
    // This happens even if the "no" button is visible; only the next OnShow moves the button back.
    button.SetAnchoredX(0);
    Image& image = *yesButton->Object().GetBelow<Image>(true);
    constexpr std::string_view kSprites[] = {"button_S", "button_M", "button_L", "button_XL"};
    // A negative value becomes huge in the cast, so any value outside the four sizes fails this
    // test and keeps the current picture.
    if (const auto size = static_cast<std::size_t>(yesButtonSize); size < std::size(kSprites)) {
        image.SetPicture(UISpriteAtlasMgr::LoadSprite(kSprites[size], ""));
    }
    image.SetNativeSize();
    button.SetSize(image.Object().GetRectangle()->Size());
}

void ConfirmUI::RecommendNo() {
    if (!recommendsNo) SwapFaces();
}

// Exchanges picture, text color and text material between the buttons; their positions, texts and
// answers stay. RecommendNo checks the flag first, because a second swap would cancel the first.
void ConfirmUI::SwapFaces() {
    recommendsNo = !recommendsNo;
    Image &yesFace = *yesButton->Object().Get<Image>(), &noFace = *noButton->Object().Get<Image>();
    const auto picture = yesFace.GetPicture();
    yesFace.SetPicture(noFace.GetPicture());
    noFace.SetPicture(picture);
    const Color color = yesText->GetColor();
    yesText->SetColor(noText->GetColor());
    noText->SetColor(color);
    const auto material = yesText->GetMaterial();
    yesText->SetMaterial(noText->GetMaterial());
    noText->SetMaterial(material);
}

void ConfirmUI::Answer(bool yes) {
    const auto answer = callback;  // copied, because the callback may show the dialog again and replace itself
    // Hiding has to come before the call: if the callback shows the dialog again, a later Hide
    // would close the new question.
    if (autoHideAfterPressButton) Hide();
    if (answer) answer(yes);
}
