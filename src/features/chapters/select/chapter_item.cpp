/*
 * Draws one chapter card and keeps it right while the list reuses it for other chapters.
 * SetTableData stores the row that SetCacheData then reads to choose between the locked, open and
 * challenge looks. The card keeps the index of its record and looks the record up in ChapterModel
 * whenever CacheData is called. SetCacheData also sets isPlaying, which decides whether Step
 * animates the text of a chapter in progress. A tap leaves through Event_SelectObject with the
 * card as its argument.
 */
#include "features/chapters/select/chapter_item.h"

#include "config/rows/chapter_rows.h"
#include "core/scene/animation_hooks.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chapter_panel.h"

template class RegisterClass<ChapterItem>;

namespace {
constexpr int kInProgress = 20700001;
constexpr float kSecondsForADot = 0.3f;
constexpr int kDotSteps = 4;
}  // namespace

void ChapterItem::Created() {
    mecAnimEventTrigger->OnCustomEventTrigger.Add(this, &ChapterItem::OnMecAnimEventTrigger);
    itemButton->clicked.Add(this, &ChapterItem::OnItemButtonClick);
}

void ChapterItem::ComputeItemSize() {
    SetMeasuredSize(itemButton->Object().GetRectangle()->Size());
}

void ChapterItem::SetTableData(RowPtr<LevelData> row) {
    tabledata = std::move(row);
    nameText->SetText(L10NMgr::GetText(tabledata->name));
    const std::string_view picture = tabledata->imagePath;
    if (!picture.empty()) ShowPicture(*icon, picture);
}

const LocalChapterInfo* ChapterItem::CacheData() const {
    return ChapterModel::FindChapterInfo(cacheData);
}

void ChapterItem::SetCacheData(const LocalChapterInfo& info) {
    cacheData = info.index;
    runingText->SetText(L10NMgr::GetText(kInProgress));
    ResetAnimationChange();
    ShowStars(info.str_count);
    // The casts keep the fraction: 2 stars on 3 images fill about 0.67, where integer division
    // would give 0. Clamp01 holds a larger count at a full bar.
    sliderValue->SetFillAmount(Clamp01(static_cast<float>(info.str_count) / static_cast<float>(starImages.size())));
    const bool isOpen = info.IsUnlocked();
    // Must be set before RefreshItemUI, which reads isPlaying. A locked chapter does not count as
    // in progress, even if it has a cache.
    isPlaying = isOpen && info.has_cache == Cache_Have;
    RefreshItemUI(isOpen);
}

void ChapterItem::RefreshItemUI(bool isOpen) {
    // A locked challenge looks like any other locked card; banner and slider wait until it is
    // open.
    const bool isChallenge = isOpen && tabledata->challengeLevel;
    const std::string_view cover = isChallenge ? "chapter_item_bg1" : "chapter_item_bg";
    ShowPicture(*itemButton->Object().Get<Image>(), isOpen ? cover : "chapter_item_bg_locked");
    lockedLogo->SetEnabled(!isOpen);
    nameText->SetEnabled(isOpen);
    icon->SetEnabled(isOpen);
    starSceneObject->SetActive(isOpen && !isChallenge && !tabledata->taskList.empty());
    challengeBanner->SetActive(isChallenge);
    sliderSceneObject->SetActive(isChallenge);
    runingText->Object().SetActive(isPlaying);
    swordAnimation->SetActive(isPlaying);
}

void ChapterItem::ChapterItemRefreshUI() {
    ResetAnimationChange();
    if (CacheData()) ShowStars(CacheData()->str_count);
}

// Sets fixed values instead of reversing the animation, so it works from any point of it and a
// second call changes nothing.
void ChapterItem::ResetAnimationChange() {
    constexpr Vec3 kWhole{1, 1, 1};
    lockedLogo->Object().SetLocalAngles({});
    lockedLogo->Object().SetLocalScale(kWhole);
    itemButton->Object().Get<Image>()->SetAlpha(1);
    nameText->SetAlpha(1);
    for (const Ref<Image>& star : starImages) star->Object().SetLocalScale(kWhole);
    hand->SetActive(false);
}

void ChapterItem::ShowStars(int count) {
    // Compares before counting up: a count of 2 fills stars 1 and 2 and leaves star 3 empty.
    for (int number = 1; const Ref<Image>& star : starImages) {
        ShowPicture(*star, count >= number++ ? "icon_chapter_star_filled" : "icon_chapter_star_empty");
    }
}

void ChapterItem::SetSelected(bool isSelected) {
    outline->SetEnabled(isSelected);
}

void ChapterItem::Step(float seconds) {
    if (!isPlaying) return;
    playingTextTimer += seconds;
    if (playingTextTimer <= kSecondsForADot) return;
    // Drops the remainder, so a long frame adds one dot at most.
    playingTextTimer = 0;
    // The index runs 1, 2, 3, 0: three steps append a dot to the shown text, and the fourth puts
    // back the text without dots.
    playingTextAnimIndex = (playingTextAnimIndex + 1) % kDotSteps;
    runingText->SetText(playingTextAnimIndex == 0 ? L10NMgr::GetText(kInProgress) : runingText->Text() + ".");
}

void ChapterItem::OnMecAnimEventTrigger(const std::string& eventName) {
    if (eventName == "ChangeRightLayer") rightImage->SetLastSibling();
    if (eventName == "ChangeLeftLayer") leftImage->SetLastSibling();
}
