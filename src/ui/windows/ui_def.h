/*
 * Connects the name of a window with its place in the drawing order. The name is the key in both
 * functions, and it must match the table in ui_def.cpp exactly, including upper and lower case.
 * The constants are a separate list: adding one here gives the window no depth, so a name without
 * a row in that table gets 0. Some constants differ from the text they hold, for example
 * `EvolutionaryUI` is "EvolutionUI" and `RewardShowUI` is "PlunderRewardUI". To write a name as a
 * literal, copy the text and not the identifier.
 */
#pragma once

#include <string_view>

class UIBase;

/// The drawing order of the windows. A window with a greater depth covers the others, even if it was opened earlier.
/// Only windows about a lost connection, and those opened during a silent reconnect, cover all that are open then
/// (`DrawingOrder` in ui_mgr.cpp).
class UIDef {
public:
    /// Returns 0 for an unknown name.
    static int GetDepth(std::string_view uiName);
    /// Lets the window camera show a new window, and sets its depth.
    static void SetOrderLayer(UIBase& ui, std::string_view uiName);

    /// The names of all windows. Only tests use these constants. In the game's code, write the names as literals, so
    /// that a text search finds them.
    static constexpr std::string_view
        AbnormalInfoUI = "AbnormalInfoUI",
        AdvancedAreaUnlockTipUI = "AdvancedAreaUnlockTipUI", AgeGradeUI = "AgeGradeUI", AllActivityUI = "AllActivityUI",
        AllianceDamageRankingUI = "AllianceDamageRankingUI", AncientGodGuideUI = "AncientGodGuideUI",
        AnniversaryShopUI = "AnniversaryShopUI", AnniversaryTipUI = "AnniversaryTipUI", AnniversaryUI = "AnniversaryUI",
        AntiAddictionUI = "AntiAddictionUI", APEnoughUI = "APEnoughUI", APFullUI = "APFullUI",
        APNotEnoughTutorialUI = "APNotEnoughTutorialUI", APNotEnoughUI = "APNotEnoughUI", APNotFullUI = "APNotFullUI",
        AutoReconnectUI = "AutoReconnectUI", AvatarUI = "AvatarUI", BaseCampHandBookUI = "BaseCampHandBookUI",
        BigSceneActivityRewardUI = "BigSceneActivityRewardUI", BuyFireUI = "BuyFireUI", BuySpecialUI = "BuySpecialUI",
        CatButlerTriggerUI = "CatButlerTriggerUI", ChapterBillingPageUI = "ChapterBillingPageUI",
        ChapterSceneUI = "ChapterSceneUI", ChapterSelectUI = "ChapterSelectUI", ChatUI = "ChatUI",
        ChoicePaymentUI = "ChoicePaymentUI", ChooseLanguageUI = "ChooseLanguageUI",
        CoinsNotEnoughUI = "CoinsNotEnoughUI", ConfirmUI = "ConfirmUI", ConsumptionActivityUI = "ConsumptionActivityUI",
        CurrencyNotEnoughUI = "CurrencyNotEnoughUI", DeleteAccountUI = "DeleteAccountUI", DescribeUI = "DescribeUI",
        DestroyGoodWindowUI = "DestroyGoodWindowUI", DoubleMaterialsCostConfirmUI = "DoubleMaterialsCostConfirmUI",
        DuplicateEnranceUI = "DuplicateEnranceUI", DuplicateEntryUnlockTipUI = "DuplicateEntryUnlockTipUI",
        EnsureUI = "EnsureUI", EvolutionActivityUI = "EvolutionActivityUI",
        EvolutionaryGetRewardUI = "EvolutionGetRewardUI", EvolutionGuideUI = "EvolutionGuideUI",
        EvolutionaryUI = "EvolutionUI", ExchangeActivityRewardUI = "ExchangeActivityRewardUI",
        ExchangeActivityUI = "ExchangeActivityUI", ExchangePrizeUI = "ExchangePrizeUI", FAQUI = "FAQUI",
        FireProbabilityDetailUI = "FireProbabilityDetailUI", FireworkActivityUI = "FireworkActivityUI",
        FireworkDailyattendanceUI = "FireworkDailyattendanceUI", FireworkRuleUI = "FireworkRuleUI",
        FireworkTotalRewardlUI = "FireworkTotalRewardlUI", GetMonsterSkinUI = "GetMonsterSkinUI",
        GetNewMonsterSkinUICtrl = "GetNewMonsterSkinUI", GuideCommentUI = "GuideCommentUI",
        HandBookRewardUI = "HandbookRewardUI", HandbookUI = "HandbookUI", HappyForwardRuleUI = "HappyForwardRuleUI",
        HappyForwardShopUICtrl = "HappyForwardShopUI", HappyForwardUI = "HappyForwardUI",
        HitBrickGameOverUI = "HitBrickGameOverUI", HitBrickGameUI = "HitBrickGameUI",
        HitBrickGameVectoryUI = "HitBrickGameVectoryUI", HurtInformationUI = "HurtInformationUI", InformUI = "InformUI",
        InGameAnnouncementUI = "InGameAnnouncementUI",
        InGameMajorFestivalsAccouncementUI = "InGameMajorFestivalsAccouncementUI", ItemInfoUI = "ItemInfoUI",
        LargeConfirmUI = "LargeConfirmUI", LeaderboardUI = "LeaderboardUI",
        LeagueActivityStageRewardShowUI = "LeagueActivityStageRewardShowUI",
        LeagueActivityTaskCancel = "LeagueActivityTaskCancelUI",
        LeagueActivityTaskReceive = "LeagueActivityTaskReceiveUI",
        LeagueActivityTaskRuning = "LeagueActivityTaskRuningUI", LeagueBossUI = "LeagueBossUI",
        LeagueDetailUI = "LeagueDetailUI", LeaguePointsRankingHelpUI = "LeaguePointsRankingHelpUI",
        LeaguePointsRankingUI = "LeaguePointsRankingUI", LeagueUI = "LeagueUI",
        LimitedTimePackageUI = "LimitedTimePackageUI", LinkServerUI = "LinkServerUI", LoginUI = "LoginUI",
        MailUI = "MailUI", MainAndChapterSwichUI = "MainAndChapterSwichUI", MainUI = "MainUI",
        MajorFestivalActivateGloryUI = "MajorFestivalActivateGloryUI",
        MajorFestivalGloryRewardUI = "MajorFestivalGloryRewardUI", MajorFestivalPopUpsUI = "MajorFestivalPopUpsUI",
        MajorFestivalsEntranceUI = "MajorFestivalsEntranceUI", MajorFestivalsLevelUpUI = "MajorFestivalsLevelUpUI",
        MajorFestivalsLotteryUI = "MajorFestivalsLotteryUI", MajorFestivalsUI = "MajorFestivalsSceneUI",
        MapMgrTipCtrl = "MapMgrTipUI", MapObjectMsgUI = "MapObjectMsgUI", MarathonActivityUI = "MarathonActivityUI",
        MergeMonsterActivityUI = "MergeMonsterActivityUI", MergeMonsterMergingBarUI = "MergeMonsterMergingBarUI",
        MiracleDesUI = "MiracleDesUI", MiracleMsgUI = "MiracleMsgUI", MiraclePlacementUI = "MiraclePlacementUI",
        MiracleRuinUI = "MiracleRuinUI", ModifyNameIntroduceUI = "ModifyNameIntroduceUI", ModifyNameUI = "ModifyNameUI",
        MonsterHandbookUI = "MonsterAndSkinHandBookUI", MonsterMsgReplaceSkinUI = "MonsterMsgReplaceSkinUI",
        MonsterPowerUnlockTipUI = "MonsterPowerUnlockTipUI", MonsterReplaceSkinUI = "MonsterReplaceSkinUI",
        MonsterSkinUI = "MonsterSkinUI", MonthActivityOverUI = "MonthActivityOverUI",
        MonthlyRewardActivationUI = "MonthlyRewardActivationUI", MSActivateGloryUI = "MSActivateGloryUI",
        MSActivityAppearUI = "MSActivityAppearUI", MSAdvancedGloryUI = "MSAdvancedGloryUI",
        MSAllActivityUI = "MSAllActivityUI", MSGloryUI = "MSGloryUI", MSGuideUI = "MSGuideUI",
        MSHandBookUI = "MSHandBookUI", MSNewNpcAppearUI = "MSNewNpcAppearUI",
        MSNotifyIslandCloseUI = "MSNotifyIslandCloseUI", MSOrderUI = "MSOrderUI",
        MSResourceNotEnoughUI = "MSResourceNotEnoughUI", MSShopUI = "MSShopUI", MSSkipTimeUI = "MSSkipTimeUI",
        MSUI = "MSUI", MSUniversalStoneConfirmUI = "MSUniversalStoneConfirmUI",
        MSUnlockHighAreaUI = "MSUnlockHighAreaUI", MSWorkerUI = "MSWorkerUI", NetErrorUI = "NetErrorUI",
        NewMandatoryGuideUI = "NewMandatoryGuideUI",
        NotEnoughDiamondBuyTreasureChestUI = "NotEnoughDiamondBuyTreasureChestUI", NoviceWelfareUI = "NoviceWelfareUI",
        OpenTreasureChestUI = "OpenTreasureChestUI", OutpostUI = "OutpostUI",
        PersonalPrizeDetailUI = "PersonalPrizeDetailUI", PhoneChatActivityUI = "PhoneChatActivityUI",
        PlayerDetailedInforUI = "PlayerDetailedInforUI", PlayerMsgUI = "PlayerMsgUI",
        PlunderAttributeInterUI = "PlunderAttributeInterUI", PlunderBattleUI = "PlunderBattleUI",
        PlunderInitialPromptUI = "PlunderInitialPromptUI", PlunderInProgressUI = "PlunderInProgressUI",
        RewardShowUI = "PlunderRewardUI", PlunderSettlementUI = "PlunderSettlementUI", PlunderUI = "PlunderUI",
        PrivacyProtectionAgreementUI = "PrivacyProtectionAgreementUI", PrizeDetailUI = "PrizeDetailUI",
        PrizeDrawUI = "PrizeDrawUI", PurchaseSpecialItemUI = "PurchaseSpecialItemUI", QitianleUI = "QitianleUI",
        QuitGameUI = "QuitGameUI", RankChestReceiveUI = "RankChestReceiveUI", RealNameUI = "RealNameUI",
        ReConnectUI = "ReConnectUI", ReportPanelUI = "ReportPanelUI", RestorePurchaseUI = "RestorePurchaseUI",
        RoleLevelUpUI = "RoleLevelUpUI", SegmentChangeUI = "SegmentChangeUI", SellGoodWindowUI = "SellGoodWindowUI",
        SendMailUI = "SendMailUI", SettingUI = "SettingUI", ShopUI = "ShopUI",
        SingleContributionRankingUI = "SingleContributionRankingUI",
        SkinPiecesCoinsNotEnoughUI = "SkinPiecesCoinsNotEnoughUI", SkinPiecesEnranceUI = "SkinPiecesEnranceUI",
        SkinPiecesLotteryUI = "SkinPiecesLotteryUI", SkinPiecesMergeAnimationUI = "SkinPiecesMergeAnimationUI",
        SkinPiecesUI = "SkinPiecesUI", SkipTimeUI = "SkipTimeUI", TaskStarUI = "TaskStarUI", TaskUI = "TaskUI",
        TestChapter = "TestChapterUI", TipInforUI = "TipInforUI", UnderageTipUI = "UnderageTipUI",
        UpdateVersionUI = "UpdateVersionUI", UrgentAnnouncementUI = "UrgentAnnouncementUI",
        UserAgreementUI = "UserAgreementUI", UserInforUI = "UserInforUI", VideoShowUI = "VideoShowUI",
        VIPLevelUpUI = "VIPLevelUpUI", VIPUI = "VIPUI", WeatherDesUI = "WeatherDesUI",
        WeatherTriggerUI = "WeatherTriggerUI", WeekCardUI = "WeekCardUI", YearAttendanceUI = "YearAttendanceUI",
        YokeDetailUI = "YokeDetailUI";
};
