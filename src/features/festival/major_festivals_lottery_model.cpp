#include "features/festival/major_festivals_lottery_model.h"

#include "core/player/currency.h"
#include "features/festival/major_festivals_model.h"

static constinit int ticketMount = 0;

static const RegisterCurrency tickets{
    DMDataID::ActivityTicket,
    {.icon = "4_{0:D2}",
     .iconNumber = MajorFestivalsModel::GloryMonth,
     .count = MajorFestivalsLotteryModel::TicketMount,
     .change = [](int n) { MajorFestivalsLotteryModel::SetTicketMount(MajorFestivalsLotteryModel::TicketMount() + n); },
     .isOpen = MajorFestivalsModel::IsActivityOpen}};

int MajorFestivalsLotteryModel::TicketMount() {
    return ticketMount;
}
void MajorFestivalsLotteryModel::SetTicketMount(int count) {
    ticketMount = count;
}
constinit Event<void()> MajorFestivalsLotteryModel::Event_StageRewardReciveCountChange;

int MajorFestivalsLotteryModel::LotteryCount() {
    return 0;  // STUB
}
int MajorFestivalsLotteryModel::StageReceivedCount() {
    return 0;  // STUB
}
int MajorFestivalsLotteryModel::RemainMount() {
    return 0;  // STUB
}
void MajorFestivalsLotteryModel::RequestGetTicket(MapObject&, int) {}  // STUB
