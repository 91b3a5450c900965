#pragma once

#include <memory>
#include <string>

#include "engine/assets/asset.h"

struct Mix_Chunk;

/// A piece of music or a sound. The file stays packed in memory; samples exist while something plays it, and of short
/// clips from then on.
class SoundClip : public Asset {
public:
    using Samples = std::shared_ptr<Mix_Chunk>;

    /// Throws std::runtime_error when it is no sound.
    explicit SoundClip(std::string file);

    /// In seconds.
    float Length() const { return length; }
    /// Unpacked on a worker; three minutes of music take half a second.
    Pending<Samples> Decode();

private:
    std::shared_ptr<const std::string> file;
    float length = 0;
    Pending<Samples> kept;
};
