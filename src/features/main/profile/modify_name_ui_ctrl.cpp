/*
 * Runs the two windows for changing the player's name: a notice that leads on to the input window,
 * and the input window itself. Showing the input window decides between the free and the paid
 * button, and the button pressed tells Submit whether to check the gems. Submit and then
 * ModifyName test the name, and the first test that fails decides what the player sees.
 */
#include "features/main/profile/modify_name_ui_ctrl.h"

#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ModifyNameIntroduceUI>;
template class RegisterClass<ModifyNameUICtrl>;

namespace {

constexpr int kOnlyFirstIsFree = 27700002, kChange = 27700006, kEmpty = 27700007, kTooLong = 27700008,
              kBlockedWord = 20200006, kNameChanged = 23700005;
// The limit counts bytes and not characters: in UTF-8, 21 bytes hold 21 ASCII letters but only 7
// Chinese characters of three bytes each. A name of exactly 21 bytes passes.
constexpr std::size_t kLongestName = 21;  // bytes

}  // namespace

void ModifyNameIntroduceUI::OnCreate() {
    contentText->SetText(Format("{0} {1}", ComUtil::Expression_Warning_1, L10NMgr::GetText(kOnlyFirstIsFree)));
    continueButton->clicked.Add({this, [this] {
                                     Hide();
                                     UIMgr::ShowUI("ModifyNameUI");
                                 }});
}

void ModifyNameUICtrl::OnCreate() {
    freeButton->clicked.Add({this, [this] { Submit(false); }});
    paidButton->clicked.Add({this, [this] { Submit(true); }});
}

void ModifyNameUICtrl::OnShow() {
    UIBase::OnShow();
    const int price = PlayerModel::ModifyNameExpand();
    paidText->SetText(ComUtil::GetStringAdd(L10NMgr::GetText(kChange), ComUtil::Expression_Gem, price));
    ComUtil::SetCurrencyCount(DMDataID::Gem, price, *paidText);
    // Exactly one of the two buttons is active: the free one at a count of 0, the paid one from 1
    // on.
    const bool isFree = PlayerModel::Data().ChangeNameCount() < 1;
    freeButton->Object().SetActive(isFree);
    paidButton->Object().SetActive(!isFree);
    inputFiled->SetText("");
}

// Rejected names leave the window open with the text in place, so the player can correct it. Only
// a lack of gems closes it, in favor of the window for that. Gems equal to the price are enough.
void ModifyNameUICtrl::Submit(bool isPaid) {
    const std::string name = inputFiled->Text();
    if (!GlobalVariable::CheckWordBlock(name).empty()) {
        ShowToast(kBlockedWord);
    } else if (name.size() > kLongestName) {
        ShowToast(kTooLong);
    } else if (isPaid && PlayerModel::Data().CurrentGem() < PlayerModel::ModifyNameExpand()) {
        Hide();
        UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(PlayerDataType::CurrentGem));
    } else {
        ModifyName(name);
    }
}

// The last checks before the change. An empty name is caught here because Submit has no test of
// its own for it.
void ModifyNameUICtrl::ModifyName(const std::string& name) {
    if (name.empty()) {
        ShowToast(kEmpty);
    } else if (!TextFilter::IsValidName(name)) {
        AnimMgr::PlayThirdLevelTip("名称不符合规定");
    } else {
        PlayerModel::ModifyName(name, true);
        ShowToast(kNameChanged);
        Hide();
    }
}
