/*
 * Runs a text from right to left through a strip while its panel fades in, then returns the item
 * to its pool.
 */
#include "ui/notices/notice_tip_item.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/rectangle.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"

template class RegisterClass<NoticeTipItem>;

namespace {
constexpr float kEdge = 352;  ///< half the width of the strip in which the text runs
constexpr float kLeastSeconds = 8, kUnitsPerSecond = 100;
}  // namespace

void NoticeTipItem::Init(std::string_view text) {
    // An animation left from an earlier use would otherwise recycle the item in the middle of the
    // new run.
    Clear();
    desText->SetText(text);
    panel->SetAnchoredPosition({0, -60});
    Rectangle& line = *desText->Object().GetRectangle();
    line.SetAnchoredPosition({kEdge, 1});
    AlphaGroup& group = *panel->Object().Get<AlphaGroup>();
    group.SetAlpha(0);

    // Long texts run at constant speed and short ones take 8 seconds: a width of 300 gives 8, a
    // width of 1200 gives 12.
    const float width = desText->PreferredWidth(), seconds = std::max(kLeastSeconds, width / kUnitsPerSecond);
    sequeue = Sequence::Start();
    sequeue.Append(TweenAnchored(line, Axis::X, -kEdge - width, seconds).SetEase(Ease::Linear));
    sequeue.Join(TweenAlpha(group, 1, 1)).Wait(0.5f);
    sequeue.OnComplete([self = Ref(this)] { PoolMgr_NoticeTipItem::RecycleOneNoticeTipItem(self); });
}
