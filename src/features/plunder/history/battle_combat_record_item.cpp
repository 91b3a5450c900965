/*
 * Shows one past raid as a row of the combat record: the other player, the line-up, the result and
 * the button to fight again. SetData takes the record and fills the row, or shows only empty slots
 * if there is none. The list that is open decides whose army and which button text appear.
 * `win_flag` settles a record: it greys the button, hides the price and stops the tap.
 */
#include "features/plunder/history/battle_combat_record_item.h"

#include "account/web/text_filter.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/player/avatars/avatar_component.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/window/raid_start.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"

template class RegisterClass<BattleCombatRecordItem>;

namespace {
constexpr std::size_t kSlots = 5;

// Turns spaces into no-break spaces, so the label does not wrap a name at them. Going byte by byte
// is fine for UTF-8, where the byte of a space never occurs inside a longer character.
std::string OnOneLine(std::string_view name) {
    std::string joined;
    for (const char letter : name) joined += letter == ' ' ? std::string("\u00A0") : std::string(1, letter);
    return joined;
}

bool ShowsDefences() {
    // Read from the shared model each time, not kept in the row, so a row must be filled again
    // after the list changes.
    return PlunderBattleCombatRecordModel::currentState == BattleCombatRecordEnum::Defence;
}
}  // namespace

void BattleCombatRecordItem::Created() {
    attackAgainButton->clicked.Add(this, &BattleCombatRecordItem::OnAttackAgainButtonClick);
}

void BattleCombatRecordItem::SetData(Record record) {
    data = std::move(record);
    if (data) return Init();
    // Only the portraits are reset here; the texts and the other pictures keep what they showed
    // before.
    for (CreaturePortrait* slot : ShowCopies(*portrait, kSlots)) slot->ShowEmpty();
}

void BattleCombatRecordItem::Init() {
    const GameProto::Player_data& player = data->player_data();
    // A start time ahead of this clock gives a negative age, which is raised to 0 below: a raid
    // stamped 1005 and shown at 1000 gives -5 and counts as just now.
    const double age = TimerMgr::GetSeconds() - static_cast<double>(data->start_time());
    plunderScoreText->SetText(TextOf(data->trophy()));
    plunderTimerText->SetText(GlobalVariable::GetPlunderTimeStr(static_cast<float>(std::max(age, 0.0))));
    platerNameText->SetText(TextFilter::FilterBlockWords(OnOneLine(player.name()), true));
    avatarComponent->ShowAvatar(player.icon(), player.url_icon(), static_cast<int>(data->level()));

    const GameProto::Plunder_army_data& armies = data->army_data();
    // The row shows the other player's side: in the list of defences that is the army that
    // attacked, otherwise the one that defended.
    const auto& army = ShowsDefences() ? armies.attack_army() : armies.defense_army();
    int place = 0;
    for (CreaturePortrait* slot : ShowCopies(*portrait, kSlots)) {
        slot->ShowOfOtherPlayer(army, place++, armies.skin_map());
    }
    ShowResult();
    ShowPrice();
}

void BattleCombatRecordItem::ShowResult() {
    constexpr int kWon = 30000003, kLost = 30000004, kRevenge = 30000005, kAttackAgain = 30000006;
    constexpr Color kSettled = HexColor(0xF2F3E4), kOpen = HexColor(0xFE5E5E);
    addPlunderScoreText->SetText(TextOf(data->trophy_change()));
    // These colours tell whether the matter is settled, not who won this raid: a lost one that was
    // avenged later also gets kSettled.
    addPlunderScoreText->SetColor(data->win_flag() ? kSettled : kOpen);
    attackAgainText->SetText(L10NMgr::GetText(ShowsDefences() ? kRevenge : kAttackAgain));
    ButtonAnimation->SetColor(data->win_flag() ? Grey : Nromol);

    // Do not use `win_flag` here: winning a later raid against the same player also sets it.
    const bool gained = data->trophy_change() >= 1;
    // Only a gain of at least 1 counts as won, so a change of 0 shows the picture and text of a
    // defeat.
    winOrFailImage->SetPicture(
        UISpriteAtlasMgr::LoadSprite(gained ? "battle_win_bg" : "battle_failed_bg", AtlasDef::Invade));
    winOrFailText->SetText(L10NMgr::GetText(gained ? kWon : kLost));
}

void BattleCombatRecordItem::ShowPrice() {
    // The price appears only if the fight is still open, the record is not marked with `ai_flag`
    // and no free raid is left. With one free raid left it stays hidden.
    const bool canBeFought = !data->win_flag() && !data->ai_flag();
    priceText->Object().SetActive(canBeFought && PlunderInitialPromptUIModel::PlunderFreeTimes() < 1);
    priceText->SetText(ComUtil::GetStringAdd(ComUtil::Expression_Gold, " ", RaidStart::PLUNDER_COST_COUNT));
}

void BattleCombatRecordItem::OnAttackAgainButtonClick() {
    // An empty row keeps its button, so a tap without a record must end here before the data is
    // read.
    if (!data) return;
    // The button is only coloured grey, not disabled, so a settled record has to be turned away
    // here. A row without a handler ends the same way.
    if (data->win_flag() || !Event_OnAttackAgainButtonClick.HasHandlers()) return Debug::Log("已经掠夺过该物体");
    Event_OnAttackAgainButtonClick(*data);
}
