// The part of `QelWrapContent` that shows a gallery: rows shrink and fade with their distance from the middle.

#include <algorithm>
#include <cmath>

#include "engine/base/debug.h"
#include "engine/ui/alpha_group.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"

/// Returns the scale of a row at this distance from the middle, where 1 is half the length of the view.
float QelWrapContent::GalleryScale(float distance) const {
    return std::max(galleryItemScaleCurve.At(distance), kLeastGalleryScale);
}

/// Repeats the layout, because the sizes of the rows depend on their positions, and the positions on the sizes.
void QelWrapContent::ForceRefreshItemForGallery() {
    for (int round = 0; round < 10; ++round) {
        UpdateItemInViewRangeForGallery();
        UpdateItemInViewRange(false);
    }
}

void QelWrapContent::UpdateItemInViewRangeForGallery() {
    std::ranges::fill(sizes, itemSize * GalleryScale(1));
    const float half = ViewLength() / 2, middle = Sign() * (Scrolled() + half);
    for (const auto& [index, shown] : usingWrapContentItemList) {
        const float aside = Along(shown->Size()) * 0.5f * (Along(itemPivot) - 0.5f);
        const float distance = Sign() * (Along(shown->Position()) + aside - middle) / half;
        shown->SetRelativePosToCenter(distance);
        const float near = Clamp01(std::abs(distance));
        shown->Scale(GalleryScale(near));
        sizes[static_cast<std::size_t>(index)] = shown->Size();
        shown->Object().GetOrAdd<AlphaGroup>().SetAlpha(galleryItemAlphaCurve.At(near));
    }
    ResetContentSize();
    ResetAllItemPosition(0);
}

/// Estimates how far to scroll to bring the row to the middle. Assumes the smallest size for all rows outside the view.
float QelWrapContent::GalleryCenter(int index) const {
    if (!IsHorizontal(direction)) {
        Debug::LogError("QelWrapContent 尚未实现的Feature");
        return 0;
    }
    const float width = itemSize.x, least = GalleryScale(1) * width, view = ViewLength(), half = view / 2;
    float covered = width;
    int beside = 0;
    while (covered < view && covered > 0) {
        float next = width / 2;
        for (int tries = 0; tries < 100; ++tries) {
            const float fitting = width * galleryItemScaleCurve.At((covered + next) / 2 / half);
            if (std::abs(fitting - next) <= 1) break;
            next = (fitting + next) / 2;
        }
        ++beside;
        covered += 2 * std::max(next, least);
    }
    return (covered - view) / 2 + least * static_cast<float>(std::max(index - beside, 0));
}
