// The part of `PlayerProfile` that stores how the list of creatures is sorted.

#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "storage/saved_record.h"

static constexpr std::string_view kMonsterSort = "MonsterSort_{0}";

void PlayerProfile::SaveMonsterSort(const MonsterHandBookSort& sort) {
    SaveRecord(kMonsterSort, sort);
}
std::shared_ptr<MonsterHandBookSort> PlayerProfile::LoadMonsterSort() {
    return LoadOrMake<MonsterHandBookSort>(kMonsterSort);
}
