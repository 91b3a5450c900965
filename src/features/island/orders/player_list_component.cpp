/*
 * Shows the islanders of the handbook as a list, with details of the selected one. Showing the
 * list selects its first entry, and each selection leads to `RefreshPlayerMsg` through the event
 * connected in `Init`, so `Init` must run first. The handbook's lock state then decides between
 * the level panel and the line of objects to merge.
 */
#include "features/island/orders/player_list_component.h"

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"
#include "features/island/ms_npc_model.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/progress_bar.h"

template class RegisterClass<MSPlayerMsgItem>;
template class RegisterClass<PlayerLockItem>;
template class RegisterClass<PlayerListComponent>;

namespace {
constexpr int kLevel = 33800009, kHighestLevel = 33800012;
}

void MSPlayerMsgItem::Show(const MSHandBookData& chain) {
    // The last two digits of an id are the level and the rest is the type: 50103 gives type 501
    // and first level 50101. The chain must not be empty, because its last entry is read.
    const int type = chain.subList.back().id / 100, firstLevel = type * 100 + 1;
    const bool livesHere = MSNpcModel::GetPlayerData(type) && !chain.AllLock();
    desText->SetText(ComUtil::GetNameForId(firstLevel));
    playerIconImage->SetPicture(island::Sprite(Format("role_button_{0}{1}", firstLevel, livesHere ? "" : "_1")));
}

void PlayerLockItem::Init(const MSHandBookSubData& entry, bool isLast, bool endsLine) {
    subItem->RefreshUI(entry.id, 0, false);
    subItem->cell->SetGray(entry.lockState);
    subItem->cell->SetClaimable(isLast);
    arrow->SetActive(!endsLine);
}

void PlayerListComponent::Init() {
    chains.Bind(*wrapContent);
    chains.selected.Add(this, &PlayerListComponent::RefreshPlayerMsg);
}

void PlayerListComponent::RefreshContent() {
    // Hides both panels, so that nothing from an earlier selection stays visible until
    // `RefreshPlayerMsg` chooses one.
    playerLockMsg->SetActive(false);
    playerUnLockMsg->SetActive(false);
    chains.Show(MSHandBookModel::ChainsOf(MSHandBookEnum::Player));
    chains.Select(0);
}

void PlayerListComponent::RefreshPlayerMsg(const MSHandBookData& chain) {
    const auto [isUnlocked, entry] = MSHandBookModel::GetNpcLockState(chain);
    playerLockMsg->SetActive(!isUnlocked);
    playerUnLockMsg->SetActive(isUnlocked);
    // The code below dereferences `entry`, so an unlocked chain must come with an entry. A locked
    // chain may have none.
    if (!isUnlocked) return SetPlayerLock(chain);

    const auto npc = MSNpcModel::GetPlayerData(entry->id / 100);
    // Without data for the islander, the page falls back to the handbook entry, level 1 and no
    // experience.
    const int id = npc ? npc->npcId : entry->id, exp = npc ? npc->exp : 0;
    const auto level = TableDataMgr::GetSingleCharacterDate(id);
    const auto object = TableDataMgr::GetSingleMapObjectData(id);
    // 0 stands for the highest level: the text then says so instead of showing a fraction such as
    // 30/50. A missing row has the same effect.
    const int needExp = level ? level->needExp : 0;
    playerLevelText->SetText(Format(L10NMgr::GetText(kLevel), npc ? npc->level : 1));
    playerMsgDeslText->SetText(object ? L10NMgr::GetText(object->describe) : "");
    playerLevelprogressText->SetText(needExp != 0 ? Format("{0}/{1}", exp, needExp) : L10NMgr::GetText(kHighestLevel));
    expslider->Show(exp, needExp);
    playerBackGround->SetPicture(island::Sprite(Format("role_{0}", entry->id)));
}

void PlayerListComponent::SetPlayerLock(const MSHandBookData& chain) {
    constexpr std::size_t kPerLine = 4;  // must match the layout
    const MSHandBookSubData* islander = MSHandBookModel::GetNpcLockState(chain).second;
    // `islander` points into `subList`, so the subtraction gives its index. An islander at index 5
    // yields 6 stages, and later entries are left out. Without an islander, the whole chain is
    // shown.
    const std::size_t count = islander ? islander - chain.subList.data() + 1 : chain.subList.size();
    const auto stages = ShowCopies(*playerLockItem, count);
    // Counting from 1 makes the modulo find the line ends: with 6 stages, numbers 4 and 6 have no
    // arrow.
    for (std::size_t number = 1; number <= count; ++number) {
        const bool isLast = number == count;
        stages[number - 1]->Init(chain.subList[number - 1], isLast, isLast || number % kPerLine == 0);
    }
}
