/*
 * Presents an islander's new level as a timed scene. OnShow resets the parts, stores its parameter
 * in npcData, fills in text and rewards and starts the timeline, while playButton repeats only the
 * reset and the timeline. InitAnimation therefore has to run before PlayAnimation, which later
 * brings in what was hidden. The previous look and its rewards are found under npcId - 1, so the
 * ids of one islander must follow each other level by level.
 */
#include "features/main/role_level_up_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "ui/animations/timeline.h"

template class RegisterClass<RoleLevelUpUICtrl>;

namespace {

constexpr int kReachedLevel = 34100024;
constexpr std::string_view kBurst = "shengjiguang", kLettering = "zi";

Rectangle& RectangleOf(const Component& part) {
    return *part.Object().GetRectangle();
}

void Start(Skeleton& figure, std::string_view animation, bool loop) {
    // The effects are switched off between runs, so the object is switched on before its animation
    // plays.
    figure.Object().SetActive(true);
    figure.Play(0, animation, loop);
}

}  // namespace

void RoleLevelUpUICtrl::OnCreate() {
    okButton->clicked.Add({this, [this] {
                               Hide();
                               MSModel::ShowMSActivityAppearUI();
                           }});
    playButton->clicked.Add({this, [this] {
                                 // npcData stays empty until the window is first shown with its
                                 // parameter, and PlayAnimation dereferences it.
                                 if (!npcData) return;
                                 InitAnimation();
                                 PlayAnimation();
                             }});
}

void RoleLevelUpUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    InitAnimation();
    // The cast throws std::bad_any_cast unless the parameter holds exactly this shared_ptr type.
    // The pointer must not be null either, since the next statement reads through it.
    npcData = std::any_cast<std::shared_ptr<MSNpcData>>(param1);
    const auto islander = TableDataMgr::GetSingleMapObjectData(npcData->npcId);
    levelUpDesText->SetText(
        Format(L10NMgr::GetText(kReachedLevel), islander ? L10NMgr::GetText(islander->name) : "", npcData->level));
    const bool hasRewards = npcData->date && !npcData->date->reward.empty();
    // Without rewards the layout closes the gap: the figure moves down by 22 and the button moves
    // up from -287.5 to -230.
    roleAnchor->SetAnchoredPosition({0, hasRewards ? 0.0f : -22.0f});
    RectangleOf(*okButton).SetAnchoredPosition({1.9f, hasRewards ? -287.5f : -230.0f});
    ShowRewards();
    PlayAnimation();
    SoundMgr::PlayDavidivJueseUp();
}

void RoleLevelUpUICtrl::ShowLook(int npcId) {
    const auto look = ResMgr::Load<Template>(TextOf(npcId));
    // The template serves only as a source: its skeleton's plan is given to the window's own
    // roleSkeleton. If the template or its skeleton is missing, the portrait picture is shown
    // instead, so one of the two is active at a time.
    const auto* figure = look ? look->Root().GetBelow<Skeleton>(true) : nullptr;
    roleImage->Object().SetActive(!figure);
    roleSkeleton->Object().SetActive(figure != nullptr);
    if (figure) {
        roleSkeleton->SetPlan(figure->Plan());
        roleSkeleton->Play(0, "idle", true);
    } else {
        roleImage->SetPicture(island::Sprite(Format("role_portrait_{0}", npcId)));
    }
}

/// Shows the rewards for the new level. They are read from the previous level's row, so the table must give an islander
/// the same rewards for every level.
void RoleLevelUpUICtrl::ShowRewards() {
    const auto levelLeft = TableDataMgr::GetSingleCharacterDate(npcData->npcId - 1);
    // The reward list is flat, with two numbers for each icon, so icon 1 reads entries 2 and 3.
    // Five entries give two pairs and the odd one is ignored. A missing row gives none, which
    // hides every icon.
    const std::size_t pairs = levelLeft ? levelLeft->reward.size() / 2 : 0;
    for (std::size_t place = 0; place < subItemList.size(); ++place) {
        MSGloryRewardSubItem& icon = *subItemList[place];
        icon.Object().SetActive(place < pairs);
        if (place >= pairs) continue;
        icon.RefreshUI(levelLeft->reward[2 * place], levelLeft->reward[2 * place + 1], false);
        icon.itemCount->Object().SetActive(true);
    }
}

// Sets the positions from which ShowResults starts. The text rises from 170 to 210 and the panel
// from -40 to 0, so both travel 40 and the end values there must change together with these.
void RoleLevelUpUICtrl::InitAnimation() {
    RectangleOf(*levelUpDesText).SetAnchoredPosition({0, 170});
    levelUpDesText->SetColor(ComUtil::Color_A);
    RectangleOf(*rewardPanel).SetAnchoredPosition({0, -40});
    rewardPanel->SetAlpha(0);
    okButton->Object().SetLocalScale({});
    backLight->SetColor(ComUtil::Color_A);
    for (const Ref<Skeleton>& effect : {backLight, stars, lettering}) effect->Object().SetActive(false);
    role->SetLocalScale({});
}

void RoleLevelUpUICtrl::PlayAnimation() {
    ShowLook(npcData->npcId - 1);
    Start(*lightBurst, kBurst, false);
    Start(*lettering, kLettering, false);
    const float burstSeconds = lightBurst->Plan()->LengthOf(kBurst);
    const float letteringSeconds = lightBurst->Plan()->LengthOf(kLettering);
    Timeline line;
    line.Scale(*role, {{0, 0.15f, 1.2f}, {0.15f, 0.15f, 1}});
    // The look changes a quarter of the way into the burst, while the light covers the figure. For
    // a burst of 2 s that is at 0.5 s, the back light follows at 1.8 s and the burst is switched
    // off at 2 s.
    line.CallAt(0.25f * burstSeconds, [this] { ShowLook(npcData->npcId); });
    line.CallAt(burstSeconds - 0.2f, [this] { LightUp(); });
    line.CallAt(burstSeconds, [this] { lightBurst->Object().SetActive(false); });
    line.CallAt(letteringSeconds - 1.3f, [this] { ShowResults(); });
    line.SetTarget(*this);
}

void RoleLevelUpUICtrl::LightUp() {
    Start(*backLight, "BGguang", true);
    TweenColor(*backLight, {1, 1, 1, 1}, 0.4f);
    Start(*stars, "xing", true);
}

// Brings in the results one after another: the text at once, the panel after 0.3 s and the button
// after 0.6 s. The button overshoots to 1.2 and settles at 1 after 0.9 s.
void RoleLevelUpUICtrl::ShowResults() {
    Timeline line;
    line.Rise(RectangleOf(*levelUpDesText), {{0, 0.3f, 210}});
    line.Fade(*levelUpDesText, {{0, 0.2f, 1}});
    line.Rise(RectangleOf(*rewardPanel), {{0.3f, 0.3f, 0}});
    line.Fade(*rewardPanel, {{0.3f, 0.2f, 1}});
    line.Scale(okButton->Object(), {{0.6f, 0.15f, 1.2f}, {0.75f, 0.15f, 1}});
}
