#include "features/activities/easter_eggs/easter_eggs_dialogue.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<EasterEggsDialogue>;

namespace {
constexpr float kBeat = 0.3f;  ///< duration of each movement of the egg and its speech bubble, in seconds
}

bool EasterEggsDialogue::IsDialogue() {
    return Instance && PlayerProfile::LoadEasterEggsConTextIndex() <= std::ssize(Instance->Lines());
}

bool EasterEggsDialogue::Answers(const MapObject& tapped) {
    return EasterEggsModel::IsEasterEggs(tapped.Id()) && IsDialogue();
}

MapObject& EasterEggsDialogue::Egg() const {
    return *Object().Get<MapObject>();
}

std::vector<int> EasterEggsDialogue::Lines() const {
    const auto row = TableDataMgr::GetSingleEggsEventData(Egg().tableID);
    return row ? std::vector<int>(row->copyList.begin(), row->copyList.end()) : std::vector<int>();
}

void EasterEggsDialogue::Created() {
    nextDialogueButton->clicked.Add(this, &EasterEggsDialogue::OnNextDailogueButtonClick);
}

void EasterEggsDialogue::TurnedOff() {
    if (Instance == this) Instance = nullptr;
    tween.Kill();
    wobble.Kill();
    nextDialogueButton->Object().SetActive(false);
}

void EasterEggsDialogue::Step(float) {
    const bool standsOnMap = !Egg().StaticMapGridList().empty() && !MapMgr::isMapInitializeLoading;
    if (!hasStarted && standsOnMap && IsIn(GameState::MainSceneMode)) Start();
}

void EasterEggsDialogue::Start() {
    hasStarted = true;
    Instance = this;
    Egg().Event_MapObjectBeClick.Set({this, &EasterEggsDialogue::OnNextDailogueButtonClick});
    contextIndex = std::clamp(PlayerProfile::LoadEasterEggsConTextIndex(), 0, static_cast<int>(Lines().size()));
    if (contextIndex > 0) ShowLastLine();
    PlayAnimation();
}

void EasterEggsDialogue::OnNextDailogueButtonClick() {
    PlayShakeAnimation();
    TDGAModel::UserDefineEvent(SelfEvent::EasterEggs_Eggs_Be_Click, TextOf(Egg().Id()));
    if (contextIndex < std::ssize(Lines())) {
        PlayerProfile::SaveEasterEggsConTextIndex(++contextIndex);
        return ShowLastLine();
    }
    nextDialogueButton->Object().SetActive(false);
    Debug::Log("该给奖励了！！！");
    PlayerProfile::SaveEasterEggsConTextIndex(0);
    TDGAModel::UserDefineEvent(SelfEvent::EasterEggs_Get_Reward, "");
    EasterEggsModel::point = Egg().StaticPos();
    EasterEggsModel::SendServerClickEgg(Egg());
    Instance = nullptr;
}

void EasterEggsDialogue::ShowLastLine() {
    nextDialogueButton->Object().SetActive(true);
    PlayClickAnimation();
    context->SetText(L10NMgr::GetText(Lines().at(static_cast<std::size_t>(contextIndex - 1))));
}

// --- motions

void EasterEggsDialogue::PlayAnimation() {
    if (tween) return;
    SceneObject& body = *Egg().entityNode;
    body.SetLocalAngles({});
    Sequence line = Sequence::Start();
    for (const float degrees : {-15.0f, 15.0f, -7.5f, 7.5f, -0.5f, 0.0f})
        line.Append(TweenAngles(body, {0, 0, degrees}, kBeat));
    line.Wait(static_cast<float>(RandomInt(3, 5)));
    wobble = line.SetTarget(*this).OnComplete([egg = Ref(this)] { egg->PlayAnimation(); });
}

void EasterEggsDialogue::PlayShakeAnimation() {
    if (tween) return;
    SceneObject& body = *Egg().entityNode;
    wobble.Kill();
    KillTweens(body);
    body.SetLocalAngles({});
    body.SetLocalPosition(Egg().entityNodeInitPos);
    tween = AnimMgr::PlayShakeAnimation(body, kBeat, 0.7f, 20);
    tween.OnComplete([egg = Ref(this)] {
        egg->tween = {};
        egg->Egg().entityNode->SetLocalPosition(egg->Egg().entityNodeInitPos);
        egg->PlayAnimation();
    });
}

void EasterEggsDialogue::PlayClickAnimation() {
    SceneObject& bubble = nextDialogueButton->Object();
    KillTweens(bubble);
    KillTweens(*canvasGroup);
    bubble.SetLocalScale({0.5f, 0.5f, 1});
    canvasGroup->SetAlpha(0.5f);
    TweenAlpha(*canvasGroup, 1, kBeat);
    TweenScale(bubble, 1, kBeat);
}
