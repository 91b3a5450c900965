/*
 * Shows the current sort and filter settings as texts on seven buttons, six of which open a choice
 * list. Wire ties each of these to its list: a click reports an event, shows the list and hides
 * the panel, and the list's close event brings the panel back with new texts. The seventh button
 * turns the sort direction around without a list. The settings live in MonsterIllustrationMsgModel
 * and the panel keeps no copy, so its texts are right only after Refresh.
 */
#include "features/creatures/handbook/monster_sort_ui.h"

#include <algorithm>
#include <array>
#include <span>
#include <string>
#include <vector>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/line_up/sort_choices.h"
#include "map/creatures/looks/creature_display.h"

template class RegisterClass<MonsterSortUI>;

namespace {
constexpr int kDescending = 35002001, kAscending = 35002002;
// The index is the sort rule, so the order must follow the enum: rule 2 shows 35001003.
constexpr std::array kRuleTexts = {35001001, 35001002, 35001003, 35001004};
constexpr std::array kMergeTexts = {35003001, 35003002, 35003003};
// The index is the role minus 1, and the ids are not in sequence: role 1 shows 35005005 and role 4
// shows 35005001.
constexpr std::array kRoleTexts = {35005005, 35005003, 35005004, 35005001, 35005002};

std::string TextAt(std::span<const int> texts, int index) {
    // A negative index becomes a huge unsigned number, so one comparison covers both ends: with
    // three texts, -1 and 3 both give an empty string.
    const auto place = static_cast<std::size_t>(index);
    return place < texts.size() ? L10NMgr::GetText(texts[place]) : "";
}

std::string RarityName(int rarity) {
    constexpr std::array kNames = {"D", "C", "B", "A", "S", "SS", "SSS"};
    // Rarities count from 1: 1 gives D and 7 gives SSS, while 0 and 8 fall outside the array and
    // give an empty name.
    const auto place = static_cast<std::size_t>(rarity - 1);
    return place < kNames.size() ? kNames[place] : "";
}

/// Joins the names of the first `most` values, and adds "..." if there are more: "2,3,4,5,7...".
std::string Summary(const std::vector<int>& values, std::size_t most, const auto& nameOf) {
    std::string text;
    // The comma goes before each name but the first, so none is left at the end. nameOf must
    // return a std::string, because the separator is a plain character pointer and two of those
    // cannot be added.
    for (std::size_t i = 0; i < std::min(values.size(), most); ++i) text += (i > 0 ? "," : "") + nameOf(values[i]);
    return values.size() > most ? text + "..." : text;
}
}  // namespace

void MonsterSortUI::Created() {
    using enum SelfEvent;
    Wire(*sortButton, *monsterSortRuleUI, Sort_OpenMonsterSortOrderUI);
    Wire(*mergeSortButton, *monsterSortMergeUI, Sort_OpenMonsterMergeOrderUI);
    Wire(*sortRaityButton, *monsterSortRaityUI, Sort_OpenMonsterRaityOrderUI);
    Wire(*typeSortButton, *monsterSortMonsterTypeUI, Sort_OpenMonsterTypeOrderUI);
    Wire(*sortChoiceLevelButton, *monsterSortLevelUI, Sort_OpenMonsterLevelOrderUI);
    Wire(*sortYokeButton, *monsterSortYokeUI, Sort_OpenMonsterYokeOrderUI);
    upAnDownSortButton->clicked.Add(this, &MonsterSortUI::TurnAround);
}

void MonsterSortUI::Wire(Button& button, SortChoices& choices, SelfEvent event) {
    // The handler keeps its own copy of the event and a Ref to the list, so each button stays tied
    // to its own pair after Wire returns.
    button.clicked.Add(this, [this, event, opened = Ref<SortChoices>(&choices)] {
        TDGAModel::UserRightEvent(event, "", "");
        opened->ShowUI();
        panel->SetActive(false);
    });
    // One handler serves all lists, because it rewrites every text no matter which list was
    // closed.
    choices.Event_ClosePanel.Add(this, &MonsterSortUI::Event_ClosePanelHandler);
}

void MonsterSortUI::Step(float) {
    if (!WasPressedOutsideSortBox()) return;
    // Switches off the whole object and not just the panel, so a list that is open at this moment
    // keeps its own shown state; ShowUI resets it.
    Object().SetActive(false);
    TDGAModel::UserRightEvent(SelfEvent::Sort_CloseMonsterSortUI, "关闭筛选和排序界面", "");
}

void MonsterSortUI::ShowUI() {
    Object().SetActive(true);
    // Hides any list left open by the last visit, which would otherwise show up together with the
    // panel.
    for (const SortChoices* choices : Object().GetAllBelow<SortChoices>(true)) SetShown(*choices, false);
    Event_ClosePanelHandler();
}

void MonsterSortUI::Event_ClosePanelHandler() {
    panel->SetActive(true);
    Refresh();
}

void MonsterSortUI::TurnAround() {
    TDGAModel::UserRightEvent(SelfEvent::Sort_ClickMonsterSortOrderUI, "", "");
    int& direction = MonsterIllustrationMsgModel::sort().upAndDown;
    // Flips between 1 and -1; any other stored value becomes 1 at the first click.
    direction = direction == 1 ? -1 : 1;
    // Updates only the texts on the buttons; the creatures are put in the new order by the call
    // below.
    Refresh();
    MonsterIllustrationMsgModel::StartNewSort();
}

void MonsterSortUI::Refresh() {
    const MonsterHandBookSort& settings = MonsterIllustrationMsgModel::sort();
    sortButtonText->SetText(TextAt(kRuleTexts, static_cast<int>(settings.sortRule)));
    upAnDownSortButtonText->SetText(L10NMgr::GetText(settings.upAndDown == -1 ? kDescending : kAscending));
    // Merge values start at 1, so 1 shows the first text; 0 becomes index -1 and shows nothing.
    mergeSortButtonText->SetText(TextAt(kMergeTexts, settings.selectMerge - 1));
    // The limit is the list's own size, so rarities are never cut short: {6, 5} reads "SS,S".
    sortRaityButtonText->SetText(Summary(settings.selectRaityList, settings.selectRaityList.size(), RarityName));
    sortChoiceLevelButtonText->SetText(Summary(settings.selectLevelList, 5, [](int level) { return TextOf(level); }));
    // Three roles are shown in full; a fourth one only adds the dots.
    typeSortButtonText->SetText(
        Summary(settings.selectTypeList, 3, [](int role) { return TextAt(kRoleTexts, role - 1); }));
    sortYokeButtonText->SetText(Summary(settings.selectYokeList, 3, BondName));
}
