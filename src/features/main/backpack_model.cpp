/*
 * Makes special items of the backpack available as currencies. Each entry in `currencies` ties an
 * item id to an icon and to functions that read and change its count through `BackpackModel`.
 */
#include "features/main/backpack_model.h"

#include "core/player/currency.h"

namespace {
// Because the id is a template argument, each item gets its own function without an id parameter,
// which `SpecialItem` can store in `Currency`.
template <DMDataID id>
int Held() {
    return BackpackModel::GetCount(static_cast<int>(id));
}
template <DMDataID id>
void Add(int count) {
    BackpackModel::ChangeCount(static_cast<int>(id), count);
}
template <DMDataID id>
constexpr Currency SpecialItem(std::string_view icon, bool isPrice = true) {
    return {.icon = icon, .count = Held<id>, .change = Add<id>, .isPrice = isPrice};
}

using enum DMDataID;
const RegisterCurrency currencies[] = {
    {EvolutionaryMaterial, SpecialItem<EvolutionaryMaterial>("special_item_icon_9")},
    {Chip, SpecialItem<Chip>("special_item_icon_10")},
    {UnionCurrency, SpecialItem<UnionCurrency>("League_Currency")},
    {AnniversaryCurrency, SpecialItem<AnniversaryCurrency>("icon_anniversary_currency", false)},
};
}  // namespace

int BackpackModel::GetCount(int) {
    return 0;  // STUB
}
void BackpackModel::ChangeCount(int, int) {}                          // STUB
void BackpackModel::BackPackArticleAdd(int, int, Vec3, int, bool) {}  // STUB

void BackpackModel::BackPackAddNoCheck(int, int, Vec3, int, bool) {}  // STUB

void BackpackModel::LoadGameDataFromServer() {}  // STUB
