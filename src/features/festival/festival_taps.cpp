// What a tap does on the festival's map: parts of `SpecialBubble`, `TapProducer` and `Tappable`.

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/pooled_ref.h"
#include "features/festival/cat_butler_trigger_ui.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/unanswered_purchase.h"
#include "features/festival/unanswered_score.h"
#include "map/board/map_index.h"
#include "map/merge/merge_data.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;

// --- bubbles

void SpecialBubble::EventTemplactUnlockCallback() {
    if (!AffordsOffer()) return;
    Event_buy_special_offer_product_event request;
    request.set_id(static_cast<std::uint32_t>(mergeData->originData->id - 1));
    request.set_diamond_count(static_cast<std::uint32_t>(specialNeedDiamondCount));
    // pause the bubble's countdown, so that the bubble does not burst during the payment
    Self(this).SurvivalTimeTimeOut();
    Self(this).SetAwaitsAnswer(true);
    const auto bought = [bubble = PooledRef(&Self(this))](const Answer<>& answer) {
        if (bubble) bubble->SpecialOfferEventCallback(answer.isSucceed);
    };
    UnansweredPurchase::Buy(request, mergeData->originData->id, MapIndex::CurrentChapterIndex, bought);
}

void SpecialBubble::SpecialOfferEventCallback(bool isSucceed) {
    Self(this).RestoreSurvivalTimeTimeOut();
    Self(this).SetAwaitsAnswer(false);
    if (isSucceed) MajorFestivalsUnlockCallback();
}

void SpecialBubble::MajorFestivalsUnlockCallback() {
    ShowAsBought();
    RefreshSlider();  // hides the countdown, which has been stopped
}

// --- score

void MajorFestivalsModel::HearOfTap(MapObject& object, const TapEventData& row, int, const TapPlace& place) {
    if (row.itemType == MAJORFESTIVALS_SCORE_ID) object.GiveFestivalScore(row, place);
}

void TapProducer::GiveFestivalScore(const TapEventData& row, const TapPlace& place) {
    // Keep the item if its score cannot be added now.
    MapObject& self = Self(this);
    if (!MajorFestivalsModel::IsActivityOpen() || self.AwaitsAnswer()) return;
    self.SetAwaitsAnswer(true);
    self.Object().SetActive(false);
    MajorFestivalsModel::RequestAddMajorIntegral(
        row,
        [item = FestivalItem::Of(self), score = row.outputCount[1]](int msgID, const Reply& response, bool isSucceed) {
            if (MapObject* object = item.OnBoard()) {
                object->EventMajorfestivityScoreItemClickCallback(msgID, response, isSucceed);
            } else if (isSucceed) {
                // The player has left the map. Add the score all the same, because the server has counted it.
                MajorFestivalsModel::AddEventScore(score);
            }
        },
        place.cell);
}

void TapProducer::EventMajorfestivityScoreItemClickCallback(int, const Reply&, bool isSucceed) {
    Self(this).SetAwaitsAnswer(false);
    // the server has not counted the score, so show the item again
    if (!isSucceed) return Self(this).Object().SetActive(true);
    const int score = TapRow()->outputCount[1];
    const TapPlace place = PlaceOfTap();
    CheckDestroy();
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_TAP);
    AnimMgr::PlayMajorfestivalsScoreFirstLevelTip(score, place.body);
    SoundMgr::PlayGetScore();
    if (const auto& bar = GlobalVariable::ActiveScoreAndExpBar()) bar->PlayFlyInAnimationFromMap(Self(this), score);
    MajorFestivalsModel::AddEventScore(score);
}

// --- the cat butler

void Tappable::ClickCatButle() {
    MapObject& self = Self(this);
    auto* window = UIMgr::ShowUI<CatButlerTriggerUI>("CatButlerTriggerUI", Ref<MapObject>(&self));
    if (!window) return;
    window->Event_OnActivationButtonClickHandler.Set(
        {&self, &MapObject::Event_OnCatButlerActivationButtonClickHandler});
}

void Tappable::Event_OnCatButlerActivationButtonClickHandler(MapObject& butler) {
    MajorFestivalsModel::CatButlerSwitch = !MajorFestivalsModel::CatButlerSwitch;
    MajorFestivalsModel::CatButlerSwitchChanged();
    if (MajorFestivalsModel::CatButlerSwitch) SoundMgr::PlayRongyao_Mao();
    butler.CatButlerInit();
}

void Tappable::CatButlerInit() {
    const Ref<Skeleton>& figure = Self(this).objectSkeletonAnimation;
    if (figure) figure->Play(0, MajorFestivalsModel::CatButlerSwitch ? "idle2" : "idle", true);
}

namespace {
class CatButler final : public ObjectKind {
public:
    CatButler() : ObjectKind(MapObject::catButlerID) {}

    void Tapped(MapObject& butler) const override { butler.ClickCatButle(); }
};
const CatButler catButler;
}  // namespace
