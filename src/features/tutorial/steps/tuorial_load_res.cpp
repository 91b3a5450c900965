/*
 * Supplies the contents of a step's window from `TutorialUIModel::currentTableData`. The section
 * and step passed in are ignored, so the current row must be set before the window is filled.
 * Missing pictures and presets come back as null, and missing texts as a single space.
 */
#include "features/tutorial/steps/tuorial_load_res.h"

#include <stdexcept>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/draw/picture.h"
#include "features/tutorial/steps/tutorial_ui_data.h"
#include "features/tutorial/tutorial_ui_model.h"

namespace {
constexpr int kDoubleTap = 22900004;
}

std::shared_ptr<Picture> TuorialLoadRes::LoadImageSprite(std::string_view spriteName) {
    Debug::Log(spriteName);
    return LoadResource<Picture>("Sprite/" + std::string(spriteName));
}

std::string TuorialLoadRes::LoadTextString(std::string_view) {
    throw std::logic_error("Guide texts cannot be loaded by name");
}

std::shared_ptr<Picture> TuorialLoadRes::LoadImageSprite(TutorialSection, int, int mark) {
    const auto& row = TutorialUIModel::currentTableData();
    // The speaker's icon is the only picture that a row provides. For other marks, null tells
    // `ApplySetting` to leave the image alone.
    if (!row || static_cast<TutorialMark>(mark) != TutorialMark::Dialogue_Icon_Image) return nullptr;
    return UISpriteAtlasMgr::LoadSprite(row->icon, "BaseCamp");
}

std::string TuorialLoadRes::LoadTextString(TutorialSection, int, int mark) {
    const auto& row = TutorialUIModel::currentTableData();
    if (!row) return " ";
    switch (static_cast<TutorialMark>(mark)) {
        case TutorialMark::Dialogue_Schedule_Text:
            return L10NMgr::GetText(row->Schedule);
        case TutorialMark::Dialogue_Title_Text:
            return L10NMgr::GetText(row->title);
        case TutorialMark::Dialogue_Msg_Text:
            // The player's name is the first argument, so a text such as "Hello, {0}" greets the
            // player by name.
            return Format(L10NMgr::GetText(row->speakIndex), PlayerModel::Data().UserName());
        case TutorialMark::DoubleText:
            return L10NMgr::GetText(kDoubleTap);
        default:
            return " ";
    }
}

SceneObject* TuorialLoadRes::LoadPreset(TutorialSection, int, std::string_view presetName) {
    const auto preset = LoadResource<Template>("TestGamePreset/" + std::string(presetName));
    // Creates a new object on each call. `LoadContent` attaches it to the window.
    return preset ? &preset->Create() : nullptr;
}
