/*
 * Runs two shop pages: one offers a single bundle for gems, the other a list of bundles in several
 * currencies. Init() stores the activity and draws it, and the click handlers read that stored
 * activity later, so it has to run before the first click. Purchases normally go to the server
 * through ExchangeActivityUIModel. The exception is a personal offer, which the single page books
 * itself.
 */
#include "features/activities/list/exchange_activity_panels.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/exchange_activity_ui_model.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<DiamondExchangeActivityUI>;
template class RegisterClass<BasicExchangeActivityUI>;

using namespace GameProto;

namespace {

constexpr int kServerOfferTitle = 28700031, kPersonalOfferTitle = 28700043;

bool CanPay(const Activity_basic_exchange_data& bundle) {
    return ComUtil::JugeDirectModificationEnough(bundle.currency_type(), static_cast<int>(bundle.currency_count()));
}

}  // namespace

// --- one bundle

void DiamondExchangeActivityUI::Created() {
    bundle->buyButton->clicked.Add(this, &DiamondExchangeActivityUI::OnDiamondBuyButtonClick);
}

void DiamondExchangeActivityUI::Init(const std::shared_ptr<ActivityTaskData>& activity) {
    currentChoiceData = activity;
    // Data from the server wins: an activity that has it is not treated as personal, even if
    // basicData is set too.
    isPersonalityActivity = !activity->Data().has_any_data() && activity->basicData;
    activityTitleText->SetText(L10NMgr::GetText(isPersonalityActivity ? kPersonalOfferTitle : kServerOfferTitle));
    // Entry 0 is the name and entry 1 the description. This page has fixed titles, so it needs
    // only the description.
    activityDesText->SetText(ActivityTaskUIModel::GetString(*activity)[1]);
    bundle->Show(DiamondExchangeData());
}

// Returns a copy. Code that changes an offer, such as its count, must write to the activity
// instead.
Activity_basic_exchange_data DiamondExchangeActivityUI::DiamondExchangeData() const {
    if (isPersonalityActivity) return *currentChoiceData->basicData;
    return PayloadOf<Activity_basic_exchange_data>(currentChoiceData->Data());
}

void DiamondExchangeActivityUI::OnDiamondBuyButtonClick() {
    const int onlyId = currentChoiceData->OnlyId();
    // Comes before the split into personal and server offers, because BuyPersonalOffer() doesn't
    // check the balance itself.
    if (!CanPay(DiamondExchangeData())) {
        UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(PlayerDataType::CurrentGem));
        return;
    }
    if (isPersonalityActivity) return BuyPersonalOffer();
    Debug::Log("", "Plunder", "请求购买钻石物品");
    Activity_base_data& record = currentChoiceData->Data();
    record.set_count(record.count() + 1);
    // The last argument is the index of the bundle, which is 0 as this page has just one.
    ExchangeActivityUIModel::RequestBuyItem(CmdProto::ActivityCmdActDiamondExchange, onlyId, 0);
}

// Takes the gems, adds the rewards, raises the count, reports the purchase and ends the offer
// last. The balance must have been checked before. A price of 300 is sent as a change of -300.
void DiamondExchangeActivityUI::BuyPersonalOffer() {
    Activity_basic_exchange_data& offer = *currentChoiceData->basicData;
    PlayerModel::ChangePlayerDataSendServer(MATERIAL_DIAMOND, ESMT_BUY_SPECIAL_ITEM,
                                            -static_cast<int>(offer.currency_count()));
    ComUtil::AddPlayerData(ActivityGoods::From(offer.reward_list()), true, true);
    offer.set_count(offer.count() + 1);
    TDGAModel::UserDefineEvent(SelfEvent::CUSTOM_ACTIVITY_BUY, TextOf(currentChoiceData->OnlyId()));
    ActivityTaskData::PersonalityActivityOver(currentChoiceData->OnlyId());
}

// --- a list of bundles

void BasicExchangeActivityUI::Created() {
    // The row looks its bundle up when it is drawn, so it uses whatever list the latest Init() has
    // stored.
    rows.Bind(*bundleList,
              [this](ExchangeBundle& row, int index) { row.Show(basicExchangeDataList->list_data(index)); });
    rows.OnClick(&ExchangeBundle::buyButton, [this](int index) { OnBasicExchangeButtonClick(index); });
}

void BasicExchangeActivityUI::Init(const std::shared_ptr<ActivityTaskData>& activity) {
    currentChoiceData = activity;
    exchangeTitle->SetText(ActivityTaskUIModel::GetString(*activity)[0]);
    // The page keeps its own list because rows and clicks use it after Init() has returned. Assign
    // it before rows.Show(), which draws from it.
    basicExchangeDataList = std::make_shared<Activity_basic_exchange_list_data>(
        PayloadOf<Activity_basic_exchange_list_data>(activity->Data()));
    // Three bundles give 0, 1, 2. The same index finds the bundle on a click and names it in the
    // request.
    std::vector<int> indices(static_cast<std::size_t>(basicExchangeDataList->list_data_size()));
    std::iota(indices.begin(), indices.end(), 0);
    rows.Show(std::move(indices));
}

void BasicExchangeActivityUI::OnBasicExchangeButtonClick(int index) {
    const int onlyId = currentChoiceData->OnlyId();
    const Activity_basic_exchange_data& chosen = basicExchangeDataList->list_data(index);
    const MATERIAL_TYPE currency = chosen.currency_type();
    // Only coins, stones and gems are compared with the balance here. For another currency the
    // click goes straight on to the purchase limit.
    const bool isTested = currency == MATERIAL_MONEY || currency == MATERIAL_STONE || currency == MATERIAL_DIAMOND;
    if (isTested && !CanPay(chosen)) {
        UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(currency));
        return;
    }
    // With a limit of 2, the third click ends here without a request.
    if (chosen.count() >= chosen.max_count()) return;
    ExchangeActivityUIModel::RequestBuyItem(CmdProto::ActivityCmdActBasicDataExchange, onlyId, index);
}
