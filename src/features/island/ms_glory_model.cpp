#include "features/island/ms_glory_model.h"

#include "config/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/currency.h"

constinit int MSGloryModel::SeallockId = 0;

static const RegisterCurrency experience{
    DMDataID::MSExp,
    {.icon = "prestige_icon", .count = MSGloryModel::Exp, .change = MSGloryModel::AddExp, .isPrice = false}};

int MSGloryModel::MaxLevel() {
    return static_cast<int>(TableDataMgr::GetAllRenownDatas().size());
}

int MSGloryModel::MaxExp() {
    const auto row = TableDataMgr::GetSingleRenownData(gloryLevel);
    return row ? row->exp : 0;
}

// STUB: without the rule of the last level and the analytics
void MSGloryModel::AddExp(int count) {
    const int from = gloryLevel;
    for (exp += count; exp >= MaxExp() && gloryLevel < MaxLevel(); ++gloryLevel) exp -= MaxExp();
    if (gloryLevel != from) Event_LevelChange(from, gloryLevel);
    Event_ExpChange();
}
