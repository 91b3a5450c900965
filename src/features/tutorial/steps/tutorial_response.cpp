/*
 * Types out a dialogue's text piece by piece and handles its buttons for the next and previous
 * step. `StartPlayAnimation` begins the typing, `Step` advances it, and it ends by itself or by a
 * tap through `ImageDown`. Both ways lead to `FinishTyping`, which offers the buttons and raises
 * `Event_CanStop`. `TuorialCircleArry` listens to that event to show its own button, and it also
 * draws the row of page dots.
 */
#include "features/tutorial/steps/tutorial_response.h"

#include "account/analytics/tdga_model.h"
#include "engine/base/text.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "storage/player_profile.h"

template class RegisterClass<TutorialResponse>;
template class RegisterClass<TuorialCircleArry>;
template class RegisterClass<TutorialUIItemData>;

namespace {

constexpr float kSecondsPerCharacter = 0.05f, kSecondsBeforeTap = 0.2f;

// Returns the byte offset after each piece, so that cutting the text there never splits one. If
// "Hi!" has three pieces, the result is {1, 2, 3}. An empty text has no stops.
std::vector<std::size_t> StopsOf(std::string_view text) {
    std::vector<std::size_t> stops;
    for (std::size_t at = 0; at < text.size(); stops.push_back(at)) at = EndOfNextPiece(text, at);
    return stops;
}

}  // namespace

void TutorialResponse::Created() {
    // The saved flag makes sure that the event is reported only the first time.
    if (PlayerProfile::LoadFristTutorialUIOpen() == 0) {
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_TUTORIAL_UI_OPEN, "");
        PlayerProfile::SaveFristTutorialUIOpen(1);
    }
    for (const auto& button : NextList) button->clicked.Add(this, &TutorialResponse::NextStep);
    for (const auto& button : PreviousList) button->clicked.Add(this, &TutorialResponse::PreviousStep);
}

void TutorialResponse::StartPlayAnimation() {
    // Must come first, because it also clears `isTyping`, which is set again below.
    OverAnimation();
    image->SetActive(true);
    stops = StopsOf(data->showDialogue);
    typingTime = 0;
    isTyping = true;
}

void TutorialResponse::Step(float seconds) {
    if (!isTyping) return;
    typingTime += seconds;
    const auto typed = static_cast<std::size_t>(typingTime / kSecondsPerCharacter);
    // The first piece shows at once. After 0.12 seconds, `typed` is 2, so the text is cut at the
    // third stop.
    if (typed < stops.size()) return megText->SetText(data->showDialogue.substr(0, stops[typed]));
    // A short text waits here: two pieces are done after 0.1 seconds, but the buttons appear only
    // after 0.2.
    if (typingTime >= kSecondsBeforeTap) FinishTyping();
}

void TutorialResponse::ImageDown() {
    // A tap completes the text but does not go to the next step. Taps in the first 0.2 seconds are
    // ignored.
    if (isTyping && typingTime >= kSecondsBeforeTap) FinishTyping();
}

void TutorialResponse::FinishTyping() {
    isTyping = false;
    megText->SetText(data->showDialogue);
    image->SetActive(false);
    Event_CanStop();
    OfferButtons(true);
}

void TutorialResponse::OverAnimation() {
    isTyping = false;
    megText->SetText("");
    OfferButtons(false);
}

void TutorialResponse::OfferButtons(bool areOffered) {
    for (const auto* buttons : {&NextList, &PreviousList}) {
        for (const auto& button : *buttons) {
            // The buttons stay active but are transparent and cannot be pressed. A button without
            // an `AlphaGroup` gets one here.
            button->Object().GetOrAdd<AlphaGroup>().SetAlpha(areOffered ? 1 : 0);
            button->SetInteractable(areOffered);
        }
    }
}

void TutorialResponse::NextStep() {
    // The old text is cleared and the flag is set before the step changes. If the new step started
    // typing during the call, clearing afterwards would stop it.
    OverAnimation();
    TutorialUIModel::playUIAnimation = true;
    GuideProgress::NextStep(data->intervalId, data->tutorialId);
}

void TutorialResponse::PreviousStep() {
    OverAnimation();
    TutorialUIModel::playUIAnimation = false;
    TutorialModel::PreviousStep(data->intervalId, data->tutorialId);
}

void TuorialCircleArry::Created() {
    TutorialResponse::Event_CanStop.Add({this, [this] {
                                             if (!alpaLeftButton) return;
                                             alpaLeftButton->SetActive(true);
                                             alpaLeftButton->Get<Image>()->SetColor({1, 1, 1, 0.5f});
                                         }});
}

void TuorialCircleArry::ShowSchedule(int targetIndex, int maxIndex) {
    int page = 0;
    for (const auto& dot : list) {
        // Pages count from 1. With five dots, page 2 of 3 shows the first three dots, and the
        // second one is marked and grows briefly.
        dot->SetActive(++page <= maxIndex);
        dot->Child("Image")->SetActive(page == targetIndex);
        if (page == targetIndex)
            Sequence::Start().Append(TweenScale(*dot, 1.1f, 0.1f)).Append(TweenScale(*dot, 1.0f, 0.1f));
    }
    // Hidden until `Event_CanStop` reports that the text is complete.
    if (maxIndex != 0 && alpaLeftButton) alpaLeftButton->SetActive(false);
}
