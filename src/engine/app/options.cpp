/*
 * Turns the arguments of the command line into an `Options` value. `Parse` handles the two flags
 * itself and looks up other names in a table, whose functions check and store the value that
 * follows. The first problem ends the parsing and is described in `error`.
 */
#include "engine/app/options.h"

#include "engine/base/parts.h"

namespace {

// Leaves `number` unchanged if the text cannot be read.
template <class Number>
bool Read(std::string_view text, Number& number) {
    const auto read = ReadNumber<Number>(text);
    if (read) number = *read;
    return read.has_value();
}

// For "800x600" the cross is at index 3, which gives 800 and 600. A bad height can leave the new
// width stored, so the result counts only if this returns true.
bool ReadSize(std::string_view text, Options& options) {
    constexpr int kLargest = 8192;
    const std::size_t cross = text.find('x');
    return cross != text.npos && Read(text.substr(0, cross), options.width) &&
           Read(text.substr(cross + 1), options.height) && options.width > 0 && options.width <= kLargest &&
           options.height > 0 && options.height <= kLargest;
}

// With the member as a template argument, each instance is a plain function that fits the pointer
// in `Option`.
template <std::string Options::* member>
bool ReadText(std::string_view text, Options& options) {
    options.*member = text;
    return !text.empty();
}

struct Option {
    std::string_view name;
    bool (*read)(std::string_view value, Options& options);
};
constexpr Option kWithValue[] = {
    {"--size", &ReadSize},
    {"--script", &ReadText<&Options::script>},
    {"--shot", &ReadText<&Options::shot>},
    {"--seed", [](std::string_view v, Options& o) { return Read(v, o.seed.emplace()); }},
    {"--frames", [](std::string_view v, Options& o) { return Read(v, o.frames) && o.frames > 0; }},
    {"--data", &ReadText<&Options::data>},
    {"--content", &ReadText<&Options::content>},
    {"--scene", &ReadText<&Options::scene>},
    {"--language", &ReadText<&Options::language>},
};

}  // namespace

Options Options::Parse(std::span<const char* const> arguments) {
    Options options;
    // If an option is repeated, the last value wins.
    for (std::size_t i = 0; i < arguments.size() && options.error.empty(); ++i) {
        const std::string_view name = arguments[i];
        if (name == "--offscreen" || name == "--help") {
            (name == "--help" ? options.help : options.offscreen) = true;
            continue;
        }
        const Option* known = nullptr;
        for (const Option& option : kWithValue) {
            if (option.name == name) known = &option;
        }
        // The index moves on to the value only for a known option. If the name was the last
        // argument, the check against the size fails first and nothing is read past the end. The
        // value is taken as it is, so "--script --help" names a script "--help".
        if (!known) {
            options.error = "Unknown option " + std::string(name);
        } else if (++i == arguments.size() || !known->read(arguments[i], options)) {
            options.error = std::string(name) + " needs a fitting value";
        }
    }
    return options;
}

std::string_view Options::Help() {
    return R"(Options:
  --offscreen       no window: draws in software, plays no sound
  --size WxH        size of the window in pixels (1334x750)
  --script FILE     simulates a player: FILE lists input, waits, clock jumps and pictures to take
  --shot FILE.png   saves the last frame as a picture
  --seed N          seed of the random source
  --frames N        ends after N frames
  --data DIR        folder for saved data
  --content DIR     folder of the built-in resources
  --scene NAME      starts with this template in place of the game
  --language NAME   shows the texts in another language, such as English
)";
}
