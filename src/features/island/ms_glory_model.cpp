#include "features/island/ms_glory_model.h"

#include "core/player/currency.h"

constinit int MSGloryModel::SeallockId = 0;

static const RegisterCurrency experience{
    DMDataID::MSExp,
    {.icon = "prestige_icon", .count = MSGloryModel::Exp, .change = MSGloryModel::AddExp, .isPrice = false}};

int MSGloryModel::Exp() {
    return 0;  // STUB
}
void MSGloryModel::AddExp(int) {}  // STUB

int MSGloryModel::GloryLevel() {
    return 0;  // STUB
}
