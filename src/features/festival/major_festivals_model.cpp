#include "features/festival/major_festivals_model.h"

#include "core/currency.h"

static constinit int integral = 0;

static const RegisterCurrency score{
    DMDataID::ActivityScore, {.icon = "League_Currency", .count = MajorFestivalsModel::Integral, .change = [](int n) {
                                  MajorFestivalsModel::SetIntegral(MajorFestivalsModel::Integral() + n);
                              }}};

bool MajorFestivalsModel::IsActivityOpen() {
    return false;
}
int MajorFestivalsModel::GloryMonth() {
    return 1;
}
int MajorFestivalsModel::Integral() {
    return integral;
}
void MajorFestivalsModel::SetIntegral(int score) {
    integral = score;
}
