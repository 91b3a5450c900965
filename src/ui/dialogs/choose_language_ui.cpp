/*
 * Fills a scrolling list with languages and reports the one the player taps. The window wires up
 * the list once, when it is created. Each refresh then sets the purpose, the callback and the
 * languages before it asks the list for rows. A tap travels from the row's button through the
 * row's event to the window, which runs the callback and hides.
 */
#include "ui/dialogs/choose_language_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<LanguageItem>;
template class RegisterClass<ChooseLanguageUI>;

void LanguageItem::Created() {
    QelWrapContentItem::Created();
    // Reads the field at the time of the tap, so a row that was filled again reports the language
    // it shows now.
    chooseLanguage->clicked.Add({this, [this] { Event_ChooseLanguage(language); }});
}

void LanguageItem::Show(LanguageTypeEnum newLanguage, LanguageChoose purpose) {
    language = newLanguage;
    countryIcon->SetPicture(L10NMgr::GetCountryIcon(language));
    languageName->SetText(L10NMgr::GetCountryName(language));
    // Set on every fill, because a row may have shown another language before. For an alliance no
    // row is marked.
    mask->SetActive(purpose == LanguageChoose::Game && language == L10NMgr::SavedLanguageType());
}

void ChooseLanguageUI::OnCreate() {
    UIBase::OnCreate();
    scrollComponent->InitializeWrapContent();
    // Connects a row when it is created, not when it is filled, so scrolling does not repeat the
    // connection.
    scrollComponent->Event_OnCreateWrapContentItem.Add({this, [this](SceneObject& row) {
                                                            row.Get<LanguageItem>()->Event_ChooseLanguage.Set(
                                                                {this, &ChooseLanguageUI::ChooseLanguage});
                                                        }});
    scrollComponent->Event_OnRefreshWrapContentItem.Add(this, &ChooseLanguageUI::FillRow);
}

// The purpose decides both the title and the choice of languages: the game offers only the valid
// ones, an alliance the whole list.
void ChooseLanguageUI::RefreshUI(LanguageChoose purpose, Callback whenChosen) {
    constexpr int kChooseForGame = 27800068, kChooseForAlliance = 25800011;
    const bool isForGame = purpose == LanguageChoose::Game;
    currentChoose = purpose;
    callback = std::move(whenChosen);
    title->SetText(L10NMgr::GetText(isForGame ? kChooseForGame : kChooseForAlliance));
    languages = isForGame ? L10NMgr::ValidLanguageList() : L10NMgr::AllLanguageList();
    // Must come after the purpose and the languages are stored, since filling a row reads both.
    scrollComponent->RefreshWrapContent(static_cast<int>(languages.size()), true);
    TransformExpansion::PlayUIAnimation(*outLineTran, UIAnimationEnum::Appear).SetMaskEnable(false);
}

void ChooseLanguageUI::FillRow(SceneObject& row, int index) {
    // The index must lie within the current list, as `at` throws if it does not.
    row.Get<LanguageItem>()->Show(languages.at(index), currentChoose);
}

void ChooseLanguageUI::ChooseLanguage(LanguageTypeEnum language) {
    // The callback may be empty, in which case a tap just closes the window. It runs before the
    // window is hidden.
    if (callback) callback(language);
    Hide();
}
