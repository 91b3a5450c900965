/*
 * Fills and shows the small tips about a record, an item or the progress towards the stage chest.
 * Each InitData picks texts and a picture and passes them to ChapterTip::Show, which makes the
 * panel appear and sets its labels. The container fills the matching tip first and then fires
 * Event_ShowTip. A close button reports back through the tip's Event_Hide, which the container
 * passes on as Event_HideTip. Showing one tip does not hide the others; that takes HideAll.
 */
#include "features/chapters/select/chapter_select_tips.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"

namespace {
constexpr std::string_view kWindow = "ChapterSelectUI";
constexpr int kGold = 24500001, kStone = 24600001, kPassesMissing = 21200002;

// Texts for one kind of record: `none` stands alone when there is no record, and `some` is a
// format that takes the record as its argument.
struct RecordTexts {
    std::string_view picture;
    int title, none, some;
};
constexpr RecordTexts kScore{"icon_score", 21600001, 21600002, 21600003};
constexpr RecordTexts kTime{"icon_hourglass", 21600005, 21600006, 21600007};
}  // namespace

template class RegisterClass<ChapterScoreAndTimeTip>;
template class RegisterClass<ChapterItemTip>;
template class RegisterClass<ChapterStageRewardTip>;
template class RegisterClass<ChapterSelectTipInterface>;

void ChapterTip::Created() {
    // Event_Hide comes from the button and not from Hide, so HideAll closes the tips without this
    // notice.
    closeButton->clicked.Add([this] {
        Event_Hide();
        Hide();
    });
}

void ChapterTip::Show(std::string_view title, std::string_view description, std::string_view picture) {
    Appear();
    titleText->SetText(title);
    desText->SetText(description);
    ShowPicture(*iconImage, picture);
}

void ChapterScoreAndTimeTip::InitData(ScoreAndTimeTipType type, int value) {
    const bool isScore = type == ScoreAndTimeTipType::Score;
    const RecordTexts& texts = isScore ? kScore : kTime;
    // Formats in two passes: the value is first wrapped in its colour here, and the result then
    // goes into `some`.
    const std::string record =
        Format(ComUtil::Text_Cusomize_Color, "f2f3e4", isScore ? TextOf(value) : TimeOfDayText(value));
    // A value below 1 means no record: 0 shows `none`, 1 already shows `some`.
    Show(L10NMgr::GetText(texts.title),
         value < 1 ? L10NMgr::GetText(texts.none) : Format(L10NMgr::GetText(texts.some), record), texts.picture);
}

void ChapterItemTip::Created() {
    // The override replaces the base method, so without this call the close button would do
    // nothing.
    ChapterTip::Created();
    StartGlow(&iconImage->Object(), kWindow);
}

void ChapterItemTip::InitData(int itemId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(itemId);
    // The picture is named after the item's id. An id without a table row still gets a title and
    // picture, with an empty description.
    Show(NameOfObject(itemId), row ? L10NMgr::GetText(row->describe) : "", TextOf(itemId));
}

void ChapterItemTip::GoldInitData() {
    Show(L10NMgr::GetText(kGold), InGameLanguage("这个是金币啦"), "icon_coin");
}

void ChapterItemTip::OreInitData() {
    Show(L10NMgr::GetText(kStone), InGameLanguage("这个是矿石啦"), "icon_stone");
}

void ChapterStageRewardTip::Created() {
    ChapterTip::Created();
    StartGlow(&iconImage->Object(), kWindow);
}

void ChapterStageRewardTip::InitData(int itemId) {
    const LocalChapterInfo& info = ChapterModel::CurrentChapterInfo();
    // Counts for the current chapter; itemId affects just the title and picture. If 10 passes are
    // needed and 7 are done, the text says 3.
    const int missing = info.PassesForStageChest() - info.chest_stage_count;
    Show(NameOfObject(itemId), Format(L10NMgr::GetText(kPassesMissing), missing), TextOf(itemId));
}

// --- the container of the tips

void ChapterSelectTipInterface::Created() {
    // The three tips share one handler, so a listener of Event_HideTip is not told which tip was
    // closed.
    scoreAndTimeTipInterface->Event_Hide.Add(this, &ChapterSelectTipInterface::EventHide);
    chapterItemTipInterface->Event_Hide.Add(this, &ChapterSelectTipInterface::EventHide);
    chapterStageRewardInterface->Event_Hide.Add(this, &ChapterSelectTipInterface::EventHide);
}

void ChapterSelectTipInterface::HideAll() {
    scoreAndTimeTipInterface->Hide();
    chapterItemTipInterface->Hide();
    chapterStageRewardInterface->Hide();
}

void ChapterSelectTipInterface::ShowScoreTip(int value) {
    // The tip is filled before the event, so listeners find it ready.
    scoreAndTimeTipInterface->InitData(ScoreAndTimeTipType::Score, value);
    Event_ShowTip();
}

void ChapterSelectTipInterface::ShowTimeTip(int value) {
    scoreAndTimeTipInterface->InitData(ScoreAndTimeTipType::Time, value);
    Event_ShowTip();
}

void ChapterSelectTipInterface::ShowItemTip(int itemId) {
    chapterItemTipInterface->InitData(itemId);
    Event_ShowTip();
}

void ChapterSelectTipInterface::ShowStageRewardTip(int itemId) {
    chapterStageRewardInterface->InitData(itemId);
    Event_ShowTip();
}
