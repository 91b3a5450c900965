/*
 * Loads the build properties once, on the first call of `config()`, and keeps them until the
 * program ends.
 */
#include "core/app/game_config.h"

#include "engine/assets/asset.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"

std::string GameConfig::Config::ToString() const {
    return ToJson(*this);
}

static GameConfig::Config ReadConfig() {
    try {
        const auto file = LoadResource<TextFile>("config");
        return file ? FromJson<GameConfig::Config>(file->text) : GameConfig::Config();
    } catch (const BadJson& error) {
        // Malformed JSON gives the same result as a missing file: empty strings and all flags
        // false.
        Debug::LogErrorFormat("config: {0}", error.what());
        return {};
    }
}

const GameConfig::Config& GameConfig::config() {
    static const Config config = ReadConfig();
    return config;
}
