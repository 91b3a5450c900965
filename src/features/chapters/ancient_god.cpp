// The ancient god, which explains how to play. In a chapter, a sign points at it until the player taps it.

#include "core/app/is_in.h"
#include "features/chapters/chapter_model.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_mgr.h"

namespace {

class AncientGod final : public ObjectKind {
public:
    AncientGod() : ObjectKind(MapObject::OBJECT_ID_MAGIC_BOOK) {}

    void Created(MapObject& god) const override { god.SetIsMagicBookTip(true); }
    void Appeared(MapObject& god) const override {
        if (IsIn(GameState::LevelModel) && ChapterModel::CurrentChapterInfo().is_ancient_god == 0) PointAt(god, true);
    }
    void Tapped(MapObject& god) const override {
        if (IsIn(GameState::LevelModel)) {
            PointAt(god, false);
            ChapterModel::CurrentChapterInfo().is_ancient_god = 1;
        }
        god.Knock();
        UIMgr::ShowUI("AncientGodGuideUI");
    }

private:
    static void PointAt(MapObject& god, bool on) {
        god.SetShouldShowGodTip(on);
        if (god.godTip) god.godTip->SetActive(on);
    }
};
const AncientGod ancientGod;

}  // namespace
