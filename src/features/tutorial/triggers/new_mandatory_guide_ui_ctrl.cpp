/*
 * Shows the announcement of whichever link it is given and starts that link when the button is
 * pressed. OnShow keeps the section and uses it to find the row of kPages with the layout, texts
 * and analytics event. OnGoButtonClick relies on this kept section, so the window must have been
 * shown first.
 */
#include "features/tutorial/triggers/new_mandatory_guide_ui_ctrl.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/tutorial/triggers/mandatory_chain.h"
#include "guides/tutorial_section.h"

template class RegisterClass<NewMandatoryGuideUICtrl>;

namespace {

enum Group { OneText, TwoColumns, TwoLines };
struct Page {
    TutorialSection section;
    SelfEvent event;
    std::string_view label;
    Group group;
    // A `second` of 0 means that there is no second text; its labels are then emptied.
    int title, first, second, go;  ///< text ids
};

using enum TutorialSection;
using enum SelfEvent;
constexpr Page kPages[] = {
    {NewMandatory_Merge, NewGuid_MergeEggWindow, "合蛋引导按钮确认", TwoColumns, 34600001, 34600002, 34600003,
     34600004},
    {NewMandatory_UnLockForest, NewGuid_UnLockTerrainWindow, "解地引导按钮确认", TwoColumns, 34600101, 34600102,
     34600103, 34600104},
    {NewMandatory_MoveMap, NewGuid_MoveWindow, "镜头引导按钮确认", TwoLines, 34600201, 34600202, 34600203, 34600204},
    {NewMandatory_MergeNotPurified, NewGuid_DieTerrainWindow, "死地引导按钮确认", TwoLines, 34600301, 34600302,
     34600303, 34600304},
    {NewMandatory_MergeFlame, NewGuid_PurificationWindow, "净化粒子引导按钮确认", OneText, 34600401, 34600402, 0,
     34600403},
    {NewMandatory_DoubleCollect, NewGuid_CollectWindow, "采集引导按钮确认", TwoColumns, 34600501, 34600502, 34600503,
     34600504},
    {NewMandatory_ClickCrystal, NewGuid_ClickBallWindow, "净化球按钮确认", TwoColumns, 34600601, 34600602, 34600603,
     34600604},
    {NewMandatory_FiveNerge, NewGuid_FiveMergeWindow, "5合引导按钮确认", OneText, 34600701, 34600702, 0, 34600703},
};

const Page* PageOf(TutorialSection section) {
    const auto* page = std::ranges::find(kPages, section, &Page::section);
    return page == std::end(kPages) ? nullptr : page;
}

}  // namespace

void NewMandatoryGuideUICtrl::OnCreate() {
    goButton->clicked.Add(this, &NewMandatoryGuideUICtrl::OnGoButtonClick);
}

void NewMandatoryGuideUICtrl::OnShow(const std::any& param1) {
    // The parameter must hold exactly a TutorialSection; with any other type, such as a plain int,
    // the cast throws.
    section = std::any_cast<TutorialSection>(param1);
    const Page* page = PageOf(section);
    // At most one group is visible. For a section without a page, all three are hidden and the
    // button does nothing.
    oneSceneObject->SetActive(page && page->group == OneText);
    twoSceneObject->SetActive(page && page->group == TwoColumns);
    threeSceneObject->SetActive(page && page->group == TwoLines);
    if (page) {
        // The picture name contains the numeric value of the section, so renumbering the enum
        // would also require renaming the sprites.
        guideImage->SetPicture(UISpriteAtlasMgr::LoadSprite(Format("NewTutorial_{0}", static_cast<int>(section)),
                                                            AtlasDef::NewMandatoryGuide));
        guideImage->SetNativeSize();
        TDGAModel::UserRightEvent(page->event, page->label, "");
        titleText->SetText(L10NMgr::GetText(page->title));
        goButtonText->SetText(L10NMgr::GetText(page->go));
        // The texts are written to the labels of all groups, whichever is visible, so no label
        // keeps text from an earlier link.
        for (const auto& label : {titleDesText, oneTitleDesText, oneTitleDesText2})
            label->SetText(L10NMgr::GetText(page->first));
        for (const auto& label : {twoTitleDesText, twoTitleDesText2})
            label->SetText(page->second ? L10NMgr::GetText(page->second) : "");
    }
    UIBase::OnShow(param1);
}

void NewMandatoryGuideUICtrl::OnGoButtonClick() {
    if (!PageOf(section)) return;
    // Hide first: BeginLink may find the board changed and announce a link in this same window,
    // which a later Hide would close again.
    Hide();
    MandatoryChain::BeginLink(section);
}
