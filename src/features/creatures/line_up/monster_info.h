#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class CommonItemFrame;
class Image;
class Label;
class Picture;
class SceneObject;
struct PlunderLineUpData;

namespace GameProto {
class Monster_data;
}

/// One slot of the line-up in a player's profile. Layout "MonsterInfo".
class MonsterInfo : public Component {
public:
    void Created() override;
    /// Shows another player's creature. Pass null to empty the slot. `skins` holds that player's skins by creature
    /// type.
    void RefreshOtherPlayerUI(const GameProto::Monster_data* creature, const std::map<int, int>& skins);
    /// Shows one of the player's own creatures and returns its fighting value. Pass null to empty the slot; the result
    /// is then 0.
    int RefreshSelfUI(const PlunderLineUpData* creature);
    void SetMonsterShow(bool show);

    Event<void(const GameProto::Monster_data&, const std::map<int, int>&)> Event_OnOtherMonsterClick;
    Event<void(const PlunderLineUpData&)> Event_OnSelfMonsterClick;
    Ref<Button> haveMonster;
    Ref<SceneObject> noMonster;
    Ref<CommonItemFrame> commonItemFrame;
    Ref<Image> monsterIcon;
    Ref<Label> powerText;
    std::vector<Ref<Image>> yokeList;

private:
    int ShowCreature(int id, const std::function<std::shared_ptr<Picture>()>& avatar);
    void OnClick();

    std::shared_ptr<const GameProto::Monster_data> otherMonsterData;
    std::map<int, int> skinMap;
    const PlunderLineUpData* selfMonsterData = nullptr;

    BOOST_DESCRIBE_CLASS(MonsterInfo, (Component),
                         (haveMonster, noMonster, commonItemFrame, monsterIcon, powerText, yokeList), (), ())
};
