#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Image;
class Label;

/// Where a badge gets its count from.
enum class RedDotType : int { Null, Component, Master_Slave, MultiEvent };
enum class RedDotRelationType : int { Null, Master, Slave };

/// A red dot with a count on a button or tab. The dot is hidden while the count is 0.
class RedDotComponent : public Component {
public:
    using CountEvent = Event<void(int)>;

    void RegisterEvent(int count, CountEvent& event);
    /// Makes this badge a master, which shows its own count plus the counts of all slaves that register with the same
    /// name.
    void RegisterMaster(std::string_view newMasterName, int count);
    void RegisterMaster(std::string_view newMasterName, int count, CountEvent& event);
    /// Adds this badge's count to the master that has registered with this name. The master must register first.
    void RegisterSlave(std::string_view newMasterName, int count, CountEvent& event);
    void RegisterMultiEvent(std::map<std::string, int, std::less<>> counts);

    void MultiEventHandler(std::string_view name, int count);
    void EventRedPointChangeHanlder(int count);
    void ShowRedDotText(int count) { EventRedPointChangeHanlder(count); }
    void Refresh();

    CountEvent Event_SlaveCountChange;

    void TurnedOn() override;

    Ref<Image> tipBgImage;
    Ref<Label> tipCountText;

private:
    bool IsMaster() const;
    bool CheckRedDotShow(int count);
    void ShowCount(int count);
    void ShowSum();
    void EventSlaveCountChangeHandler(int count);
    void PlayShowAnimation();

    RedDotType type = RedDotType::Null;
    RedDotRelationType relationType = RedDotRelationType::Null;
    int showCount = 0;
    int eventCount = 0;  ///< a master's own count, without its slaves
    std::string masterName = "default";
    std::map<std::string, int, std::less<>> multiEventDict;

    BOOST_DESCRIBE_CLASS(RedDotComponent, (Component), (tipBgImage, tipCountText), (), ())
};
