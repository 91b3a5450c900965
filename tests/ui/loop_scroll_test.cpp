/*
 * Tests a band of texts that scrolls sideways: how wide its content is, when it moves and where it
 * starts again. The fixture builds the band from a layout written in place, and the tests set
 * texts, start or stop the scrolling and read the offset, which becomes negative as the texts move
 * left.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "engine/assets/template.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/draw/layers.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/loop_scroll_display_text.h"
#include "ui/lists/loop_scroll_item.h"
#include "ui/lists/qel_wrap_content.h"

namespace {
/// A band of scrolling texts, 300 wide, with gaps of 50 between them. It moves by 100 each second. A frame lasts 0.1
/// seconds.
class Band : public testing::Test {
protected:
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";
        ClockControl::UseFixedStep(0.1, 0);
        const Template layout(std::make_shared<const boost::json::value>(ParseJson(R"({
            "name": "canvas", "Canvas": {}, "children": [
                {"name": "band", "size": [300, 40], "LoopScrollDisplayText": {}, "children": [
                    {"name": "wrapContent", "size": [300, 40], "ScrollView": {}, "QelWrapContent": {"item": "templateItem"},
                     "children": [{"name": "content", "size": [300, 40]}]},
                    {"name": "templateItem", "size": [100, 40], "LoopScrollItem": {"itemRect": ".", "textRect": "text"},
                     "children": [{"name": "text", "size": [100, 40], "Label": {"wraps": false}}]}]}]})")));
        band = layout.Create().GetBelow<LoopScrollDisplayText>();
        band->InitializeUI(300, 50, 100);
    }
    float ContentWidth() const { return band->wrapContent->Content()->Width(); }
    float Offset() const { return band->wrapContent->ContentOffset().x; }
    static void Run(float seconds) {
        // Rounds to whole frames of 0.1 seconds, so that 0.3 seconds are not cut to two frames by
        // a tiny error.
        for (int i = 0; i < static_cast<int>(std::lround(seconds * 10)); ++i) RunFrame();
    }
    Ref<LoopScrollDisplayText> band;
};
}  // namespace

TEST_F(Band, ASingleShortTextDoesNotMove) {
    band->SetData({"hi"});
    // A single text that fits gets no margins: the content is just as wide as the text.
    EXPECT_NEAR(ContentWidth(), band->MeasureStringWidth("hi"), 0.1f);
    band->StartScroll();
    Run(1);
    EXPECT_EQ(Offset(), 0);
    // Starting without any text must be harmless as well.
    band->SetData({});
    band->StartScroll();
    Run(1);
    EXPECT_EQ(Offset(), 0);
}

TEST_F(Band, TextsScrollThroughAndStartAgain) {
    band->SetData({"first", "second"});
    // An empty stretch as wide as the view lies before and after the texts, so they come in from
    // one edge and leave completely at the other.
    const float width = 300 + band->MeasureStringWidth("first") + 50 + band->MeasureStringWidth("second") + 300;
    EXPECT_NEAR(ContentWidth(), width, 0.1f);
    band->StartScroll();
    Run(2);
    EXPECT_NEAR(Offset(), -200, 0.1f);
    band->StopScroll();
    Run(1);
    EXPECT_NEAR(Offset(), -200, 0.1f);
    band->StartScroll();
    // The last text is gone once the offset reaches -(width - 300), and 200 of that way is already
    // done. The extra 0.2 seconds carry the band about 20 into its next round, hence the limit of
    // -30.
    Run((width - 300 - 200) / 100 + 0.2f);
    EXPECT_GT(Offset(), -30) << "the last text has left the view";
}
