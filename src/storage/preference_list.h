#pragma once

// clang-format off

/// Numbers and flags that `PlayerProfile` stores: type, name of the functions (`SaveX`, `LoadX`), stored name, and
/// default. Stored names must not change. "{0}" is the player's id; entries without it are shared by all accounts on
/// the device.
#define NUMBER_PREFERENCES(ROW)                                                                                       \
    /* the application */                                                                                             \
    ROW(bool, UserAgreement, "PrivacyProtectionAgreement", false)                                                     \
    ROW(int,  GameLanguageType, "KeyGameLanguageType", 27800024)                                                      \
    ROW(bool, MusicMuteBoolValue, "KeyMusicMute", false)                                                              \
    ROW(int,  GameLaunchCount, "KeyGameLaunchCount", 0)                                                               \
    ROW(bool, ASTCNotSupportTip, "ASTCNotSupportTip", true)                                                           \
    ROW(int,  LeaderboardStamp, "KeyLeaderboardRefreshStamp", 0)                                                      \
    ROW(int,  ChapterCanGetDiamondBuyMythicRawaredCount, "KeyChapterCanGetDiamondBuyMythicRawaredCount", 0)           \
    ROW(int,  ChapterGetDiamondBuyRewaredCount, "KeyChapterGetDiamondBuyRawaredCount", 0)                             \
    /* what has happened for the first time: 0 not yet, 1 or 2 its steps */                                           \
    ROW(int,  FristLoadInterface, "FristLoadInterface", 0)                                                            \
    ROW(int,  FristRegisterInterface, "FristRegisterInterface", 0)                                                    \
    ROW(int,  FristEnterLoginIn, "FristEnterLoginIn", 0)                                                              \
    ROW(int,  FristLoadBaseCamp, "FristLoadBaseCamp", 0)                                                              \
    ROW(int,  FristTutorial, "FristTutorial", 0)                                                                      \
    ROW(int,  FristTutorialUIOpen, "FristTutorialUIOPEN", 0)                                                          \
    ROW(int,  FristTutorialOver, "FristTutorialOver", 0)                                                              \
    ROW(int,  FristClickHighArea, "FristClickHighArea", 0)                                                            \
    ROW(int,  FristGetTrophyBall, "FristGetTrophyBall", 0)                                                            \
    ROW(int,  FristReviceDailyChest, "FristReviceDailyChest{0}", 0)                                                   \
    ROW(int,  FristBattleNumber, "FristBattleNumber{0}", 0)                                                           \
    ROW(int,  FristPlunderExit, "FristPlunderExit{0}", 0)                                                             \
    ROW(int,  FristTipBall, "FristTipBall{0}", 0)                                                                     \
    ROW(int,  FristInMajorFestivalsScene, "FristInMajorFestivalsScene{0}", 0)                                         \
    ROW(int,  EvolutionarySystemStart, "KeyEvolutionarySystemStart{0}", 0)                                            \
    ROW(int,  AllMonsterSleepCount, "AllMonsterSleepCount_{0}", 0)                                                    \
    ROW(int,  UseDiamondSkipSleepCount, "UseDiamondSkipSleepCount_{0}", 0)                                            \
    /* seconds away from each map */                                                                                  \
    ROW(int,  BaseCampExitTime, "TimerControl{0}", 0)                                                                 \
    ROW(int,  AnniversaryExitTime, "AnniversaryTimerControl{0}", 0)                                                   \
    ROW(int,  MountainsSeasExitTime, "MountainsSeasTimerControl{0}", 0)                                               \
    /* features */                                                                                                    \
    ROW(int,  ActivityEndTime, "ActivityEndTimestamp_{0}", 0)                                                         \
    ROW(int,  ExchangeActivityEndTime, "ExchangeActivityEndTimestamp_{0}", 0)                                         \
    ROW(std::int64_t, RankingEndTime, "RankingEndTime_{0}", 0)                                                        \
    ROW(int,  NewUserEndTime, "Key_NewUserEndTime_{0}", -1)                                                           \
    ROW(int,  InheritLeaderTip, "Key_InheritLeaderTip_{0}", -1)                                                       \
    ROW(int,  RealNameCount, "Key_VerifyRealNameFailedCount_{0}", 0)                                                  \
    ROW(int,  CurrentHappyTimeStamp, "HappyTagTimeStamp_{0}", -1)                                                     \
    ROW(int,  EasterEggsConTextIndex, "EasterEggsConTextIndex_{0}", 0)                                                \
    ROW(bool, HaveEasterEggsContainer, "HaveEasterEggsContainer{0}", false)                                           \
    ROW(int,  HaveEasterEggsContainerPointX, "HaveEasterEggsContainerPointX{0}", 0)                                   \
    ROW(int,  HaveEasterEggsContainerPointY, "HaveEasterEggsContainerPointY{0}", 0)                                   \
    ROW(bool, SendPushTokenStatus, "SendPushTokenStatus_{0}", false)                                                  \
    /* guides and tips that come once */                                                                              \
    ROW(bool, MS_MergeCrop, "MS_MergeCrop_{0}", false)                                                                \
    ROW(bool, MS_CollectCrop, "MS_CollectCrop_{0}", false)                                                            \
    ROW(bool, MS_CollectCropOurPut, "MS_CollectCropOurPut_{0}", false)                                                \
    ROW(bool, MS_ClickTreasure, "MS_ClickTreasure_{0}", false)                                                        \
    ROW(bool, MS_OpenTreasure, "MS_OpenTreasure_{0}", false)                                                          \
    ROW(bool, MS_DuplicateEntrance, "MS_DuplicateEntrance{0}", false)                                                 \
    ROW(bool, MS_DuplicateEntranceButtonClick, "MS_DuplicateEntranceButtonClick{0}", false)                           \
    ROW(bool, MS_NpcDialogueOpeningIntroduction, "MS_NpcDialogueOpeningIntroduction{0}", false)                       \
    ROW(bool, MS_NpcDialogueOpeningIntroductionFinish, "MS_NpcDialogueOpeningIntroductionFinish{0}", false)           \
    ROW(bool, MS_SyntheticNpc, "MS_SyntheticNpc{0}", false)                                                           \
    ROW(bool, MS_NewNpcAppear, "MS_NewNpcAppear{0}", false)                                                           \
    ROW(bool, MS_NewNpcOkButtonClick, "MS_NewNpcOkButtonClick{0}", false)                                             \
    ROW(bool, MS_NpcClick, "MS_NpcClick{0}", false)                                                                   \
    ROW(bool, MS_NpcIntroductionOpen, "MS_NpcIntroductionOpen{0}", false)                                             \
    ROW(bool, MS_OpenFirstLandButtonClick, "MS_OpenFirstLandButtonClick{0}", false)                                   \
    ROW(bool, MS_OpenFirstLandSuccess, "MS_OpenFirstLandSuccess{0}", false)                                           \
    ROW(bool, MS_OpenLandIntroductionPopUp, "MS_OpenLandIntroductionPopUp{0}", false)                                 \
    ROW(bool, MS_WaysToGetExtraWorkerAtFirst, "MS_WaysToGetExtraWorkerAtFirst{0}", false)                             \
    ROW(bool, MS_Level_AtFirstGetExtraWorker, "MS_Level_AtFirstGetExtraWorker{0}", false)                             \
    ROW(bool, MS_Level_AtFirstRepairMiracleBase, "MS_Level_AtFirstRepairMiracleBase{0}", false)                       \
    ROW(bool, MS_Item_OnShopFirstPurchase, "MS_Item_OnShopFirstPurchase{0}", false)                                   \
    ROW(bool, MS_Level_OnShopFirstPurchase, "MS_Level_OnShopFirstPurchase{0}", false)                                 \
    ROW(bool, MS_GloryFirstReceiveReward, "MS_MSGloryFirstReceiveReward{0}", false)                                   \
    ROW(bool, MS_Way_FirstToMiracleFeed, "MS_Way_FirstToMiracleFeed{0}", false)                                       \
    ROW(bool, MS_Level_AtFirstSkipCropOutput, "MS_Level_AtFirstSkipCropOutput{0}", false)                             \
    ROW(bool, MS_Level_FirstBuildingAddSpeed, "MS_Level_FirstBuildingAddSpeed{0}", false)                             \
    ROW(bool, MS_GloryLevel_FirstClickHandbook, "MS_GloryLevel_FirstClickHandbook{0}", false)                         \
    ROW(bool, _OpenSkinPieceUI, "MS_OpenSkinPieceUI_{0}", false)                                                      \
    ROW(bool, _OpenSkinPieceLotteryUI, "MS_OpenSkinPieceLotteryUI_{0}", false)                                        \
    ROW(bool, 240_OpenMagicMirrorEntrance, "OpenMagicMirrorEntrance_{0}", false)                                      \
    ROW(bool, 240_OpenYearAttendUI, "OpenYearAttendUI_{0}", false)                                                    \
    ROW(bool, 240_YearAttendCompete, "YearAttendCompete_{0}", false)                                                  \
    /* kept for old entries; nobody asks */                                                                           \
    ROW(int,  MS_OrderCompleteCount, "MS_OrderCompleteCount_{0}", 0)                                                  \
    ROW(bool, 240_OpenMagicMirrorEntrance_Button, "OpenMagicMirrorEntrance_Button_{0}", false)                        \
    ROW(int,  IntTest, "save_int_test", 0)                                                                            \
    ROW(int,  MailCooltime, "KeyChangeMailCooltime", 60)                                                              \
    ROW(int,  FristPlayStartupComics, "FristPlayStartupComics", 0)                                                    \
    ROW(bool, DebugHideTipText, "DebugHideTipText", false)                                                            \
    ROW(bool, SendIMEIStatus, "SendIMEIStatus_{0}", false)                                                            \
    ROW(int,  ExperienceTime, "Key_ExperienceTime_{0}", 0)

/// Texts that `PlayerProfile` stores: name of the functions and stored name. A text is empty until it is first saved.
#define TEXT_PREFERENCES(ROW)                                                                                         \
    ROW(VersionCache, "KeyVersionCache")                                                                              \
    ROW(KeyClickToCollect, "KeyClickToCollect")                                                                       \
    ROW(TheDayBeforeTime, "KeyTheDayBeforeTime")                                                                      \
    ROW(LevelTask, "LevelTaskGameData_{0}")                                                                           \
    ROW(ActivityTask, "ActivityTaskGameData_{0}")                                                                     \
    ROW(RankingChangeList, "RankingChangeList_{0}")                                                                   \
    ROW(RankingChangeIdList, "RankingChangeIdList_{0}")                                                               \
    ROW(RealNameDate, "Key_VerifyRealNameDate_{0}")                                                                   \
    ROW(PushToken, "PushToken_{0}")                                                                                   \
    ROW(AddictedDate, "Key_AddictedDate_{0}")                                                                         \
    /* kept for old entries; nobody asks */                                                                           \
    ROW(LeagueSort, "KeyLeagueSort")                                                                                  \
    ROW(LeagueLanguage, "KeyLeagueLanguage_{0}")
