#include "features/festival/major_festivals_model.h"

#include "core/player/currency.h"

static constinit int integral = 0;

static const RegisterCurrency score{
    DMDataID::ActivityScore,
    {.icon = "League_Currency", .count = MajorFestivalsModel::Integral, .change = MajorFestivalsModel::AddEventScore}};

bool MajorFestivalsModel::IsActivityOpen() {
    return false;  // STUB
}
int MajorFestivalsModel::GloryMonth() {
    return 1;  // STUB
}
int MajorFestivalsModel::Integral() {
    return integral;
}
void MajorFestivalsModel::SetIntegral(int score) {
    integral = score;
}

void MajorFestivalsModel::AddEventScore(int value) {
    SetIntegral(Integral() + value);
}

void MajorFestivalsModel::RequestAddMajorIntegral(const TapEventData&, Callback) {}  // STUB
constinit int MajorFestivalsModel::FestivalsLevel = 0;
constinit Event<void(int)> MajorFestivalsModel::Event_MajorFestivalsLevel;
constinit bool MajorFestivalsModel::CatButlerSwitch = false;
constinit bool MajorFestivalsModel::OpenChestSwitchState = false;

void MajorFestivalsModel::CatButlerSwitchChanged() {}  // STUB

void MajorFestivalsModel::CatButlerOpenSwitch() {
    CatButlerSwitch = true;
}

void MajorFestivalsModel::CatButlerCloseSwitch() {
    CatButlerSwitch = false;
}

void MajorFestivalsModel::StopAutoMerge() {
    CatButlerSwitch = OpenChestSwitchState = false;
}
