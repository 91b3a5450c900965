#include "features/shop/monthly_card_model.h"

void MonthlyCardModel::InitSeniorMonthCardData(std::int64_t) {}  // STUB
