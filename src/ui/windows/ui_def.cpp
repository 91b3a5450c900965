/*
 * Turns a table of depths and window names into a lookup by name, and prepares the canvas of a new
 * window with the result. `UIMgr::CreateUI` calls `SetOrderLayer` once for a window, after
 * `OnCreate` and before the first show. Later, `UIMgr` asks `GetDepth` again whenever it puts a
 * window on top, so a raised order lasts only until the window is next shown.
 */
#include "ui/windows/ui_def.h"

#include <unordered_map>

#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

namespace {
// One row for each depth, with the window names separated by single spaces. The compiler joins
// neighbouring literals without adding anything, so each piece except the last of a row must end
// with a space. Otherwise two names would merge into one, and both windows would fall back to
// depth 0. The order of the rows does not affect the depths.
constexpr struct {
    int depth;
    std::string_view windows;
} kDepths[] = {
    {0, "MSNewNpcAppearUI MSUI TestChapterUI"},
    {1000, "AnniversaryUI ChapterSceneUI ChapterSelectUI MainUI MajorFestivalsSceneUI"},
    {1011,
     "AdvancedAreaUnlockTipUI AncientGodGuideUI AnniversaryShopUI AnniversaryTipUI APEnoughUI "
     "APFullUI APNotEnoughTutorialUI APNotEnoughUI APNotFullUI AvatarUI BuySpecialUI "
     "ChapterBillingPageUI DuplicateEntryUnlockTipUI LimitedTimePackageUI MailUI "
     "MonsterPowerUnlockTipUI MSOrderUI MSUnlockHighAreaUI OutpostUI PlunderUI QitianleUI "
     "SkipTimeUI TaskStarUI TaskUI UserInforUI VIPUI"},
    {1012, "FAQUI LeagueBossUI MSAllActivityUI PlunderInProgressUI"},
    {1013,
     "BaseCampHandBookUI ChatUI HandbookUI ItemInfoUI LeaderboardUI LeagueUI MiracleMsgUI "
     "PlunderSettlementUI"},
    {1014,
     "AllActivityUI ConsumptionActivityUI DuplicateEnranceUI EvolutionGuideUI EvolutionUI "
     "HappyForwardUI LeagueActivityTaskReceiveUI LeagueActivityTaskRuningUI LeaguePointsRankingUI "
     "MajorFestivalsEntranceUI MapMgrTipUI MiracleDesUI MiraclePlacementUI MiracleRuinUI "
     "MonsterAndSkinHandBookUI MSGloryUI MSWorkerUI RankChestReceiveUI SingleContributionRankingUI "
     "SkinPiecesEnranceUI"},
    {1015,
     "BigSceneActivityRewardUI ExchangePrizeUI HandbookRewardUI HappyForwardRuleUI "
     "HappyForwardShopUI HitBrickGameUI LeagueActivityStageRewardShowUI LeagueActivityTaskCancelUI "
     "LeaguePointsRankingHelpUI MajorFestivalsLotteryUI MergeMonsterMergingBarUI MonsterSkinUI "
     "MSActivateGloryUI MSShopUI PhoneChatActivityUI PlunderInitialPromptUI PrizeDrawUI "
     "SkinPiecesLotteryUI SkinPiecesUI YearAttendanceUI"},
    {1016,
     "HitBrickGameOverUI HitBrickGameVectoryUI InGameMajorFestivalsAccouncementUI "
     "MSUniversalStoneConfirmUI"},
    {1017, "WeekCardUI"},
    {1018, "NoviceWelfareUI"},
    {1019, "EvolutionActivityUI"},
    {1025,
     "EvolutionGetRewardUI ExchangeActivityRewardUI ExchangeActivityUI FireworkActivityUI "
     "MajorFestivalGloryRewardUI MarathonActivityUI ModifyNameIntroduceUI ModifyNameUI "
     "PlunderAttributeInterUI PurchaseSpecialItemUI SkinPiecesMergeAnimationUI"},
    {1028, "BuyFireUI FireworkRuleUI MajorFestivalsLevelUpUI"},
    {1029,
     "CoinsNotEnoughUI FireProbabilityDetailUI FireworkDailyattendanceUI FireworkTotalRewardlUI "
     "MajorFestivalPopUpsUI MSSkipTimeUI PersonalPrizeDetailUI PrizeDetailUI ShopUI "
     "SkinPiecesCoinsNotEnoughUI"},
    {1057,
     "AllianceDamageRankingUI CatButlerTriggerUI EnsureUI HurtInformationUI LeagueDetailUI "
     "MajorFestivalActivateGloryUI MergeMonsterActivityUI PlayerDetailedInforUI PlayerMsgUI "
     "ReportPanelUI VideoShowUI WeatherDesUI WeatherTriggerUI"},
    {1099, "DestroyGoodWindowUI SellGoodWindowUI"},
    {1101,
     "CurrencyNotEnoughUI DescribeUI DoubleMaterialsCostConfirmUI "
     "NotEnoughDiamondBuyTreasureChestUI OpenTreasureChestUI PlunderRewardUI RoleLevelUpUI "
     "YokeDetailUI"},
    {1103, "MSActivityAppearUI"},
    {1106, "MapObjectMsgUI"},
    {1205, "LoginUI MainAndChapterSwichUI SegmentChangeUI SettingUI"},
    {1206,
     "ChooseLanguageUI InGameAnnouncementUI MSResourceNotEnoughUI RestorePurchaseUI "
     "UrgentAnnouncementUI"},
    {1300, "AbnormalInfoUI GuideCommentUI"},
    {1301, "AutoReconnectUI LinkServerUI PlunderBattleUI"},
    {4010,
     "GetNewMonsterSkinUI MonthActivityOverUI MonthlyRewardActivationUI MSAdvancedGloryUI "
     "MSHandBookUI VIPLevelUpUI"},
    {5800, "AntiAddictionUI MSGuideUI RealNameUI UnderageTipUI"},
    {5850, "MSNotifyIslandCloseUI"},
    {5851, "NewMandatoryGuideUI"},
    {5900, "InformUI NetErrorUI ReConnectUI TipInforUI UpdateVersionUI"},
    {6001, "AgeGradeUI ConfirmUI LargeConfirmUI PrivacyProtectionAgreementUI UserAgreementUI"},
    {6002, "ChoicePaymentUI DeleteAccountUI SendMailUI"},
    {6003, "QuitGameUI"},
};

// Splits the rows into single names. The keys are views into the literals of `kDepths`, which live
// as long as the program, so no text is copied and the views stay valid.
std::unordered_map<std::string_view, int> DepthsByName() {
    std::unordered_map<std::string_view, int> depths;
    // `windows` is a copy of the row's view, so cutting names off its front leaves the table
    // unchanged.
    for (auto [depth, windows] : kDepths) {
        while (!windows.empty()) {
            // For the last name of a row, `find` returns `npos`, and the minimum turns that into
            // the length of the rest. In "MSUI TestChapterUI", `end` is first 4, then 13 for the
            // remaining "TestChapterUI".
            const auto end = std::min(windows.find(' '), windows.size());
            // `emplace` keeps an existing entry, so if a name stood in two rows, the upper row
            // would win.
            depths.emplace(windows.substr(0, end), depth);
            // Removes the name and the space after it. No space follows the last name, so the
            // count is limited to what is left: 13 instead of 14 for "TestChapterUI". Removing
            // more than the view holds is undefined behaviour.
            windows.remove_prefix(std::min(end + 1, windows.size()));
        }
    }
    return depths;
}
}  // namespace

int UIDef::GetDepth(std::string_view uiName) {
    // Built during the first call and kept, so later calls only do a lookup.
    static const auto depths = DepthsByName();
    const auto found = depths.find(uiName);
    // A window that is missing from the table gets the depth of the lowest row, without any
    // message. If a new window appears behind the others, look for its name in `kDepths` first.
    return found == depths.end() ? 0 : found->second;
}

// The depth comes from `uiName`, not from `ui.Name()`. `UIMgr` uses the window's own name when it
// shows the window, so both must be the same.
void UIDef::SetOrderLayer(UIBase& ui, std::string_view uiName) {
    // Adds a canvas if the layout has none. `UIMgr` skips windows without a canvas when it sets or
    // compares drawing orders.
    Canvas& canvas = ui.Object().GetOrAdd<Canvas>();
    // Set the window camera. Without it, the window would be shown by the first camera that sees its layer.
    if (Camera* camera = UIMgr::WindowCamera()) canvas.SetCamera(camera);
    // This is the object's layer, which decides which cameras see the window. The sorting layer
    // below is a separate setting, although both are called "UI".
    ui.Object().SetLayer("UI");
    canvas.SetSortingLayer(SortingLayerDef::UI);
    // Only the starting value, because `UIMgr` sets the order again at each show. For example,
    // "ShopUI" has depth 1029, but if it opens during a silent reconnect over a window with order
    // 6001, it gets 6002.
    canvas.SetSortingOrder(GetDepth(uiName));
}
