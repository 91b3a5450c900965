/*
 * Runs one rename from opening to closing. Show stores the creature and fills the input, Confirm
 * checks the typed name, Rename writes it to the creature, its line-up record and the server
 * message, and Leave drops the creature and plays the closing animation. An empty or blocked name
 * leaves the panel open for another try.
 */
#include "features/creatures/handbook/monster_rename_panel.h"

#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"

template class RegisterClass<MonsterRenamePanel>;

namespace {
constexpr int kEmptyName = 23700003, kBlockedWord = 20200006;
constexpr int kLongestName = 30;
}  // namespace

void MonsterRenamePanel::Created() {
    nameInput->filter = &GlobalVariable::OnValidateInput;
    okButton->clicked.Add(this, &MonsterRenamePanel::Confirm);
    clearButton->clicked.Add(this, [this] { nameInput->SetText(""); });
    closeButton->clicked.Add(this, &MonsterRenamePanel::Leave);
}

void MonsterRenamePanel::Show(MapObject& renamed) {
    creature = &renamed;
    // The limit is global and not a field of this panel, so it is set at each opening; a value
    // left by other code would otherwise stay in force.
    GlobalVariable::inputTextMaxLimit = kLongestName;
    Object().SetActive(true);
    nameInput->SetText(GlobalVariable::GetMonsterName(renamed));
    TransformExpansion::PlayUIAnimation(*renameFrame, UIAnimationEnum::Appear);
}

void MonsterRenamePanel::Confirm() {
    // The panel stays active while it fades out, so a second click on OK can arrive after Leave
    // has dropped the creature.
    if (!creature) return Leave();
    const std::string name = nameInput->Text();
    // Don't save an unchanged name: if the creature has no own name, the input shows the name of its kind.
    if (name == GlobalVariable::GetMonsterName(*creature)) return Leave();
    if (name.empty()) return ShowToast(kEmptyName);
    if (!GlobalVariable::CheckWordBlock(name).empty()) return ShowToast(kBlockedWord);
    if (TextFilter::IsValidName(name)) {
        // The filtered text, not the typed one, is passed on, so the creature, its record and the
        // server all get the same name.
        Rename(TextFilter::FilterBlockWords(name, true));
    } else {
        AnimMgr::PlayThirdLevelTip("名称不符合规定");
    }
    Leave();
}

void MonsterRenamePanel::Rename(const std::string& name) {
    creature->SetMonsterName(name);
    // A creature may have no line-up record; the name then goes only to the creature and the
    // server.
    if (auto* record = MonsterMgr::GetMonsterLineUp(creature->MonsterOnlyId())) record->monsterName = name;
    GameProto::Monster_rename_event report;
    report.mutable_identity()->set_only_id(static_cast<std::uint32_t>(creature->MonsterOnlyId()));
    report.mutable_identity()->set_monster_id(static_cast<std::uint32_t>(creature->Id()));
    report.set_name(name);
    NetMgr::CacheSend(CmdProto::RenameMonster, report, MapMode::Normol);
    // Listeners run last, when the creature and its record already carry the new name.
    Event_Renamed();
}

void MonsterRenamePanel::Leave() {
    creature = {};
    // The object is switched off only when the animation ends, or the player would not see it.
    TransformExpansion::PlayUIAnimation(*renameFrame, UIAnimationEnum::Hide).OnComplete([this] {
        Object().SetActive(false);
    });
}
