/*
 * Ties each use of a one-shot sound to the name of its clip. Calling a NamedSound hands that name
 * to SoundMgr::PlaySound, which refuses it if the same name has reached its limit, and otherwise
 * loads the clip and plays it on the shared sound player. The members are constant objects and not
 * functions, so a new sound needs one entry here and no definition elsewhere. The limit goes by
 * clip name: PlayClickBubble and PlaySfxClickBubblet name the same clip, so one of them can
 * silence the other for a moment. Without a SoundMgr in the scene a call has no effect.
 */
#pragma once

#include <string_view>

/// A sound. Calling the object plays it once: `SoundMgr::PlayMerge()`.
struct NamedSound {
    // This text goes unchanged through PlaySound to ResMgr::Load, so it has to agree with the name
    // of the resource. Change a spelling such as "sfx_gift_recieve" only together with the
    // resource. The compiler can't check the name; if loading fails, SoundMgr::GetClip logs an
    // error when the sound is played. The view doesn't own its characters. That suits the string
    // literals below, which last as long as the program, but a NamedSound built from a temporary
    // string would be left pointing at freed memory.
    std::string_view clip;
    void operator()() const;
};

/// The sounds that are played once, named after their use.
struct NamedSounds {
    // clang-format off
    // --- on the board
    static constexpr NamedSound
        PlayMerge{"sfx_merge"},
        PlayMergeTotem{"sfx_merge2"},
        PlayDrop{"sfx_collect_and_drop"},
        PlayClickItem{"sfx_click_item"},
        PlayClickBubble{"sfx_click_bubble"},
        PlaySfxClickBubblet{"sfx_click_bubble"},
        PlaySellAndKill{"sfx_sell_and_kill"},
        PlayProduceItem{"sfx_produce_item"},
        PlayBuildFinish{"sfx_build_finish"},
        PlayPurifyingLand{"sfx_purifying_land"},
        PlayCureCompleted{"sfx_cure_completed"},
        PlayUnsealTree{"sfx_unseal_tree"},
        PlayUnlockItem{"sfx_unlock_item"},
        PlayEnemyAppear{"sfx_monster_appear"},
        PlayEvolve{"sfx_evolve"},
        PlayFinishTask{"sfx_finish_task"},
        PlayStarAppear{"sfx_stars_appear"};

    // --- windows and rewards
    static constexpr NamedSound
        PlayUIOpen{"sfx_ui_open"},
        PlayUIClose{"sfx_ui_close"},
        PlayClickButton{"sfx_click_button"},
        PlayError{"sfx_error"},
        PlayGetScore{"sfx_get_score"},
        PlayGetResource{"sfx_get_coin"},
        PlayGetCrown{"sfx_get_crown"},
        PlayGetCrystal{"sfx_get_crystal"},
        PlayGiftRecieve{"sfx_gift_recieve"},
        PlayNormalCollection{"sfx_normal_collection"},
        PlayLegendCollection{"sfx_legend_collection"},
        PlayCheck{"sfx_check"},
        PlayVipUpgrade{"sfx_vip_upgrade"},
        PlayLottery{"sfx_lottery"},
        PlayNormalLottery{"sfx_normal_lottery"},
        PlayLunpan_FeiQiu{"Lunpan_FeiQiu"},
        PlayLunpan_Choujiang{"Lunpan_Choujiang"},
        PlayLunpan_Zhongjiang{"Lunpan_Zhongjiang"},
        PlayLunpan_Dajiang{"Lunpan_Dajiang"},
        PlayPifucangku_Ronghe{"Pifucangku_Ronghe"};

    // --- chapters, raids, alliances
    static constexpr NamedSound
        PlayStagePage{"sfx_stage_page"},
        PlayAddLife{"sfx_add_life"},
        PlayMoreTime{"sfx_more_time"},
        PlaySuccess{"sfx_success"},
        PlayFailure{"sfx_failure"},
        PlayFailure2{"sfx_failure2"},
        PlayWarning{"sfx_warning"},
        PlayAttackWin{"sfx_attack_win"},
        PlayPlunderShowReward{"sfx_plunder_show_reword"},
        PlayCombatIncrease{"sfx_ui_extrapower"},
        PlayJoinAlliance{"sfx_join_alliance"},
        PlaySfxUnionDonate{"sfx_union_donate"},
        PlayTechnologyUpgrade{"sfx_technology_upgrage"};

    // --- festivals
    static constexpr NamedSound
        PlaySFX_Firework{"sfx_firework"},
        PlayRongyao_Mao{"Rongyao_Mao"},
        PlayHFLotteryBG{"Chong_Shuiguoji"},
        PlayHFSelectReward{"Chong_Chouzhong_A"},
        PlayHFRefresh{"Chong_Shuaxin"},
        PlayHFScoreAppear{"Chong_Shengcheng"},
        PlayHFScoreColletc{"Chong_Shouqu"},
        PlayQiandao_Jihuoquyu{"Qiandao_Jihuoquyu"},
        PlayQiandao_Jihuolibao{"Qiandao_Jihuolibao"};

    // --- the island
    static constexpr NamedSound
        PlayDavidivCaiji{"Davidiv_Caiji"},
        PlayDavidivXiuFu{"Davidiv_Xiufu"},
        PlayDavidivYichu{"Davidiv_Yichu"},
        PlayDavidivQijiUp{"Davidiv_QijiUp"},
        PlayDavidivWurandi{"Davidiv_Wurandi"},
        PlayDavidivJueseUp{"Davidiv_JueseUp"},
        PlayDavidivXinjuese{"Davidiv_Xinjuese"};

    // --- the opening story
    static constexpr NamedSound
        PlayComic1Monster{"sfx_comic_1_monster"},
        PlayComic2Light{"sfx_comic_2_light"},
        PlayComic3Enter{"sfx_comic_3_enter"},
        PlayComic3Fireball1{"sfx_comic_3_fireball1"},
        PlayComic3Fireball2{"sfx_comic_3_fireball2"},
        PlayComic3Fireball3{"sfx_comic_3_fireball3"},
        PlayComic3Shock{"sfx_comic_3_shock"},
        PlayComic4Hit1{"sfx_comic_4_hit1"},
        PlayComic4Hit2{"sfx_comic_4_hit2"},
        PlayComic4Hit3{"sfx_comic_4_hit3"},
        PlayComic5Gather{"sfx_comic_5_gather"},
        PlayComic6Merga{"sfx_comic_6_merge"};
    // clang-format on
};
