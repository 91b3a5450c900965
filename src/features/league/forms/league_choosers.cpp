/*
 * Lets the player pick a badge or a joining condition from a popup list. `LeagueChooser` controls
 * the order of marking, showing and reporting, while the two panels supply the entries and the
 * marks, both of which live in `LeagueModel`. A tap goes through `Choose`, which hands the index
 * to the callback given to `ShowUI`.
 */
#include "features/league/forms/league_choosers.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<LeagueIconItem>;
template class RegisterClass<LeagueConditionItem>;
template class RegisterClass<LeagueChooser>;
template class RegisterClass<EditLeagueIconPanel>;
template class RegisterClass<EditLeagueConditionPanel>;

void LeagueIconItem::Show(const LeagueIconItemData& data) {
    badgeImage->SetPicture(data.sprite);
    chosenMark->SetActive(data.IsSelected);
}

void LeagueConditionItem::Show(const LeagueConditionItemData& data) {
    trophyIcon->SetActive(data.ConditionValue > 0);
    describeText->SetText(data.Describe);
    chosenMark->SetActive(data.IsSelected);
}

void LeagueChooser::ShowUI(int index, std::function<void(int)> chosen) {
    callback = std::move(chosen);
    // The old mark has to go first: if both indexes are equal, the opposite order would leave the
    // entry unmarked.
    Mark(std::exchange(currentIndex, index), false);
    Mark(index, true);
    Appear();
    // Follows the marking so that the entries are fetched with the new selection.
    Fill();
}

void LeagueChooser::Choose(int index) {
    // The new entry is not marked here; the next `ShowUI` does that with the index it is given.
    Mark(std::exchange(currentIndex, index), false);
    Hide();
    // Needs a preceding `ShowUI`, because calling an empty `std::function` throws.
    callback(index);
}

void EditLeagueIconPanel::Initialize() {
    icons.OnClick(&LeagueIconItem::itemButton, [this](const LeagueIconItemData& icon) { Choose(icon.Index); });
    icons.Bind(*choiceList);
}

void EditLeagueIconPanel::Mark(int index, bool isSelected) {
    LeagueModel::SelectIcon(index, isSelected);
}

void EditLeagueIconPanel::Fill() {
    icons.Show(LeagueModel::IconList());
}

void EditLeagueConditionPanel::Initialize() {
    conditions.OnClick(&LeagueConditionItem::itemButton, [this](const LeagueConditionItemData& condition) {
        // Finds the index from type and value, the same way the form does when it opens this list.
        Choose(LeagueModel::GetConditionIndex(condition.ConditionType, condition.ConditionValue));
    });
    conditions.Bind(*choiceList);
}

void EditLeagueConditionPanel::Mark(int index, bool isSelected) {
    LeagueModel::SelectCondition(index, isSelected);
}

void EditLeagueConditionPanel::Fill() {
    conditions.Show(LeagueModel::ConditionList());
}
