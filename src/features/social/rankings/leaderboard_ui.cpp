/*
 * Runs the ranking window: tabs choose a ranking, a wrapping list shows its rows, and a separate
 * row at the bottom stands in for the player's own. OnCreate connects the events, and ShowRank
 * stores the tab in `selectType` and calls RefreshContent, which sets the row count and scrolls to
 * the top. The list asks for each row through Event_OnRefreshWrapContentItem, which finds the
 * entry by index in LeaderboardModel. Taps in a row come back here as events and open the player
 * popup or raise Event_ShowAlliance.
 */
#include "features/social/rankings/leaderboard_ui.h"

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "features/player/avatars/avatar_component.h"
#include "features/social/foreign_text.h"
#include "features/social/leaderboard_model.h"
#include "features/social/player_msg_data.h"
#include "features/social/rankings/leaderboard_item.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeaderboardUI>;

namespace {

constexpr int kNotLoadedText = 30200016;
constexpr Color kChosenCaption = HexColor(0x7D5526);
// A row this close to the player's own row at the bottom, or closer, may be hidden behind it. In world units.
constexpr float kBehindOwnRow = 1.5f;
constexpr Vec3 kPopupOffset{0.15f, 0, 0};

// Ties a ranking to its button and caption through member pointers, so that OnCreate and ShowRank
// can loop over the tabs instead of naming each one.
struct Tab {
    GameProto::RANK_TYPE type;
    Ref<Button> LeaderboardUI::* button;
    Ref<Label> LeaderboardUI::* caption;
};
constexpr Tab kTabs[] = {{GameProto::RANK_TYPE_SIGN, &LeaderboardUI::handbookBtn, &LeaderboardUI::handbookText},
                         {GameProto::RANK_TYPE_TASK, &LeaderboardUI::taskBtn, &LeaderboardUI::taskText},
                         {GameProto::RANK_TYPE_MONSTER, &LeaderboardUI::monsterBtn, &LeaderboardUI::monsterText},
                         {GameProto::RANK_TYPE_LEVEL, &LeaderboardUI::levelBtn, &LeaderboardUI::levelText}};

/// Returns null if the ranking is not loaded or the index is out of range.
std::shared_ptr<LeaderboardData> EntryAt(GameProto::RANK_TYPE type, int index) {
    const LeaderboardModel::Ranking& rows = LeaderboardModel::RankDic()[type];
    // With 5 rows, index 4 is the last one that gives an entry; -1 and 5 give null.
    if (!LeaderboardModel::InitFinish()[type] || index < 0 || index >= std::ssize(rows)) return nullptr;
    return rows[static_cast<std::size_t>(index)];
}

}  // namespace

void LeaderboardUI::OnCreate() {
    scrollComponent->InitializeWrapContent();
    scrollComponent->Event_OnCreateWrapContentItem.Add(this, &LeaderboardUI::OnCreateWrapContentItem);
    scrollComponent->Event_OnRefreshWrapContentItem.Add(this, &LeaderboardUI::Event_OnRefreshWrapContentItem);
    for (const Tab& tab : kTabs) (this->*tab.button)->clicked.Add(this, [this, type = tab.type] { ShowRank(type); });
    selfInfoItem->Even_ShowAllianceInfo.Add(this, &LeaderboardUI::ShowAllianceInfo);
    LeaderboardModel::Event_RefreshRank.Add(this, [this](GameProto::RANK_TYPE type) {
        // Reacts only while the empty tip is up, that is, while the chosen ranking was still
        // missing. RefreshContent jumps to the top, which would disturb a player who is already
        // scrolling through the list.
        if (type == selectType && emptyTip->IsActive()) RefreshContent();
    });
    selfInfoItem->Object().SetActive(false);
    AnimMgr::PlayRefreshIconAnimation(*refreshTrans);
}

void LeaderboardUI::OnShow() {
    UIBase::OnShow();
    RefreshContent();
}

void LeaderboardUI::Step(float) {
    refreshText->SetText(LeaderboardModel::GetCountDownTime());
}

void LeaderboardUI::ShowRank(int type) {
    // Leaves before anything changes, so an unknown number keeps the current tab.
    if (std::ranges::none_of(kTabs, [type](const Tab& tab) { return tab.type == type; })) return;
    // Ends a scroll that is still running, or it would carry on in the new ranking.
    scrollComponent->ScrollRect()->Stop();
    SoundMgr::PlayClickButton();
    selectType = static_cast<GameProto::RANK_TYPE>(type);
    for (const Tab& tab : kTabs) {
        const bool isChosen = tab.type == selectType;
        Image& plate = *(this->*tab.button)->Object().Get<Image>();
        plate.SetPicture(UISpriteAtlasMgr::LoadSprite(isChosen ? "rank_choose" : "rank_unchoose", ""));
        if (isChosen) (this->*tab.caption)->SetColor(kChosenCaption);
    }
    RefreshContent();
}

void LeaderboardUI::RefreshContent() {
    const bool isLoaded = LeaderboardModel::InitFinish()[selectType];
    if (!isLoaded) ShowToast(kNotLoadedText);
    emptyTip->SetActive(!isLoaded);
    // A ranking that is not loaded gets 0 rows, so that no rows of the previous tab remain.
    scrollComponent->RefreshWrapContent(isLoaded ? static_cast<int>(LeaderboardModel::RankDic()[selectType].size()) : 0,
                                        true);
    scrollComponent->MoveToTargetPosition(0, true);
    RefreshOwnRow();
}

// --- rows

void LeaderboardUI::OnCreateWrapContentItem(SceneObject& row) {
    LeaderboardItem& item = *row.Get<LeaderboardItem>();
    item.Even_ShowAllianceInfo.Add(this, &LeaderboardUI::ShowAllianceInfo);
    item.Event_ShowButtonPanel.Add(this, &LeaderboardUI::ShowButtonPanel);
}

void LeaderboardUI::Event_OnRefreshWrapContentItem(SceneObject& row, int index) {
    // The row still holds its old entry at this point. That does no harm, because RefreshOwnRow
    // looks entries up by index and does not read the data of the list rows.
    RefreshOwnRow();
    if (auto entry = EntryAt(selectType, index)) row.Get<LeaderboardItem>()->SetData(std::move(entry));
}

void LeaderboardUI::RefreshOwnRow() {
    const auto isOwn = [this](const QelWrapContentItem* row) {
        const auto entry = EntryAt(selectType, row->Index());
        return entry && static_cast<int>(entry->info->user_id()) == PlayerModel::Data().UserID();
    };
    // The bottom row needs a loaded ranking, an own entry with player data, and no list row whose
    // index leads to the player's own entry.
    const auto own = LeaderboardModel::InitFinish()[selectType] ? LeaderboardModel::MyRankData()[selectType] : nullptr;
    const bool isShown =
        own && own->info->has_player_data() && std::ranges::none_of(scrollComponent->ItemList(), isOwn);
    const bool wasShown = selfInfoItem->Object().IsActive();
    selfInfoItem->Object().SetActive(isShown);
    // This runs for every row the list refreshes, so the bottom row is filled again only when it
    // has just appeared or its entry is another object.
    if (isShown && (!wasShown || selfInfoItem->Data() != own)) selfInfoItem->SetData(own);
}

// --- the popups that a row opens

void LeaderboardUI::ShowButtonPanel(int index, LeaderboardItem& row) {
    // With the row at y -3.0 and the own row at -4.2, the distance is 1.2, within 1.5, so the list
    // scrolls first. The row with index 0 is not scrolled to.
    const bool isLow = std::abs(row.Object().Position().y - selfInfoItem->Object().Position().y) <= kBehindOwnRow;
    Tween scrolling = isLow && index >= 1 ? scrollComponent->MoveToTargetPositionAnimated(index, true) : Tween();
    // An empty Tween means that there is nothing to wait for, so the popup opens at once.
    if (!scrolling) return ShowMsg(row);
    scrolling.OnComplete([this, index] {
        // The list reuses its row objects, so after scrolling `row` could show someone else. The
        // item is therefore looked up again by index, and the popup is dropped if another window
        // has come up meanwhile.
        const auto* arrived = dynamic_cast<const LeaderboardItem*>(scrollComponent->GetItem(index));
        if (arrived && UIMgr::CurrentUI() == this) ShowMsg(*arrived);
    });
}

void LeaderboardUI::ShowMsg(const LeaderboardItem& row) {
    if (!row.Data() || row.IsOwn()) return;
    const GameProto::Rank_info& info = *row.Data()->info;
    UIMgr::ShowUI("PlayerMsgUI", PlayerMsgData{.postion = row.avatarComponent->Object().Position() + kPopupOffset,
                                               .userName = TameName(info.player_data().name(), true),
                                               .userId = static_cast<int>(info.user_id()),
                                               .rank = row.Data()->displayRanking});
}

void LeaderboardUI::ShowAllianceInfo(const LeaderboardData& data) {
    Event_ShowAlliance(static_cast<int>(data.info->player_data().alliance_id()));
}
