/*
 * Shows a badge's count and hides the badge at 0. A badge registers for a single event, for
 * several named counts, or as master or slave in a family that is found by name. New counts end in
 * `ShowCount`, which updates the text and raises `Event_SlaveCountChange`. For a slave, that event
 * makes the master add up its family again, so the master must register before its slaves.
 */
#include "ui/widgets/red_dot_component.h"

#include <vector>

#include "core/player/com_util.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<RedDotComponent>;

namespace {
struct Family {
    Ref<RedDotComponent> master;
    std::vector<Ref<RedDotComponent>> slaves;
};
// One map for all badges, made on first use; `std::less<>` lets `find` take a `std::string_view`.
std::map<std::string, Family, std::less<>>& Families() {
    static std::map<std::string, Family, std::less<>> families;
    return families;
}
}  // namespace

void RedDotComponent::RegisterEvent(int count, CountEvent& event) {
    event.Add(this, &RedDotComponent::EventRedPointChangeHanlder);
    if (type == RedDotType::Null) type = RedDotType::Component;
    // Hidden first, so that a count other than 0 goes through the steps that show the badge.
    Object().SetActive(false);
    EventRedPointChangeHanlder(count);
}

void RedDotComponent::RegisterMaster(std::string_view newMasterName, int count) {
    masterName = newMasterName;
    Family& family = Families()[masterName];
    if (family.master) return Debug::LogError(Format("{0}已经是 master 不需要再次注册", Object().Name()));
    // Starts with no slaves, so any that were listed under a former master are dropped.
    family = {this, {}};
    type = RedDotType::Master_Slave;
    relationType = RedDotRelationType::Master;
    EventRedPointChangeHanlder(count);
}

void RedDotComponent::RegisterMaster(std::string_view newMasterName, int count, CountEvent& event) {
    RegisterMaster(newMasterName, count);
    RegisterEvent(count, event);
}

void RedDotComponent::RegisterSlave(std::string_view newMasterName, int count, CountEvent& event) {
    const auto family = Families().find(newMasterName);
    if (family == Families().end() || !family->second.master) {
        Debug::LogError("master " + std::string(newMasterName) + " 不存在 , 请确认代码!");
    } else {
        family->second.slaves.emplace_back(this);
        relationType = RedDotRelationType::Slave;
        // Connected before `RegisterEvent`, so that the first count already reaches the master.
        // Without a master, the badge still shows its own count.
        Event_SlaveCountChange.Add(&*family->second.master, &RedDotComponent::EventSlaveCountChangeHandler);
    }
    RegisterEvent(count, event);
}

void RedDotComponent::RegisterMultiEvent(std::map<std::string, int, std::less<>> counts) {
    multiEventDict = std::move(counts);
    type = RedDotType::MultiEvent;
    ShowSum();
}

void RedDotComponent::MultiEventHandler(std::string_view name, int count) {
    const auto found = multiEventDict.find(name);
    // Names must come from the map given to `RegisterMultiEvent`; an unknown one changes nothing.
    if (found == multiEventDict.end()) return Debug::LogError("致命错误：RedDotComponent 被添加了一个未知事件");
    found->second = count;
    ShowSum();
}

void RedDotComponent::ShowSum() {
    int sum = 0;
    for (const auto& [name, count] : multiEventDict) sum += count;
    ShowCount(sum);
}

bool RedDotComponent::IsMaster() const {
    return relationType == RedDotRelationType::Master;
}

void RedDotComponent::EventRedPointChangeHanlder(int count) {
    if (!IsMaster()) return ShowCount(count);
    // Kept apart from `showCount`, which for a master includes the slaves.
    eventCount = count;
    EventSlaveCountChangeHandler(0);
}

void RedDotComponent::EventSlaveCountChangeHandler(int) {
    int sum = eventCount;
    // Adds everything afresh and ignores the argument, so repeated calls count nothing twice: an
    // own count of 2 and slaves with 3 and 1 give 6. A null slave counts as 0.
    for (const Ref<RedDotComponent>& slave : Families()[masterName].slaves) sum += slave ? slave->showCount : 0;
    ShowCount(sum);
}

void RedDotComponent::ShowCount(int count) {
    // Must be set before the event is raised, because the master reads it from its slaves.
    showCount = count;
    if (CheckRedDotShow(count)) tipCountText->SetText(TextOf(count));
    Event_SlaveCountChange(count);
}

bool RedDotComponent::CheckRedDotShow(int count) {
    if (count == 0) {
        Object().SetActive(false);
        return false;
    }
    // A badge that is already visible only gets a new text, without another animation.
    if (Object().IsActive()) return true;
    Refresh();
    if (!IsTweening(tipBgImage->Object())) PlayShowAnimation();
    return true;
}

void RedDotComponent::Refresh() {
    Object().SetActive(true);
}

void RedDotComponent::TurnedOn() {
    // Restores the size and colours that an unfinished show animation may have left behind.
    tipBgImage->Object().SetLocalScale({1, 1, 1});
    tipBgImage->SetColor({});
    tipCountText->SetColor({});
}

void RedDotComponent::PlayShowAnimation() {
    constexpr float kGrow = 0.16f;
    SceneObject& dot = tipBgImage->Object();
    dot.SetLocalScale({});
    tipBgImage->SetColor(ComUtil::Color_A);
    tipCountText->SetColor(ComUtil::Color_A);

    // The dot grows from nothing to 1.2, dips to 0.8 and settles at 1, which makes it pop.
    Sequence pop = Sequence::Start();
    pop.Append(TweenAngles(dot, {0, 0, -30}, 0.1f)).Join(TweenScale(dot, 1.2f, kGrow));
    pop.Join(TweenColor(*tipBgImage, {}, kGrow)).Join(TweenColor(*tipCountText, {}, kGrow));
    pop.Append(TweenAngles(dot, {1, 1, 1}, 0.1f));
    pop.Append(TweenScale(dot, 0.8f, 0.12f)).Append(TweenScale(dot, 1, 0.1f));
}
