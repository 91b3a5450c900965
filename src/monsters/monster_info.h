#pragma once

#include <map>
#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "protocol/forward.h"

class ItemCell;
class Label;
struct PlunderLineUpData;

/// One slot of a line-up in a profile. Layout "MonsterInfo".
// STUB: without skins and bonds.
class MonsterInfo : public Component {
public:
    Event<void(const GameProto::Monster_data&, const std::map<int, int>&)> Event_OnOtherMonsterClick;
    Event<void(const PlunderLineUpData&)> Event_OnSelfMonsterClick;

    /// Null empties the slot. The skins stand by creature type.
    void RefreshOtherPlayerUI(const GameProto::Monster_data* creature, const std::map<int, int>& skins);
    /// The same for one of the player's own; gives its fighting value.
    int RefreshSelfUI(const PlunderLineUpData* creature);

    void Created() override;

    Ref<ItemCell> haveMonster;
    Ref<Label> powerText;

private:
    std::shared_ptr<const GameProto::Monster_data> otherMonsterData;
    std::map<int, int> skinMap;
    std::shared_ptr<const PlunderLineUpData> selfMonsterData;

    BOOST_DESCRIBE_CLASS(MonsterInfo, (Component), (haveMonster, powerText), (), ())
};
