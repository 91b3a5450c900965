#include "assets/anim_mgr.h"

#include "engine/text/label.h"

Sequence AnimMgr::SecondLevelTipAnimation(Label& label, std::function<void()> callBack) {
    Sequence sequence = Sequence::Start();
    sequence.Append(TweenAlpha(label, 1, 0.5f).From(0.0f).SetEase(Ease::OutCubic)).Wait(2);
    sequence.Append(TweenAlpha(label, 0, 0.5f)).OnComplete(std::move(callBack));
    return sequence;
}

void AnimMgr::PlayThirdLevelTip(std::string_view) {}
void AnimMgr::PlayTipFlyAnimation(const TipFlyMessage&) {}

void AnimMgr::RecycleAllFightingTipList() {}
