#pragma once

#include <algorithm>
#include <string>

#include "assets/sound/multi_sound_player.h"
#include "assets/sound/sound_mgr.h"
#include "core/resources/audio_player.h"
#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"

constexpr std::string_view kMusicAtHome = "sfx_bgm";

/// Returns the name of the music that was started last. A change of music takes half a second.
inline std::string MusicTitle() {
    const auto clip = SoundMgr::Music()->audioSource->Clip();
    return clip ? clip->Name() : "";
}

/// True if a creature can be heard at work; `sounds` is a member of `SoundMgr`, such as `&SoundMgr::buildSoundPlayer`.
inline bool IsWorkHeard(Ref<MultiSoundPlayer> SoundMgr::* sounds) {
    const auto& manager = *SoundMgr::Music()->Object().Parent()->Get<SoundMgr>();
    return std::ranges::any_of((manager.*sounds)->audioSources, &SoundSource::IsPlaying);
}
