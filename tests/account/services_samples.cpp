/*
 * Registers windows of the account features with sample content, so that pictures can be taken of
 * them. Each sample is a window name and a function that brings the window into the state to be
 * shown. Where a window reads from a model, the function fills the model and marks it as
 * initialized before it opens the window.
 */
#include "account/real_name/agreement_ui_ctrl.h"
#include "account/real_name/anti_addiction_ui_ctrl.h"
#include "account/web/announcement_model.h"
#include "account/web/faq_data.h"
#include "account/web/faq_model.h"
#include "engine/assets/template.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "features/activities/list/bind_mobile_activity_ui.h"
#include "windows/window_sample.h"

static const WindowSample help{
    "FAQUI", [] {
        FAQModel::faqDataList() = {
            {"怎样合成？", "把三个相同的物品拖到一起。", "How do I merge?", "Drag three of a kind together."},
            {"进度会丢失吗？", "每一步都会保存。", "Is my garden saved?", "Every step is saved."}};
        FAQModel::Initialized = true;
        UIMgr::ShowUI("FAQUI");
    }};

static const WindowSample tooLate{
    "AntiAddictionUI", [] { UIMgr::ShowUI<AntiAddictionUICtrl>("AntiAddictionUI")->ShowDisableGameTime(nullptr); }};

/// This function runs for each of the window's three pictures. The third picture shows the second page, the privacy
/// agreement.
static const WindowSample agreement{"UserAgreementUI", [] {
                                        static int pictures = 0;
                                        auto* window = UIMgr::ShowUI<AgreementUICtrl>("UserAgreementUI");
                                        // The counter is static because it must outlast the single
                                        // call. The first two calls leave the window on its first
                                        // page, and the third one presses the button.
                                        if (++pictures == 3) window->toPrivacyAgreementButton->clicked();
                                    }};

/// The panel needs a window as its parent. Any will do.
static const WindowSample phone{
    "BindMobileActivityUI", [] {
        // The panel becomes a child of this window. Destroying the window first means that a
        // repeated call starts with a new host and does not stack a second panel on the old one.
        UIMgr::HideUI("AgeGradeUI");
        UIMgr::DestoryUI("AgeGradeUI");
        SceneObject& host = UIMgr::ShowUI("AgeGradeUI")->Object();
        auto& panel = *LoadResource<Template>("BindMobileActivityUI")->Create(&host).Get<BindMobileActivityUI>();
        panel.Init();
        panel.mobileInputField->SetText("13800000000");
        panel.giftButton->clicked();
    }};

static const WindowSample news{
    "InGameAnnouncementUI", [] {
        AnnouncementModel::Initialized = true;
        // Each entry holds the Chinese title and text, then the English title and text.
        AnnouncementModel::announcementDataList() = {
            {"春天的花会", "花会将在这个周末开始。精灵们已经在准备新的花园了，到时候一起来看看吧。", "Spring Festival",
             "The festival begins this weekend. The spirits are preparing a new garden. Come and see!"},
            {"维护通知", "周三凌晨花园会休息两个小时。", "Maintenance",
             "The garden rests for two hours on Wednesday morning."},
            {"新的精灵", "一只新的精灵住进了森林。", "A New Spirit", "A new spirit lives in the forest."}};
        UIMgr::ShowUI("InGameAnnouncementUI");
    }};
