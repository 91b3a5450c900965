/*
 * Gives the festival's windows one place for their price colours, pictures and level messages.
 * Sprites are looked up by name in the festival's atlases, and the name depends on the glory track
 * or the month.
 */
#include "features/festival/festival_looks.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "core/text/price_outline.h"
#include "engine/text/label.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_model.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

// The leading `::` calls the general function of the same name and hands it the festival's two
// colours.
void FestivalLooks::ColourPrice(Label& price, bool canPay) {
    ::ColourPrice(price, canPay, NORMOL_COLOR, RED_COLOR);
}

std::shared_ptr<Picture> FestivalLooks::Emblem() {
    return UISpriteAtlasMgr::LoadSprite(MajorFestivalGloryModel::GloryPlayer() ? "MF_icon2" : "MF_icon",
                                        AtlasDef::MajorFestivalsActivity);
}

// The month is padded to two digits: kind 4 in month 7 gives "4_07".
std::shared_ptr<Picture> FestivalLooks::Ticket(int kind) {
    return UISpriteAtlasMgr::LoadSprite(Format("{0}_{1:D2}", kind, MajorFestivalsModel::GloryMonth()),
                                        AtlasDef::MajorFestivalsActivity2);
}

void FestivalLooks::OfferLevels() {
    if (MajorFestivalsModel::FestivalsLevel() >= MajorFestivalsModel::MaxLevel()) return SayHighestLevel();
    UIMgr::ShowUI("MajorFestivalsLevelUpUI");
}

void FestivalLooks::SayHighestLevel() {
    constexpr int kHighestLevel = 31200055;
    ShowToast(kHighestLevel);
}
