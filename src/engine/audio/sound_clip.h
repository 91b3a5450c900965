#pragma once

#include <memory>
#include <string>

#include "engine/assets/asset.h"

struct Mix_Chunk;

/// A piece of music or a sound. The file stays compressed in memory. Decoded samples exist only while they are played,
/// except those of short clips, which are kept.
class SoundClip : public Asset {
public:
    using Samples = std::shared_ptr<Mix_Chunk>;

    /// Takes the content of a sound file, not its path. Throws std::runtime_error if it is not a sound.
    explicit SoundClip(std::string file);

    /// In seconds.
    float Length() const { return length; }
    /// Decodes the samples on a worker thread; three minutes of music take half a second.
    Pending<Samples> Decode();

private:
    std::shared_ptr<const std::string> file;
    float length = 0;
    Pending<Samples> kept;
};
