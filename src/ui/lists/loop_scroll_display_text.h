#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Image;
class LoopScrollItem;
class QelWrapContent;

/// A row of texts that scrolls from right to left in a loop. A single text that fits does not move.
class LoopScrollDisplayText : public Component {
public:
    Ref<Image> background, icon;
    Ref<QelWrapContent> wrapContent;
    Ref<LoopScrollItem> templateItem;

    void InitializeUI(float newViewWidth, float newItemGap, float newScrollSpeed);
    void SetData(const std::vector<std::string>& texts);
    void StartScroll();
    void StopScroll() { isScrolling = false; }
    float MeasureStringWidth(std::string_view text);

    void Created() override;
    void Step(float seconds) override;

private:
    Vec2 SizeOf(int position);
    void FillRow(SceneObject& row, int position);

    /// The texts. If they scroll, empty entries stand for the gaps before, between and after them.
    std::vector<std::string> dataList;
    float viewWidth = 0, itemGap = 0, scrollSpeed = 0;
    float templateTextHeight = 0;
    bool isScrolling = false, disableScroll = true;

    BOOST_DESCRIBE_CLASS(LoopScrollDisplayText, (Component), (background, icon, wrapContent, templateItem), (), ())
};
