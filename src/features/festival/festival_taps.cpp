// What a tap on a score item does.

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/unanswered_score.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/score_and_exp_bar.h"

static void EventMajorfestivityScoreItemClickCallback(MapObject& item, bool isSucceed) {
    item.SetAwaitsAnswer(false);
    // the server has not counted the score, so show the item again
    if (!isSucceed) return item.Object().SetActive(true);
    const int score = item.TapRow()->outputCount[1];
    const TapPlace place = item.PlaceOfTap();
    item.CheckDestroy();
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_TAP);
    AnimMgr::PlayMajorfestivalsScoreFirstLevelTip(score, place.body);
    SoundMgr::PlayGetScore();
    if (const auto& bar = GlobalVariable::ActiveScoreAndExpBar()) bar->PlayFlyInAnimationFromMap(item, score);
    MajorFestivalsModel::AddEventScore(score);
}

void MajorFestivalsModel::HearOfTap(MapObject& object, const TapEventData& row, int, const TapPlace& place) {
    // Keep the item if its score cannot be added now.
    if (row.itemType != MAJORFESTIVALS_SCORE_ID || !IsActivityOpen() || object.AwaitsAnswer()) return;
    object.SetAwaitsAnswer(true);
    object.Object().SetActive(false);
    RequestAddMajorIntegral(
        row,
        [item = FestivalItem::Of(object), score = row.outputCount[1]](int, const Reply&, bool isSucceed) {
            if (MapObject* shown = item.OnBoard()) {
                EventMajorfestivityScoreItemClickCallback(*shown, isSucceed);
            } else if (isSucceed) {
                // The player has left the map. Add the score all the same, because the server has counted it.
                AddEventScore(score);
            }
        },
        place.cell);
}
